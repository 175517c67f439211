namespace Ironvale.Game;

/// <summary>Which of a tile's eight neighbours must belong to the same zone, and which must not.</summary>
public readonly record struct Pattern(int HitsMask, int MissesMask)
{
    public const int NE = 1, N = 2, NW = 4, W = 8, SW = 16, S = 32, SE = 64, E = 128, ALL = 255;

    public static Pattern EDGE => new(W | SW | S | SE | E, N);

    public static Pattern INT_CORNER => new(ALL & ~NE, NE);

    public static Pattern EXT_CORNER => new(W | SW | S, N | E);

    public static Pattern INSIDE => new(NE | NW | SW | SE, 0);

    /// <summary>The neighbours in bit order.</summary>
    public static (int X, int Z)[] OFFSETS { get; } = [(1, 1), (0, 1), (-1, 1), (-1, 0), (-1, -1), (0, -1), (1, -1), (1, 0)];

    /// <summary>Turns the neighbours by a quarter, east to north.</summary>
    public static int RotateMask(int mask) => (mask << 2 | mask >> 6) & ALL;

    public bool Match(int mask) => (mask & HitsMask) == HitsMask && (mask & MissesMask) == 0;
}
