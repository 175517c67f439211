namespace Ironvale.Game;

/// <summary>The ground and the trees of some islands of the map, so that each has a character of its own.</summary>
public sealed class MapRegion
{
    public Color m_Grass, m_LightGrass, m_DarkGrass, m_Sand;
    public Model m_Tree = null!, m_TallTree = null!, m_Bush = null!;

    /// <summary>A text that changes whenever the colours do.</summary>
    internal string Source => $"{m_Grass}{m_LightGrass}{m_DarkGrass}{m_Sand}";

    internal static Vector3 Read(Color color) => new(color.R, color.G, color.B);
}
