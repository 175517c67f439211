namespace Ironvale.Game;

/// <summary>The land of an island rises in steps away from the viewer, so that what stands farther back is seen above what is in front.</summary>
internal sealed class MapTerraces
{
    /// <summary>The height of a step, and how many rows of hexagons lie on each.</summary>
    public const float STEP = .45f;
    private const int ROWS = 2;

    /// <summary>How steep the slopes between two steps are: the higher, the steeper.</summary>
    private const float STEEPNESS = 9;

    private readonly Dictionary<Hex, float> m_Heights;

    /// <param name="islands">All hexagons, with the middle of the island that each belongs to.</param>
    public MapTerraces(IReadOnlyDictionary<Hex, Vector2> islands) => m_Heights = islands.GroupBy(static hex => hex.Value, static hex => hex.Key)
        .SelectMany(static island => island.Select(cell => (Cell: cell, Height: (island.Max(static other => other.Row) - cell.Row) / ROWS * STEP)))
        .ToDictionary(static hex => hex.Cell, static hex => hex.Height);

    /// <summary>Returns how far the land is raised at a point. It also tells beside the land, where its border runs.</summary>
    public float GetRise(Vector2 point)
    {
        Hex near = Hex.Near(point);
        float sum = 0, weights = 1e-9f;
        for (int i = 0; i < 9; i++)
        {
            var cell = new Hex(near.Column + i % 3 - 1, near.Row + i / 3 - 1);
            if (!m_Heights.TryGetValue(cell, out float height))
                continue;
            float weight = MathF.Exp(-STEEPNESS * cell.Distance(point));
            sum += weight * height;
            weights += weight;
        }

        return sum / weights;
    }
}
