/*
 * Spends a limited number of posts on walls along the edges of yards, in one call of Build on a
 * fresh instance. Enclose adds corner chains, then fills what is left of the sides. Reach measures
 * each run against the land, the obstacles and the walls already built, and AddChain records it.
 * Posts and Walls are the result and also the state that later checks read.
 */
using Point = (float X, float Z);

namespace Ironvale.Rules;

/// <summary>
/// Walls the yards of a generated base: corners first, then the sides between them. A chain has at most three posts, and chains keep
/// their distance, which leaves the gates.
/// </summary>
internal sealed class WallPlanner(BaseStyle style, Footprint land, Footprint[] obstacles, int posts)
{
    /// <summary>
    /// Measured in cells between the centres of two connected posts.
    /// </summary>
    private const int SHORTEST = 4, LONGEST = 8;

    public List<Point> Posts { get; } = [];
    public List<Wall> Walls { get; } = [];

    private int PostsLeft => posts - Posts.Count;

    public void Build()
    {
        Footprint[] guarded = style.Yards[..style.Guarded];
        // Separate yards first share the posts in a joint round; the loop below visits them again
        // and adds what still has room.
        bool areSeparate = guarded.Length > 1 && !guarded[0].Overlaps(guarded[1]);
        if (areSeparate)
            Enclose(guarded);
        foreach (Footprint yard in style.Yards)
            Enclose([yard]);
    }

    private static Point Move(Point from, Point step, int cells) => (from.X + step.X * cells, from.Z + step.Z * cells);

    private static IEnumerable<(Point Corner, Point Across, Point Along)> GetCorners(Footprint yard) =>
    [
        ((yard.MinX, yard.MaxZ), (1, 0), (0, -1)), ((yard.MaxX, yard.MaxZ), (-1, 0), (0, -1)),
        ((yard.MinX, yard.MinZ), (1, 0), (0, 1)), ((yard.MaxX, yard.MinZ), (-1, 0), (0, 1)),
    ];

    private static IEnumerable<(Point Start, Point Step, int Length)> GetSides(Footprint yard) =>
    [
        ((yard.MinX, yard.MaxZ), (1, 0), (int)yard.Width), ((yard.MinX, yard.MinZ), (1, 0), (int)yard.Width),
        ((yard.MinX, yard.MinZ), (0, 1), (int)yard.Depth), ((yard.MaxX, yard.MinZ), (0, 1), (int)yard.Depth),
    ];

    /// <summary>The arms of two corners leave a gate between them, or room for a further chain.</summary>
    private static int GetArm(float side) => side < 3 * SHORTEST ? (int)side : Math.Min(LONGEST, (int)(side - SHORTEST) / 2);

    /// <summary>Several yards take turns, so that each gets its share of the posts.</summary>
    private void Enclose(Footprint[] yards)
    {
        // Ranks each yard's corners from the front and sorts by rank, so each yard has its turn
        // with its foremost corner before any comes to its second.
        var corners =
            from yard in yards
            from corner in GetCorners(yard).OrderByDescending(corner => style.GetAdvance(corner.Corner.X, corner.Corner.Z)).Index()
            orderby corner.Index
            select (yard, corner.Item);
        foreach ((Footprint yard, (Point corner, Point across, Point along)) in corners)
            AddCorner(corner, GetArmEnd(corner, across, yard.Width), GetArmEnd(corner, along, yard.Depth));

        foreach ((Point start, Point step, int length) in yards.SelectMany(GetSides).OrderByDescending(GetAdvance))
            FillSide(start, step, length);
    }

    private float GetAdvance((Point Start, Point Step, int Length) side)
    {
        Point middle = Move(side.Start, side.Step, side.Length / 2);
        return style.GetAdvance(middle.X, middle.Z);
    }

    /// <summary>
    /// A side of 21 gives arms of (21 - 4) / 2 = 8, which leaves 5 between them. Without room Reach
    /// gives 0 and the corner itself comes back, which makes AddCorner skip the chain.
    /// </summary>
    private Point GetArmEnd(Point corner, Point step, float side) => Move(corner, step, Reach(corner, step, GetArm(side)));

    private void AddCorner(Point corner, Point first, Point second)
    {
        if (first != corner && second != corner)
            AddChain(first, corner, second);
    }

    private void FillSide(Point start, Point step, int length)
    {
        // On a side of 29 with arms of 8, starts before 12 are too close to the first arm. The one
        // at 12 can reach 17, 4 cells short of the other arm, and later starts fail against the
        // new wall.
        for (int at = 0; at < length; at++)
        {
            Point from = Move(start, step, at);
            int run = Reach(from, step, length - at, 2 * LONGEST);
            // A run above 8 splits into halves of at least 4 and 5, so neither falls below the
            // shortest wall.
            if (run > LONGEST && PostsLeft > 2)
                AddChain(from, Move(from, step, run / 2), Move(from, step, run));
            else if (run > 0)
                AddChain(from, Move(from, step, Math.Min(run, LONGEST)));
        }
    }

    /// <summary>The length of the longest wall that can run from a point; 0 if there is no room for the shortest.</summary>
    private int Reach(Point from, Point step, int wanted, int longest = LONGEST)
    {
        for (int length = Math.Min(wanted, longest); length >= SHORTEST; length--)
        {
            if (IsFree(Wall.Between(from, Move(from, step, length)).GetFootprint()))
                return length;
        }

        return 0;
    }

    private bool IsFree(Footprint place)
    {
        // A footprint reaches half a cell past its post, so this clearance keeps the posts of two
        // chains in one line at least 4 cells apart.
        Footprint wide = place.Widen(BuildingPlaces.POST_CLEARANCE);
        return land.Contains(place) && !obstacles.Any(place.Overlaps) && !Walls.Exists(wall => wide.Overlaps(wall.GetFootprint()));
    }

    private void AddChain(params Point[] chain)
    {
        // A chain is built whole or not at all; the posts that a refused one leaves can still go
        // to a shorter chain.
        if (chain.Length > PostsLeft)
            return;
        Posts.AddRange(chain);
        Walls.AddRange(chain.Zip(chain.Skip(1), Wall.Between));
    }
}
