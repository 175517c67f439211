namespace Ironvale.Game.UI;

/// <summary>Shows the opponent's base between the panels of a screen.</summary>
internal static class BattleView
{
    /// <summary>Metres from the centres of the outer buildings to the panels: for their walls, and for landing in front of them.</summary>
    private const float MARGIN = 3;

    /// <param name="free">The part of the screen without panels, in pixels.</param>
    public static void ShowBase(Rect free)
    {
        IEnumerable<BuildingUnit> buildings = UnitManager.Get()!.GetAllBuildings().OfType<BuildingUnit>()
            .Where(static building => !BraskUtil.IsWall(building))
            .OrderByDescending(static building => building.GetBuildingData()?.IsHQ());
        TopDownCameraManager.Frame([.. buildings.Select(static building => building.GetPosition())], MARGIN, free);
    }
}
