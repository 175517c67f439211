namespace Ironvale.Game;

/// <summary>A reference to a shared asset together with its owner's tuned copy of it.</summary>
public abstract class SOTunableReference<T> where T : DataAsset, ITunedCopy
{
    [Authored] private T? m_Reference;

    public T? SharedReference => m_Reference;

    /// <summary>The last copy made; null before <see cref="Instantiate"/> and for an empty reference.</summary>
    public T? Instance { get; private set; }

    public T? Instantiate(TunableHandle handle) => Instance = handle.Instantiate(m_Reference);
}
