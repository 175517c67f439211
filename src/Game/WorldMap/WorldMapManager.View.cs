using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Opens the map with the base and the place where the campaign goes on around the middle of what the HUD leaves free.</summary>
public sealed partial class WorldMapManager
{
    /// <summary>How far in front of an area's middle the middles of its building and its marker appear, in metres.</summary>
    private const float BUILDING_DEPTH = .4f, MARKER_DEPTH = 1;

    /// <summary>Half of a marker's height as a fraction of the window's. It doesn't shrink with the zoom.</summary>
    private const float MARKER_ROOM = .04f;

    private IEnumerator ShowWhereToFight()
    {
        yield return Wait.Until(static () => TopDownCameraManager.Get()?.CameraIsReady() == true);
        if (NonCombatHud.Get() is not { } hud)
            yield break;
        Vector3[] goals = GetOutlines([FindNextCamp(), GetArea(BASE_AREA_ID)]);
        Rect free = hud.FreeArea.ScreenRect;
        float room = MARKER_ROOM * Display.Height;
        free = new Rect(free.X, free.Y + room, free.Width, free.Height - room);
        Vector3 middle = goals.Aggregate(Vector3.Zero, static (sum, place) => sum + place) with { Y = 0 } / goals.Length;
        TopDownCameraManager.GatherFromFar(
            [.. GetAreas().Select(static area => area.GetTransform().Position)], hud.FreeArea.ScreenRect, showsAll: true);
        TopDownCameraManager.Frame(goals, 2 * HEX_HALF_WIDTH, free, goals.Length, middle);
        TopDownCameraManager.GlideIn();
    }

    private static Vector3[] GetOutlines(IEnumerable<WorldArea?> areas) =>
    [
        .. areas.OfType<WorldArea>().SelectMany(static area =>
            new[] { area.GetPosition() - Vector3.UnitZ * MARKER_DEPTH, area.GetPosition() - Vector3.UnitZ * BUILDING_DEPTH }),
    ];

    /// <summary>Returns the camps that the player hasn't won, the next one first.</summary>
    internal static IEnumerable<PveMapData> GetCampsAhead() => GetCamps().Where(static camp => !PlayerWallet.Get()!.HasKey(camp.m_CompleteID));

    /// <summary>Returns the area of the next camp, unless it is still hidden.</summary>
    private WorldArea? FindNextCamp() =>
        GetCampsAhead().FirstOrDefault() is { } next
        && GetNode(next.m_NodeID) is { } node && GetArea(node.Data.m_AreaID) is { } area && area.GetState() != WorldArea.State.Hidden
            ? area
            : null;
}
