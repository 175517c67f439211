using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Scatters groves, palms, rocks and peaks over the map, keeping clear of buildings and borders.</summary>
public sealed class MapPlants
{
    private const int TRIES = 150;

    /// <summary>Around what is in the middle of an area.</summary>
    private const float CLEARING = .72f;

    /// <summary>The least hexagons of an island with a landmark of its own, and how much larger that is than what one finds elsewhere.</summary>
    private const int LARGE_ISLAND = 4;
    private const float LANDMARK = 1.75f;

    /// <summary>How far the middles of trees, bushes and rocks are apart: crowns that hide each other would cost as much as those one sees.</summary>
    private const float BETWEEN = .32f;

    /// <summary>From the foot of a tree to the ground that its crown hides, which must not be a border.</summary>
    private static readonly Vector2 s_Crown = new(0, .26f);

    /// <summary>Half the size of what stands on an area.</summary>
    private static readonly Vector2 s_Plot = new(.82f, .8f);

    public Model m_Palm = null!, m_Rock = null!, m_Peak = null!;

    /// <summary>What grows or lies between the trees.</summary>
    public Model[] m_Undergrowth = [];

    /// <summary>Something to find on each area that has neither a peak nor room for a building.</summary>
    public Model[] m_Oddities = [];

    /// <summary>Something large for each large island, by which one knows it from afar.</summary>
    public Model[] m_Landmarks = [];

    /// <returns>One mesh for each hexagon, so that those off screen are culled.</returns>
    internal Dictionary<Hex, Mesh> Grow(MapShape shape, MapRegion[] regions)
    {
        int found = 0;
        List<Hex> landmarks = [.. FindSummits(shape)];
        return shape.IsScenery.ToDictionary(static hex => hex.Key, hex =>
        {
            Vector2 center = hex.Key.Center;
            int landmark = landmarks.IndexOf(hex.Key);
            Model? middle = !hex.Value ? null
                : landmark >= 0 ? m_Landmarks[landmark % m_Landmarks.Length]
                : m_Oddities.Length == 0 || HasPeak(shape, hex.Key) ? m_Peak
                : m_Oddities[found++ % m_Oddities.Length];
            return Grow(shape, regions[shape.FindRegion(center.X, center.Y, regions.Length)], hex.Key, middle, landmark >= 0 ? LANDMARK : 1);
        });
    }

    /// <summary>Returns where the landmarks are.</summary>
    internal static IEnumerable<Vector3> FindLandmarks(MapShape shape) =>
        FindSummits(shape).Select(GetMiddle).Select(place => new Vector3(place.X, shape.Height(place.X, place.Y), place.Y));

    private static IEnumerable<Hex> FindSummits(MapShape shape) =>
        shape.Islands.Where(island => island.Count() >= LARGE_ISLAND && island.Any(cell => shape.IsScenery[cell]))
            .Select(island => FindSummit(shape, island));

    /// <summary>Returns the hexagon farthest from the viewer on which nothing is built: there, a large thing hides nothing.</summary>
    private static Hex FindSummit(MapShape shape, IEnumerable<Hex> island) =>
        island.Where(cell => shape.IsScenery[cell]).MinBy(static cell => cell.Row);

    private static Vector2 GetMiddle(Hex cell) => cell.Center + new Vector2(0, .2f);

    private static bool HasPeak(MapShape shape, Hex cell) =>
        new Random(cell.Column * 131 + cell.Row).NextSingle() < .55f && shape.Coast(GetMiddle(cell).X, GetMiddle(cell).Y) < -.7f;

    /// <param name="middle">What is in the middle of the cell; null for a building.</param>
    /// <param name="size">The scale of that.</param>
    private Mesh Grow(MapShape shape, MapRegion region, Hex cell, Model? middle, float size)
    {
        var merger = new MeshMerger();
        var random = new Random(cell.Column * 131 + cell.Row);
        Vector2 peak = GetMiddle(cell);
        bool isScenery = middle != null;
        List<Vector2> grown = [];

        // Peaks are as wide as their area, so larger ones would hang over the coast.
        if (middle == m_Peak)
            Add(m_Peak, peak, 1.15f * MathF.Sqrt(size));
        else if (middle != null)
            merger.Add(middle.Whole, ModelMaths.Size(size) * ModelMaths.Move(peak.X, shape.Height(peak.X, peak.Y), peak.Y));
        for (int i = 0; i < TRIES; i++)
        {
            Vector2 offset = new Vector2(random.NextSingle() * 2 - 1, random.NextSingle() * 2 - 1) * Hex.RADIUS, place = cell.Center + offset;
            bool isTaken = isScenery ? Vector2.Distance(place, peak) < CLEARING * size : Vector2.LessThanAll(Vector2.Abs(offset), s_Plot);
            float toBorder = -MathF.Max(cell.Distance(place), cell.Distance(place + s_Crown));
            isTaken |= grown.Exists(other => Vector2.Distance(other, place) < BETWEEN);
            if (isTaken || toBorder <= .17f || Choose(shape, region, place, isScenery, random.NextSingle()) is not { } plant)
                continue;
            grown.Add(place);
            Add(plant, place, 1);
        }

        return merger.Make("Map plants");

        void Add(Model model, Vector2 place, float size) => merger.Add(
            model.Whole,
            ModelMaths.Size(size * (.8f + .6f * random.NextSingle())) * ModelMaths.TurnY(random.NextSingle() * 360)
            * ModelMaths.Move(place.X, shape.Height(place.X, place.Y) - .02f, place.Y));
    }

    private Model? Choose(MapShape shape, MapRegion region, Vector2 place, bool isScenery, float dice)
    {
        // How far the two kinds of trees mix, in units of the climate.
        const float MIXED = .4f;
        float coast = shape.Coast(place.X, place.Y);
        if (coast > -.26f)
            return null;
        if (coast > -.44f)
        {
            return dice switch
            {
                < .14f => m_Palm,
                < .22f => m_Rock,
                _ => null,
            };
        }
        bool isGrove = Noise.Clouds(place.X * .8f, place.Y * .8f + 4, 2) > (isScenery ? .42f : .48f);
        if (isGrove && dice < .8f)
            return dice < .12f ? region.m_Bush : MapShape.Climate(place.X, place.Y) + MIXED * (dice - .46f) > .5f ? region.m_TallTree : region.m_Tree;
        return dice switch
        {
            < .04f => region.m_Tree,
            < .07f => region.m_Bush,
            < .1f => m_Rock,

            // Beside buildings, flags need the room.
            < .14f when isScenery => m_Palm,
            > .92f => m_Undergrowth[(int)(dice * 1000) % m_Undergrowth.Length],
            _ => null,
        };
    }
}
