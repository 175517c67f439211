namespace Ironvale.Game;

/// <summary>An authored list of shared assets with fast membership tests. Empty slots count as members but are never found.</summary>
/// <remarks>Unused: no asset refers to others in this way.</remarks>
public class SOSet<T> where T : DataAsset
{
    [Authored] private List<T?> m_Set = [];

    private HashSet<int>? m_Hash;

    public int Count => m_Set.Count;

    public IReadOnlyList<T?> Get() => m_Set;

    public bool Contains(T? asset)
    {
        m_Hash ??= [.. m_Set.Where(static member => member.Exists()).Select(static member => member!.Id)];
        return asset.Exists() && m_Hash.Contains(asset.Id);
    }

    public bool ContainsAny(SOSet<T> other) => other.m_Set.Exists(Contains);

    public bool ContainsAll(SOSet<T> other) => other.m_Set.TrueForAll(Contains);

    public override string ToString() => $"{GetType().Name}({string.Concat(m_Set.Select(static member => (member.Exists() ? member.Name : "null") + ", "))})";
}
