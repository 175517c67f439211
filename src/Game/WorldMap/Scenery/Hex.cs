namespace Ironvale.Game;

/// <summary>A cell of the map's grid of hexagons. Rows count southwards, and odd rows are shifted half a cell to the east.</summary>
internal readonly record struct Hex(int Column, int Row)
{
    public const float HALF_WIDTH = WorldMapManager.HEX_HALF_WIDTH;

    /// <summary>The distance from the centre to a corner.</summary>
    public const float RADIUS = HALF_WIDTH / SIN_60;

    private const float SIN_60 = .8660254f, ROW_STEP = RADIUS * 1.5f;

    /// <summary>World x and z; cell (0, 0) is at the origin.</summary>
    public Vector2 Center => new((Column + (Row & 1) * .5f) * 2 * HALF_WIDTH, -Row * ROW_STEP);

    /// <summary>The cell that contains a point, or one of its neighbours.</summary>
    public static Hex Near(Vector2 point) => new(Maths.Round(point.X / (2 * HALF_WIDTH) - .25f), Maths.Round(-point.Y / ROW_STEP));

    /// <summary>Distance to the border, negative inside.</summary>
    public float Distance(Vector2 point)
    {
        Vector2 way = Vector2.Abs(point - Center);
        return MathF.Max(way.X, way.X * .5f + way.Y * SIN_60) - HALF_WIDTH;
    }
}
