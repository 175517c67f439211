using Ironvale.ContentBuild.Data;
using Ironvale.Game;
using Ironvale.Game.Island;

namespace Ironvale.ContentBuild.Checks;

/// <summary>
/// Every camp and every home base, however full, can be attacked: it has landing beaches on two sides and open water, and its
/// buildings stand on the right, level ground and off the beaches.
/// </summary>
internal sealed class LandingCheck : IContentCheck
{
    private const int SIDES = 2, SQUADS = 3;

    /// <summary>Tiles from a building's edge to deep water that even the boat with the shortest range can shoot across.</summary>
    private const int BOAT_REACH = 7;

    /// <summary>Metres that the ground may fall away under a building's edge. More would show its foundation as a dark wall.</summary>
    private const float STEP = .26f;

    public IEnumerable<Problem> Check(ContentSet content)
    {
        Dictionary<string, Battlefield> fields = Battlefield.ReadAll(content);
        return CheckHomes(fields).Concat(CheckCamps(content, fields)).Distinct();
    }

    private static IEnumerable<Problem> CheckHomes(Dictionary<string, Battlefield> fields) =>
        from scene in new[] { MapManager.MAP_NAME_BRASK, MapManager.MAP_NAME_SKARN }.Where(fields.ContainsKey)
        from area in Enumerable.Range(0, BaseLand.MaxAreaLevel + 1)
        from fault in CheckLanding(fields[scene], area)
            .Concat(CheckGround(fields[scene], BaseLand.GetLand(area), MovementElement.Land, "the land of the base"))
            .Concat(CheckGround(fields[scene], BaseLand.GetWater(area), MovementElement.Sea, "the water of the base"))
        select new Problem("bundles", scene, "", fault);

    private static IEnumerable<Problem> CheckCamps(ContentSet content, Dictionary<string, Battlefield> fields) =>
        from map in content.Tables.PveMaps.GetValues().DistinctBy(map => (map.m_MapID, map.m_MapScene, map.m_Level))
        where fields.ContainsKey(map.m_MapScene)
        join camp in content.Design.Camps.All on map.m_MapID equals camp.MapID
        let field = fields[map.m_MapScene]
        let area = content.Tables.BuildingUnlocks.GetMaxBuildingUnlocks(map.m_Level, map.m_Faction)?.m_AreaUnlockLevel ?? 0
        from fault in CheckLanding(field, area).Concat(camp.Buildings.SelectMany(placed => CheckBuilding(field, placed, map.m_MapElement)))
        select new Problem("layouts", map.m_MapID, "", $"on {map.m_MapScene}, {fault}");

    private static IEnumerable<string> CheckLanding(Battlefield field, int area)
    {
        (int X, int Z)[] open = [.. field.OpenTiles(TerrainKind.Landing, area).Intersect(field.Mainland())];
        int sides = field.Coast.Beaches
            .Where(beach => Battlefield.CountSquads(open.Where(tile => beach.Distance(tile.X + .5f, tile.Z + .5f) < 0)) >= SQUADS)
            .DistinctBy(field.SideOf).Count();
        if (sides < SIDES)
            yield return $"area {area} has beaches with room for {SQUADS} squads on {sides} of its sides, not {SIDES}";
        if (Battlefield.CountSquads(field.OpenTiles(TerrainKind.Sea, area)) < SQUADS)
            yield return $"area {area} has no open water for boats";
    }

    private static IEnumerable<string> CheckBuilding(Battlefield field, PlacedBuilding placed, MovementElement battle)
    {
        Footprint place = Footprint.Of(placed.Building, placed.X, placed.Z);
        string name = $"{placed.Building.m_Name} at {placed.X} {placed.Z}";
        foreach (string fault in CheckGround(field, place, placed.Building.m_DeployElement, name))
            yield return fault;
        if (placed.Building.m_DeployElement != MovementElement.Sea && field.FindDrop(place) is var drop and > STEP)
            yield return $"{name} has a corner {drop:0.0} m above the ground";
        var reach = new Footprint(place.MinX - BOAT_REACH, place.MinZ, place.MaxX + BOAT_REACH, place.MaxZ);
        if (battle == MovementElement.Sea && !Battlefield.TilesOf(reach).Any(tile => field.KindAt(tile) == TerrainKind.Sea))
            yield return $"{name} is out of the boats' reach";
    }

    /// <summary>The rim may touch the bank; a landing beach would clear a building's footprint, so none may touch one.</summary>
    private static IEnumerable<string> CheckGround(Battlefield field, Footprint place, MovementElement element, string name)
    {
        TerrainKind wanted = element == MovementElement.Sea ? TerrainKind.Water : TerrainKind.Field;
        var inner = new Footprint(place.MinX + 1, place.MinZ + 1, place.MaxX - 1, place.MaxZ - 1);
        return
            (from tile in Battlefield.TilesOf(place)
             let allowed = inner.Contains(new Footprint(tile.X, tile.Z, tile.X + 1, tile.Z + 1)) ? wanted : wanted | TerrainKind.Slope
             where !allowed.HasFlag(field.KindAt(tile))
             select $"{name} lies on terrain of kind {field.KindAt(tile)} at {tile.X} {tile.Z}").Take(1);
    }
}
