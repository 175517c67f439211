namespace Ironvale.Game.UI;

/// <summary>Shows the opponent's base between the panels of a screen.</summary>
internal static class BattleView
{
    /// <summary>Metres from the centres of the outer buildings to the panels, for their walls.</summary>
    private const float MARGIN = 3;

    /// <param name="free">The part of the screen without panels, in pixels.</param>
    public static void ShowBase(Rect free)
    {
        Vector3[] buildings = GetBuildings();
        TopDownCameraManager.Frame(buildings, MARGIN, free, middle: GetMiddle(buildings));
    }

    /// <summary>Also shows a place to land: the one for which the view has to move least.</summary>
    /// <inheritdoc cref="ShowBase"/>
    public static void ShowBaseAndLanding(Rect free)
    {
        ShowBase(free);
        Vector3[] buildings = GetBuildings(), landing = DeployZoneManager.Get()!.FindLandingGround(GetDistance);
        if (buildings is [var headquarters, .. var others])
            TopDownCameraManager.Frame([headquarters, .. landing, .. others], MARGIN, free, essential: 1 + landing.Length, GetMiddle(buildings));

        float GetDistance(Vector3 place)
        {
            Vector3 seen = BraskUtil.GetMainCamera()!.ToScreen(place);
            Vector2 way = Vector2.Abs(new Vector2(seen.X, seen.Y) - free.Center) / free.Size;
            return MathF.Max(way.X, way.Y);
        }
    }

    private static Vector3? GetMiddle(Vector3[] buildings) =>
        buildings.Length > 0 ? buildings.Aggregate(Vector3.Add) with { Y = 0 } / buildings.Length : null;

    private static Vector3[] GetBuildings() =>
    [
        .. UnitManager.Get()!.GetAllBuildings().OfType<BuildingUnit>().Where(static building => !BraskUtil.IsWall(building))
            .OrderByDescending(static building => building.GetBuildingData()?.IsHQ()).Select(static building => building.GetPosition()),
    ];
}
