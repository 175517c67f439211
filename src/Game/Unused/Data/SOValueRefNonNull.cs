namespace Ironvale.Game;

/// <summary>A reference to a shared value that has a name and a value even while it is empty.</summary>
/// <remarks>Unused: no asset refers to others in this way.</remarks>
public class SOValueRefNonNull<TAsset, T> where TAsset : SOValue<T>
{
    [Authored] private TAsset? m_Reference;

    public bool IsNull => !m_Reference.Exists();

    public string Name => m_Reference.Exists() ? m_Reference.Name : NullName;

    public T? Value => m_Reference.Exists() ? m_Reference.Value : NullValue;

    protected virtual string NullName => "NULL";

    protected virtual T? NullValue => default;

    private int ReferenceID => m_Reference.Exists() ? m_Reference.Id : 0;

    public override bool Equals(object? obj) => obj is SOValueRefNonNull<TAsset, T> other && other.ReferenceID == ReferenceID;

    public override int GetHashCode() => ReferenceID;

    public override string ToString() => Name;
}
