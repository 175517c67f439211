namespace Ironvale.Game;

/// <summary>A shared list of assets that are neither copied nor tuned.</summary>
/// <remarks>Unused: no asset refers to others in this way.</remarks>
public abstract class SOList<T> : DataAsset where T : DataAsset
{
    [Authored] private List<T> m_References = [];

    public IReadOnlyList<T> References => m_References;

    public int Count => m_References.Count;

    public T this[int index] => m_References[index];
}
