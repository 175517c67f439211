namespace Ironvale.Game.Developer;

/// <summary>Measures what the HUD leaves free of a battle.</summary>
public static class OpeningView
{
    /// <summary>Square metres of landing ground that a player has to see when a battle opens: room for a whole crew.</summary>
    public const int ENOUGH_GROUND = 50;

    /// <summary>Tiles from the origin within which every map lies.</summary>
    private const int MAP_RADIUS = 48;

    /// <returns>Square metres on land where squads may be dropped, and which no panel covers.</returns>
    public static int CountLandingGround()
    {
        DeployZoneManager zones = DeployZoneManager.Get()!;
        return (
            from x in Enumerable.Range(-MAP_RADIUS, 2 * MAP_RADIUS)
            from z in Enumerable.Range(-MAP_RADIUS, 2 * MAP_RADIUS)
            let tile = new TileManager.Tile(x, z)
            where zones.GetDeployableState(tile, MovementElement.Land, freeDeploy: false) == DeployableState.Deployable && IsFree(tile.GetPosition(0))
            select tile).Count();
    }

    /// <returns>The share of the buildings, without walls, that no panel covers.</returns>
    public static float GetShareOfBuildings() => UnitManager.Get()!.GetAllBuildings().OfType<BuildingUnit>()
        .Where(static building => !BraskUtil.IsWall(building)).Average(static building => IsFree(building.GetPosition()) ? 1f : 0);

    /// <returns>
    /// How far the lower edge of the headquarters is above the cards, as a fraction of the height between the cards and the upper panels. Less
    /// than zero if cards or their row cut them off.
    /// </returns>
    public static float GetRoomBelowHeadquarters()
    {
        BuildingUnit headquarters = UnitManager.Get()!.GetAllBuildings().OfType<BuildingUnit>()
            .First(static building => building.GetBuildingData()?.IsHQ() == true);
        Rect free = TopDownCameraManager.Get()!.FreeView;
        return (ViewQuality.GetFigure(headquarters, BraskUtil.GetMainCamera()!).Y - free.Y) / free.Height;
    }

    private static bool IsFree(Vector3 place) =>
        WalkTargets.PointOf(FormattableString.Invariant($"world:{place.X},{place.Z}"), isDrop: false, out _) != null;
}
