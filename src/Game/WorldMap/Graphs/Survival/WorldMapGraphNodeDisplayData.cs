namespace Ironvale.Game.Graph;

/// <summary>The templates that show one kind of node.</summary>
public sealed class WorldMapGraphNodeDisplayData
{
    /// <summary>The name of the node's class.</summary>
    [Authored] private string m_Type = "";

    /// <summary>In the order of <see cref="NodeState"/>.</summary>
    [Authored] private Template[] m_Prefabs = [];

    public Type? Type => Types.Find(m_Type, typeof(WorldMapNode));

    public Template? GetPrefab(NodeState state) => m_Prefabs.ElementAtOrDefault((int)state);
}
