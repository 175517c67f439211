using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Opens the map where the campaign goes on.</summary>
public sealed partial class WorldMapManager
{
    /// <summary>Metres of ground behind an area that its marker covers.</summary>
    private const float MARKER_DEPTH = 1;

    private IEnumerator ShowNextCamp()
    {
        yield return Wait.Until(static () => TopDownCameraManager.Get()?.CameraIsReady() == true);
        IEnumerable<WorldArea?> areas = [FindNextCamp(), GetArea(BASE_AREA_ID)];
        if (NonCombatHud.Get() is { } hud)
        {
            TopDownCameraManager.Frame(
                [.. areas.OfType<WorldArea>().Select(static area => area.GetPosition() + Vector3.UnitZ * MARKER_DEPTH)],
                2 * HEX_HALF_WIDTH,
                hud.FreeArea.ScreenRect);
            TopDownCameraManager.GlideIn();
        }
    }

    /// <summary>Returns the area of the first camp that the player hasn't won, unless it is still hidden.</summary>
    private WorldArea? FindNextCamp() =>
        GetCamps().FirstOrDefault(static camp => !PlayerWallet.Get()!.HasKey(camp.m_CompleteID)) is { } next
        && GetNode(next.m_NodeID) is { } node && GetArea(node.Data.m_AreaID) is { } area && area.GetState() != WorldArea.State.Hidden
            ? area
            : null;
}
