using Ironvale.ContentBuild.Data;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Checks;

/// <summary>
/// Vehicles find a way wherever soldiers can walk in a camp. Before a gap that is just too narrow for them they would stay and shoot at the wall.
/// </summary>
internal sealed class PassageCheck : IContentCheck
{
    /// <summary>Square metres. What stands round a smaller yard can be shot at from its other sides.</summary>
    private const float LARGEST_YARD = 40;

    /// <summary>As on the navigation grids.</summary>
    private const float SOLDIER_RADIUS = .4f, VEHICLE_RADIUS = 1, WALL_SIZE = .45f;

    public IEnumerable<Problem> Check(ContentSet content)
    {
        Dictionary<string, Battlefield> fields = Battlefield.ReadAll(content);
        return
            (from map in content.Tables.PveMaps.GetValues().DistinctBy(static map => (map.m_MapID, map.m_MapScene))
             where map.m_MapElement != MovementElement.Sea && fields.ContainsKey(map.m_MapScene)
             join camp in content.Design.Camps.All on map.m_MapID equals camp.MapID
             from place in FindShutPlaces(fields[map.m_MapScene], [.. camp.Buildings.Select(GetObstacle)]).Take(1)
             select new Problem("camps", map.m_MapScene, "", $"in {map.m_MapID}, soldiers can walk to {place.X} {place.Y}, but vehicles can't"))
            .Distinct();
    }

    /// <summary>A point in each large area that soldiers reach from the largest one, but vehicles don't.</summary>
    private static IEnumerable<Vector2> FindShutPlaces(Battlefield field, Footprint[] obstacles)
    {
        List<HashSet<(int X, int Z)>> walks = FindRegions(field, obstacles, SOLDIER_RADIUS);
        List<HashSet<(int X, int Z)>> drives = FindRegions(field, obstacles, VEHICLE_RADIUS);
        return
            from region in drives.Skip(1)
            where walks.Exists(walk => walk.Overlaps(region) && walk.Overlaps(drives[0]))
            select Battlefield.PlaceOf(region.First());
    }

    /// <summary>The connected areas where a unit fits, the largest first.</summary>
    private static List<HashSet<(int X, int Z)>> FindRegions(Battlefield field, Footprint[] obstacles, float radius)
    {
        HashSet<(int X, int Z)> open = [.. field.CellsFor(radius)];
        foreach (Footprint obstacle in obstacles)
            open.ExceptWith(Battlefield.CellsOf(obstacle.Widen(radius)).Where(cell => DistanceTo(obstacle, Battlefield.PlaceOf(cell)) <= radius));
        List<HashSet<(int X, int Z)>> regions = [];
        while (open.Count > 0)
        {
            regions.Add(Battlefield.Flood(open.First(), open.Contains));
            open.ExceptWith(regions[^1]);
        }

        regions.RemoveAll(static region => region.Count * NavGrid.CELL * NavGrid.CELL < LARGEST_YARD);
        return [.. regions.OrderByDescending(static region => region.Count)];
    }

    /// <summary>Units squeeze along the rim of a building, and past the ends of a wall.</summary>
    private static Footprint GetObstacle(PlacedBuilding placed)
    {
        Footprint place = placed.GetFootprint();
        return place.Widen(place.Width > 1 ? -.5f : (WALL_SIZE - 1) / 2);
    }

    private static float DistanceTo(Footprint box, Vector2 point) =>
        Vector2.Distance(point, Vector2.Clamp(point, new Vector2(box.MinX, box.MinZ), new Vector2(box.MaxX, box.MaxZ)));
}
