namespace Ironvale.Game;

/// <summary>Says how much of a part of the ground is land, as the camera sees it, without looking at each place again.</summary>
internal sealed class LandMap
{
    /// <summary>Metres from the middle within which all land lies, and the size of a cell.</summary>
    private const float RADIUS = 72, CELL = 2;
    private const int CELLS = (int)(2 * RADIUS / CELL);

    /// <summary>How many cells left of and nearer than each corner are land.</summary>
    private readonly float[,] m_Sums = new float[CELLS + 1, CELLS + 1];

    /// <param name="isLand">Gets a place to the right of the world's middle and away from the viewer.</param>
    public LandMap(Func<Vector2, bool> isLand)
    {
        for (int x = 0; x < CELLS; x++)
        {
            for (int y = 0; y < CELLS; y++)
            {
                float land = isLand(new Vector2(x + .5f, y + .5f) * CELL - new Vector2(RADIUS)) ? 1 : 0;
                m_Sums[x + 1, y + 1] = land + m_Sums[x, y + 1] + m_Sums[x + 1, y] - m_Sums[x, y];
            }
        }
    }

    /// <returns>The fraction of an area that is land.</returns>
    public float GetShare(ViewArea area)
    {
        Vector2 low = ToCells(area.Low), high = ToCells(area.High), size = area.Size / CELL;
        return (Sum(high.X, high.Y) - Sum(low.X, high.Y) - Sum(high.X, low.Y) + Sum(low.X, low.Y)) / (size.X * size.Y);
    }

    private static Vector2 ToCells(Vector2 place) => Vector2.Clamp((place + new Vector2(RADIUS)) / CELL, Vector2.Zero, new Vector2(CELLS - .001f));

    /// <summary>Blends between corners, so that a view that moves a little doesn't gain or lose whole cells.</summary>
    private float Sum(float x, float y)
    {
        int column = (int)x, row = (int)y;
        float right = x - column, up = y - row;
        return float.Lerp(
            float.Lerp(m_Sums[column, row], m_Sums[column + 1, row], right),
            float.Lerp(m_Sums[column, row + 1], m_Sums[column + 1, row + 1], right), up);
    }
}
