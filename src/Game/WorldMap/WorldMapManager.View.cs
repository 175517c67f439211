using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Opens the map near enough to tell buildings apart, with the place where the campaign goes on and the nearest battle in the middle, the base
/// between the panels of the HUD, too, and whatever else can be fought for or bought.
/// </summary>
public sealed partial class WorldMapManager
{
    /// <summary>How far from the middle of an area its marker ends, and a landmark.</summary>
    private const float MARKER_DEPTH = 1, LANDMARK_REACH = .8f;

    /// <summary>Gathers the view so soon that the first one, beside the outermost islands, shows little empty sea.</summary>
    private const float GATHERING = 94;

    /// <summary>How much of the land behind the headquarters is kept clear of the upper counters.</summary>
    private const float HOME_REACH = 3;

    /// <summary>What the first view gives for the base, and for an area to fight for or to buy, compared with another one.</summary>
    private const float HOME_WEIGHT = 15, OFFER_WEIGHT = 5;

    /// <summary>What an area costs there that a button covers, and one that the window cuts off, compared with one in sight.</summary>
    private const float COVERED_COST = 3, CUT_COST = .5f;

    /// <summary>By what part of the window the first view may move for that, and by what part of its distance it may be farther away.</summary>
    private const float MOST_SHIFTED = .14f;

    private IEnumerator ShowWhereToFight()
    {
        yield return Wait.Until(static () => TopDownCameraManager.Get()?.CameraIsReady() == true);
        if (NonCombatHud.Get() is not { } hud)
            yield break;
        Rect free = hud.FreeArea.ScreenRect;
        Vector3[] land = [.. GetAreas().Select(static area => area.GetTransform().Position)];
        TopDownCameraManager.GatherFromFar(land, free, HEX_HALF_WIDTH, GATHERING);
        Vector3[] goals = [.. FindGoals()];
        TopDownCameraManager.Frame([.. goals, .. MeasureDepth(FindNearestBattle())], HEX_HALF_WIDTH, free, goals.Length, FindMiddle());
        TopDownCameraManager.Tidy(
            GetAreas().Select(GetFigure), hud.Panels.Select(static panel => panel.ScreenRect), COVERED_COST, CUT_COST, MOST_SHIFTED);
        TopDownCameraManager.GlideIn();
    }

    private FollowedFigure GetFigure(WorldArea area) => new(
        area.GetTransform().Position, 2 * HEX_HALF_WIDTH, LANDMARK_REACH,
        area == GetArea(BASE_AREA_ID) ? HOME_WEIGHT : MapMist.IsCovered(area, m_RadarLevel) ? 0 : IsOffer(area) ? OFFER_WEIGHT : 1);

    /// <summary>Whether the player can fight there or buy the land.</summary>
    private static bool IsOffer(WorldArea area) => area.GetState() is WorldArea.State.Invasion or WorldArea.State.Unlockable
        || area.Node.Item is WorldMapCampNode { IsLocked: false, Stars: 0 };

    /// <summary>Returns the middle of the battles that come next, or else of all land without mist.</summary>
    private Vector3 FindMiddle()
    {
        WorldArea[] areas = [.. new[] { FindNextCamp(), FindNearestBattle() }.OfType<WorldArea>()];
        if (areas.Length == 0)
            areas = [.. GetAreas().Where(area => !MapMist.IsCovered(area, m_RadarLevel))];
        return areas.Aggregate(Vector3.Zero, static (sum, area) => sum + area.GetTransform().Position) / areas.Length;
    }

    private IEnumerable<Vector3> FindGoals()
    {
        Vector3 home = GetArea(BASE_AREA_ID)!.GetTransform().Position;
        foreach (Vector3 end in MeasureDepth(FindNextCamp()))
            yield return end;
        yield return home - Vector3.UnitZ * MARKER_DEPTH;
        yield return home + Vector3.UnitZ * HOME_REACH;
    }

    private WorldArea? FindNearestBattle()
    {
        Vector3 home = GetArea(BASE_AREA_ID)!.GetTransform().Position;
        return GetAreas().Where(static area => area.GetState() == WorldArea.State.Invasion)
            .MinBy(area => Vector3.Distance(area.GetTransform().Position, home));
    }

    /// <summary>Returns where the marker of an area ends, and its landmark.</summary>
    private static Vector3[] MeasureDepth(WorldArea? area) => area?.GetTransform().Position is { } middle
        ? [middle - Vector3.UnitZ * MARKER_DEPTH, middle + Vector3.UnitZ * LANDMARK_REACH]
        : [];

    /// <summary>Returns the camps that the player hasn't won, the next one first.</summary>
    internal static IEnumerable<PveMapData> GetCampsAhead() => GetCamps().Where(static camp => !PlayerWallet.Get()!.HasKey(camp.m_CompleteID));

    /// <summary>Returns the area of the first camp ahead that can be attacked and seen.</summary>
    private WorldArea? FindNextCamp() => GetCampsAhead()
        .Select(camp => GetNode(camp.m_NodeID) is { } node ? GetArea(node.Data.m_AreaID) : null)
        .FirstOrDefault(area => area?.Node.Item is WorldMapCampNode { IsLocked: false } && !MapMist.IsCovered(area, m_RadarLevel));
}
