using System.Text.Json.Serialization;

namespace Ironvale.Game.Island;

/// <summary>How worn the grass is in a grid of one-metre cells, the first of which is centred at (X, Z).</summary>
/// <param name="Cells">A digit from 0 to <see cref="MOST"/> for each cell, row by row.</param>
public sealed record WornGround(
    [property: JsonInclude] float X,
    [property: JsonInclude] float Z,
    [property: JsonInclude] int Columns,
    [property: JsonInclude] string Cells)
{
    public const int MOST = 2;

    public static WornGround Of(float x, float z, int columns, int rows, Func<int, int, int> wear) => new(x, z, columns, string.Concat(
        Enumerable.Range(0, columns * rows).Select(cell => (char)('0' + Math.Min(wear(cell % columns, cell / columns), MOST)))));

    /// <summary>From 0 to 1, interpolated between the cells.</summary>
    public float At(float x, float z)
    {
        int i = (int)MathF.Floor(x - X), j = (int)MathF.Floor(z - Z);
        float east = x - X - i;
        return float.Lerp(float.Lerp(Cell(i, j), Cell(i + 1, j), east), float.Lerp(Cell(i, j + 1), Cell(i + 1, j + 1), east), z - Z - j) / MOST;
    }

    /// <summary>Returns the cells within <paramref name="reach"/> cells of a position; null if none of them is worn.</summary>
    public WornGround? Near(Vector2 place, int reach)
    {
        int west = Maths.Round(place.X - X) - reach, south = Maths.Round(place.Y - Z) - reach;
        WornGround near = Of(X + west, Z + south, 2 * reach + 1, 2 * reach + 1, (i, j) => Cell(west + i, south + j));
        return near.Cells.AsSpan().ContainsAnyExcept('0') ? near : null;
    }

    private int Cell(int i, int j) => i >= 0 && i < Columns && j >= 0 && j * Columns + i < Cells.Length ? Cells[j * Columns + i] - '0' : 0;
}
