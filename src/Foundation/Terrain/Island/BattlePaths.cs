namespace Ironvale.Game.Island;

/// <summary>Plans the dirt roads of a battle's base: between its buildings, and from there to the landing beaches.</summary>
internal static class BattlePaths
{
    private const float WIDTH = .5f;

    public static Road[] Plan(Plot[] plots, IslandShape shape)
    {
        Plot[] buildings = [.. plots.Where(static plot => !plot.IsSmall)];
        return buildings.Length == 0 ? [] :
        [
            .. TrailPlanner.Plan(plots).Trails.SelectMany(static trail => trail.Roads),
            .. shape.Beaches.Select(beach => Leave(beach, buildings)),
        ];
    }

    private static Road Leave(CoastStroke beach, Plot[] buildings)
    {
        Vector2 landing = (new Vector2(beach.From) + new Vector2(beach.To)) / 2;
        Plot nearest = buildings.MinBy(plot => plot.Distance(landing.X, landing.Y, 0));
        var end = new Vector2(nearest.X, nearest.Z);
        return new Road(landing + Vector2.Normalize(end - landing) * beach.Radius, end, WIDTH);
    }
}
