namespace Ironvale.Game;

/// <summary>Finds passages for ships between the map's islands. May run on any thread.</summary>
internal sealed class SeaChart
{
    private const float WIDTH = 48, DEPTH = 34, STEP = .5f;
    private const int COLUMNS = (int)(WIDTH / STEP) + 1, ROWS = (int)(DEPTH / STEP) + 1;

    /// <summary>Ships keep this far from the shore where they can, and end their passage so far from a camp's beach.</summary>
    private const float ROOM = 1.3f, MOORING = .12f;

    /// <summary>How near the shore a way may come where it is evened out.</summary>
    private const float NARROWS = .6f;

    /// <summary>What a metre near the shore or along another passage costs more than one on the open sea, and one across land.</summary>
    private const float SHORE_COST = 4, PASSAGE_COST = 2.5f, LAND_COST = 30;

    /// <summary>Around a camp, land costs nothing: the passage begins or ends where it meets the beach.</summary>
    private const float CAMP = 1.9f;

    /// <summary>How far passages keep from each other.</summary>
    private const float APART = 1.1f;

    /// <summary>How often the corners of a way are evened out, and in how many parts its steps are divided.</summary>
    private const int ROUNDS = 40, PARTS = 5;

    private static readonly (int Column, int Row)[] s_Steps =
    [
        (1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1),
        (2, 1), (2, -1), (-2, 1), (-2, -1), (1, 2), (1, -2), (-1, 2), (-1, -2),
    ];

    private readonly MapShape m_Shape;
    private readonly float[] m_Coast = new float[COLUMNS * ROWS];
    private readonly bool[] m_IsUsed = new bool[COLUMNS * ROWS];

    public SeaChart(MapShape shape)
    {
        m_Shape = shape;
        for (int i = 0; i < m_Coast.Length; i++)
            m_Coast[i] = CoastAt(PlaceOf(i));
    }

    /// <summary>Returns the way from each camp to the next one.</summary>
    public Vector2[][] FindPassages() =>
        [.. m_Shape.Camps.Zip(m_Shape.Camps.Skip(1), (from, to) => FindPassage(from.Center, to.Center))];

    private static Vector2 PlaceOf(int index) => new(index % COLUMNS * STEP - WIDTH / 2, index / COLUMNS * STEP - DEPTH / 2);

    private static int IndexOf(Vector2 place) =>
        Maths.Round((place.Y + DEPTH / 2) / STEP) * COLUMNS + Maths.Round((place.X + WIDTH / 2) / STEP);

    private float CoastAt(Vector2 place) => m_Shape.Coast(place.X, place.Y);

    private Vector2[] FindPassage(Vector2 from, Vector2 to)
    {
        List<Vector2> way = Search(IndexOf(from), IndexOf(to));
        EvenOut(way);
        way = Divide(way);
        EvenOut(way);
        Vector2[] afloat = [.. way.SkipWhile(IsAshore).Reverse().SkipWhile(IsAshore).Reverse()];
        for (int i = 0; i < m_IsUsed.Length; i++)
            m_IsUsed[i] |= Array.Exists(afloat, point => Vector2.Distance(point, PlaceOf(i)) < APART);
        return afloat;

        bool IsAshore(Vector2 point) => CoastAt(point) < MOORING;
    }

    private void EvenOut(List<Vector2> way)
    {
        for (int round = 0; round < ROUNDS; round++)
        {
            for (int i = 1; i < way.Count - 1; i++)
            {
                Vector2 even = Vector2.Lerp(way[i], (way[i - 1] + way[i + 1]) / 2, .5f);
                bool isAtCamp = Vector2.Distance(even, way[0]) < CAMP || Vector2.Distance(even, way[^1]) < CAMP;
                if (isAtCamp || CoastAt(even) > MathF.Min(NARROWS, CoastAt(way[i])))
                    way[i] = even;
            }
        }
    }

    private static List<Vector2> Divide(List<Vector2> way) =>
    [
        .. Enumerable.Range(0, (way.Count - 1) * PARTS).Select(i => Vector2.Lerp(way[i / PARTS], way[i / PARTS + 1], i % PARTS / (float)PARTS)),
        way[^1],
    ];

    private List<Vector2> Search(int from, int to)
    {
        Vector2[] camps = [PlaceOf(from), PlaceOf(to)];
        var reached = new Dictionary<int, int> { [from] = from };
        var costs = new Dictionary<int, float> { [from] = 0 };
        var next = new PriorityQueue<int, float>([(from, 0)]);
        while (next.TryDequeue(out int here, out _) && here != to)
        {
            foreach ((int column, int row) in s_Steps)
            {
                int x = here % COLUMNS + column, y = here / COLUMNS + row, there = y * COLUMNS + x;
                if (x is < 0 or >= COLUMNS || y is < 0 or >= ROWS)
                    continue;
                bool isAtCamp = Array.Exists(camps, camp => Vector2.Distance(PlaceOf(there), camp) < CAMP);
                float cost = costs[here] + MathF.Sqrt(column * column + row * row) * (isAtCamp ? 1 : CostAt(there));
                if (costs.TryGetValue(there, out float known) && known <= cost)
                    continue;
                costs[there] = cost;
                reached[there] = here;
                next.Enqueue(there, cost + Vector2.Distance(PlaceOf(there), PlaceOf(to)) / STEP);
            }
        }

        List<Vector2> way = [PlaceOf(to)];
        for (int here = to; here != from; here = reached[here])
            way.Add(PlaceOf(reached[here]));
        way.Reverse();
        return way;
    }

    private float CostAt(int index) => m_Coast[index] < NARROWS / 2
        ? LAND_COST
        : 1 + SHORE_COST * Maths.Clamp01(1 - m_Coast[index] / ROOM) + (m_IsUsed[index] ? PASSAGE_COST : 0);
}
