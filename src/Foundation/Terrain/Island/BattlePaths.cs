/*
 * Joins a base's larger plots by streets and runs one path to each beach, then thins these roads
 * where buildings have fallen. Plan makes the roads; Wear takes them with the plots that still
 * stand and those in ruins, and returns what is left. No state is kept between the two.
 */
namespace Ironvale.Game.Island;

/// <summary>Plans the dirt roads of a battle's base: between its buildings, and from there to the landing beaches.</summary>
internal static class BattlePaths
{
    private const float WIDTH = .5f;

    /// <summary>Metres from the water line, up to which a path to a beach leads.</summary>
    private const float SHORE = 3;

    /// <summary>Metres of a path that disappear together.</summary>
    private const float STEP = 1.1f;

    public static Road[] Plan(Plot[] plots, IslandShape shape)
    {
        Plot[] buildings = [.. plots.Where(static plot => !plot.IsSmall)];
        return buildings.Length == 0 ? [] :
        [
            .. StreetPlanner.Plan(plots, walls: [], shape).Select(static street => street with { Width = WIDTH }),
            .. shape.Beaches.Select(beach => Leave(beach, buildings, shape)),
        ];
    }

    /// <summary>Lets grass grow over what leads to ruins.</summary>
    public static IEnumerable<Road> Wear(Road[] paths, Plot[] standing, Plot[] ruins) =>
        ruins.Length == 0 ? paths : paths.SelectMany(path => Wear(path, standing, ruins));

    private static IEnumerable<Road> Wear(Road path, Plot[] standing, Plot[] ruins)
    {
        // At least one piece, so that a very short path does not divide by zero. A path of 5.5 m
        // has 5 pieces; if only the third wears away, pieces 0 to 1 and 3 to 4 remain as two
        // roads.
        int steps = Math.Max(1, (int)MathF.Round(Vector2.Distance(path.From, path.To) / STEP));
        Vector2 way = (path.To - path.From) / steps;
        int start = 0;
        for (int i = 0; i < steps; i++)
        {
            Vector2 middle = path.From + way * (i + .5f);
            // A tie keeps the piece. Without standing plots the left side is float.MaxValue, so
            // the whole path goes.
            if (DistanceTo(standing, middle) <= DistanceTo(ruins, middle))
                continue;
            if (start < i)
                yield return path with { From = path.From + way * start, To = path.From + way * i };
            start = i + 1;
        }

        if (start < steps)
            yield return path with { From = path.From + way * start };
    }

    private static float DistanceTo(Plot[] plots, Vector2 place) =>
        plots.Length == 0 ? float.MaxValue : plots.Min(plot => plot.Distance(place.X, place.Y, 0));

    private static Road Leave(CoastStroke beach, Plot[] buildings, IslandShape shape)
    {
        Vector2 landing = (new Vector2(beach.From) + new Vector2(beach.To)) / 2;
        Plot nearest = buildings.MinBy(plot => plot.Distance(landing.X, landing.Y, 0));
        var start = new Vector2(nearest.X, nearest.Z);
        Vector2 way = Vector2.Normalize(landing - start);
        // Walks from the building in steps until less than SHORE metres of land remain, but no
        // further than the beach's rounded edge.
        float length = Vector2.Distance(start, landing) - beach.Radius, end = STEP;
        while (end < length && shape.Coast(start.X + way.X * end, start.Y + way.Y * end) < -SHORE)
            end += STEP;
        return new Road(start + way * MathF.Min(end, length), start, WIDTH);
    }
}
