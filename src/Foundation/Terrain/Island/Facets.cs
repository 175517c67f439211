namespace Ironvale.Game.Island;

/// <summary>Divides the ground into triangles of uneven shape, so that painted ground has the same crisp facets as models.</summary>
internal static class Facets
{
    /// <summary>Metres: the side of a triangle, and how far its corners are moved.</summary>
    private const float SIDE = 1.15f, UNEVENNESS = .5f;

    /// <summary>From a square grid to one of equal triangles, and back.</summary>
    private const float SKEW = .3660254f, UNSKEW = .2113249f;

    /// <summary>Returns a position that is the same everywhere within a facet.</summary>
    public static Vector2 MiddleOf(float x, float y)
    {
        float moved = UNEVENNESS * Noise.At(x * .8f + 31, y * .8f), px = (x + moved) / SIDE, py = (y - moved) / SIDE;
        float skew = (px + py) * SKEW, u = px + skew, v = py + skew;
        float column = MathF.Floor(u), row = MathF.Floor(v);
        bool isLower = u - column > v - row;
        (float i, float j) = (column + (isLower ? 2 / 3f : 1 / 3f), row + (isLower ? 1 / 3f : 2 / 3f));
        float unskew = (i + j) * UNSKEW;
        return new Vector2(i - unskew, j - unskew) * SIDE;
    }
}
