/*
 * Collects road pieces for StreetPlanner, which hands over each street as a row of places through
 * Follow and rounds junctions through Bend. Both append to Roads, so one paver gathers all streets
 * of a plan.
 */
namespace Ironvale.Game.Island;

/// <summary>Turns the angular ways of planned streets into roads with round bends.</summary>
internal sealed class StreetPaver
{
    /// <summary>The radius of bends in metres.</summary>
    private const float RADIUS = 2;

    /// <summary>The straight parts of which a bend consists.</summary>
    private const int PARTS = 5;

    public List<Road> Roads { get; } = [];

    public void Follow(Vector2[] way)
    {
        // Keeps both ends and each place where the way turns by a right angle or more; gentler
        // turns are cut straight. An empty way would fail at the first corner.
        Vector2[] corners = [.. way.Where((place, i) => i == 0 || i == way.Length - 1 || Vector2.Dot(place - way[i - 1], way[i + 1] - place) <= 0)];
        Vector2 last = corners[0];
        for (int i = 1; i < corners.Length - 1; i++)
        {
            Vector2 before = corners[i - 1] - corners[i], after = corners[i + 1] - corners[i];
            // Half the shorter leg at most, so that bends at both its ends can't overlap: legs of
            // 3 and 8 metres give 1.5.
            float radius = MathF.Min(RADIUS, MathF.Min(before.Length(), after.Length()) / 2);
            Vector2 start = corners[i] + Vector2.Normalize(before) * radius, end = corners[i] + Vector2.Normalize(after) * radius;
            Add(last, start);
            Bend(start, corners[i], end);
            last = end;
        }

        Add(last, corners[^1]);
    }

    /// <summary>
    /// Follows a quadratic curve that starts towards the corner but passes inside it.
    /// </summary>
    public void Bend(Vector2 from, Vector2 corner, Vector2 to)
    {
        Vector2 last = from;
        for (int i = 1; i <= PARTS; i++)
        {
            float share = i / (float)PARTS;
            var next = Vector2.Lerp(Vector2.Lerp(from, corner, share), Vector2.Lerp(corner, to, share), share);
            Add(last, next);
            last = next;
        }
    }

    private void Add(Vector2 from, Vector2 to)
    {
        // Two bends that meet halfway along a short leg leave no straight piece between them.
        if (from != to)
            Roads.Add(new Road(from, to, Avenue.WIDTH));
    }
}
