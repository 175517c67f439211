namespace Ironvale.Game;

/// <summary>The tiles of one surface. A shape without a tile leaves its cells bare.</summary>
public sealed class TileSet
{
    public Model[] m_Full = [];

    /// <summary>The variants of each <see cref="TileShape"/> after the full one, in enum order.</summary>
    public Model[][] m_Rims = [];

    public Model[] GetRim(TileShape shape) => m_Rims.ElementAtOrDefault((int)shape - 1) ?? [];
}
