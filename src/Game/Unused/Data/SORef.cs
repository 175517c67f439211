namespace Ironvale.Game;

/// <summary>A reference to a shared asset that reads as a default asset named "None" while it is empty.</summary>
/// <remarks>Unused: no asset refers to others in this way.</remarks>
public class SORef<T> where T : DataAsset, new()
{
    private static T? s_Default;

    [Authored] private T? m_Reference;

    public T Instance => m_Reference.Exists() ? m_Reference : s_Default ??= CreateDefault();

    private int ReferenceID => m_Reference.Exists() ? m_Reference.Id : 0;

    public override bool Equals(object? obj) => obj is SORef<T> other && other.ReferenceID == ReferenceID;

    public override int GetHashCode() => ReferenceID;

    public override string ToString() => Instance.ToString();

    protected virtual void InitializeDefaultInstance(T instance)
    {
    }

    private T CreateDefault()
    {
        var instance = new T { Name = "None" };
        InitializeDefaultInstance(instance);
        return instance;
    }
}
