namespace Ironvale.Game;

/// <summary>Which part of a cell a surface covers: an edge the named half, a corner 25 % or 75 % towards the named corner.</summary>
public enum TileShape
{
    Full,
    EdgeN,
    EdgeE,
    EdgeS,
    EdgeW,
    Corner25NE,
    Corner25SE,
    Corner25SW,
    Corner25NW,
    Corner75NE,
    Corner75SE,
    Corner75SW,
    Corner75NW,
    CornersNE_SW,
    CornersNW_SE,
}
