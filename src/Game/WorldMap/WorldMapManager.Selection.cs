using Ironvale.Game.UI;
using State = Ironvale.Game.WorldArea.State;

namespace Ironvale.Game;

/// <summary>Turns taps into the selection of areas.</summary>
public sealed partial class WorldMapManager
{
    private const float PAN_SPEED = 3;

    /// <summary>Seconds.</summary>
    private const double OPPONENT_UNSEEN = 1.2;

    private double m_NewOpponentShownAt = double.NegativeInfinity;

    public WorldArea? SelectedArea { get; set; }

    /// <summary>The button for yet another opponent appears in the same place, and a second click on it would buy one unseen.</summary>
    public bool IsNewOpponentUnseen => Time.RealNow < m_NewOpponentShownAt + OPPONENT_UNSEEN;

    /// <summary>Selects an area with its group and opens its menu. While another area is selected, this only deselects.</summary>
    /// <returns>False if there is nothing to show for the area.</returns>
    public bool SelectArea(WorldArea area)
    {
        if (SelectedArea != null && SelectedArea != area)
        {
            Deselect();
            return true;
        }

        if (!IsSelectable(area))
            return false;
        if (SelectedArea == null)
            AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOGGLE);
        Deselect();
        area.Select();
        SelectedArea = SelectGroup(area);
        if (SelectedArea == null)
            return false;
        ScreenManager.Get().CloseScreen(ScreenType.ActivityLogInfo);
        WorldMapHUDManager.Get()?.ShowAreaMenu(SelectedArea);
        PanTo(SelectedArea);
        return true;
    }

    public void SelectNode(string nodeID)
    {
        if (GetNode(nodeID) is { } node && GetArea(node.Data.m_AreaID) is { } area)
            SelectArea(area);
    }

    /// <summary>Returns the area of the camp that must be won before this one.</summary>
    public WorldArea? FindCampBefore(WorldMapCampNode camp) => GetAreas().FirstOrDefault(
        area => area.Node.Item is WorldMapCampNode other && other.GetData().m_CompleteID == camp.GetData().m_RequiredCompleteID);

    public void SelectCampBefore(WorldMapCampNode camp)
    {
        if (FindCampBefore(camp) is not { } area)
            return;
        Deselect();
        SelectArea(area);
    }

    /// <summary>Opens the panel of an opponent whom the player has asked for, unless they look at something else or drag the map by now.</summary>
    public void ShowNewOpponent(string nodeID)
    {
        // The log lies beside the map.
        bool isCovered = ScreenManager.Get().GetTopScreen() is not ActivityLogScreen && UI.Util.IsAnyMenuOpen();
        if (SelectedArea != null || isCovered || Pointer.Held)
            return;
        m_NewOpponentShownAt = Time.RealNow;
        SelectNode(nodeID);
    }

    public void Deselect()
    {
        WorldMapHUDManager.Get()?.HideMenu();
        foreach (WorldArea area in GetAreas())
            area.Deselect();
        SelectedArea = null;
    }

    public void TapInputEventHandler(Vector2 position)
    {
        ScreenManager.Get().CloseScreen(ScreenType.ActivityLogInfo);
        if (BraskUtil.GetMainCamera()?.ScreenRay(position) is { } ray
            && GetAreas().FirstOrDefault(area => area.Collision(ray)) is { } tapped && SelectArea(tapped))
            return;
        Deselect();
        ScreenManager.Get().CloseScreen(ScreenType.ActivityLog);
    }

    public void GestureInputEventHandler(Vector2 position) => Deselect();

    private static bool IsSelectable(WorldArea area) =>
        area.Node.Item != null
        || area.GetState() is State.NextUnlockable or State.Unlockable
        || (area.GetState() == State.Unlocked && area.IsPvpRegion);

    private static void PanTo(WorldArea area)
    {
        Vector3 target = area.Node.Transform.Position - Vector3.UnitZ * (2 * HEX_HALF_WIDTH);
        if (ActivityLogScreen.Get() is { } log && log.IsOpen())
            TopDownCameraManager.Pan(target, log.GetPanTarget().ScreenRect.Center);
        else
            TopDownCameraManager.Pan(target, PAN_SPEED);
    }

    /// <summary>Highlights the areas that open together with this one.</summary>
    /// <returns>The area that represents the group; null if its leader is missing.</returns>
    private WorldArea? SelectGroup(WorldArea area)
    {
        WorldArea? leader = area;
        List<WorldArea> group = [];
        if (area.GetState() == State.NextUnlockable)
        {
            group.AddRange(GetAreas().Where(static other => other.GetState() == State.NextUnlockable));
            leader = group.FindLast(static other => other.IsCampaignRegion) ?? area;
        }
        else if (area.GetState() == State.Unlockable)
        {
            leader = area.Data.m_AreaUnlockDependency > 0 ? GetArea(area.Data.m_AreaUnlockDependency) : area;
            if (leader != null)
                group.AddRange([leader, .. GetDependents(leader)]);
        }

        group.ForEach(static member => member.Select());
        return leader;
    }
}
