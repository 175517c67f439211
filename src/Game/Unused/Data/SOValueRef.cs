namespace Ironvale.Game;

/// <summary>A shared value, or a local one while no shared value is referenced.</summary>
/// <remarks>Unused: no asset refers to others in this way.</remarks>
public class SOValueRef<TAsset, T>(T value) where TAsset : SOValue<T>
{
    [Authored] private TAsset? m_Reference;
    [Authored] private T m_Value = value;

    public SOValueRef()
        : this(default!)
    {
    }

    public T Value => m_Reference.Exists() ? m_Reference.Value : m_Value;
}
