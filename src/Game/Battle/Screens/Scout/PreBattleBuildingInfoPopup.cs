/*
 * Shows the figures of one building in a panel anchored to its top, and its weapon range with
 * them. Show fills the panel and keeps the building in m_Building, by which HideRange later finds
 * whose range to switch off; Hide forgets it. The panel is registered with TooltipScreen from the
 * end of loading until it is destroyed.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The figures of the building that a scouting player has clicked. Its weapon range is drawn while the panel is open.</summary>
public sealed class PreBattleBuildingInfoPopup : LoadingClientBehaviour, ITooltip
{
    private const float PAN_SPEED = 3;

    private BuildingUnit? m_Building;

    [Authored] private Text m_BuildingNameText = null!;
    [Authored] private Text m_BuildingLevelText = null!;
    [Authored] private Text m_BuildingHealthText = null!;
    [Authored] private Text m_BuildingDpsText = null!;
    [Authored] private Text m_BuildingSpawnsText = null!;
    [Authored] private Text m_BuildingApCostText = null!;
    [Authored] private Core.UI.UIWorldAnchor m_WorldAnchor = null!;

    public bool IsOpen() => Object.ActiveInTree;

    public void CloseTooltip() => Hide();

    public void Show(BuildingUnit building)
    {
        // Showing the same building again would restart the animation and the camera's pan. Hide
        // clears the field, so a closed panel can open for it again.
        if (building == m_Building)
            return;
        // This has to come before m_Building changes, or the previous building's range would stay
        // drawn.
        HideRange();
        m_Building = building;
        UIZoopAnimation.StartZoop(Object, true);
        m_WorldAnchor.Anchor(building.GetTop());
        TopDownCameraManager.Pan(building.Transform.Position, PAN_SPEED);
        building.Get<WeaponRangeBehaviour>()?.ShowRange();

        BuildingData row = building.GetBuildingData()!;
        m_BuildingNameText.Value = row.GetTextName();
        m_BuildingLevelText.Value = $"{OpponentData.Get().GetShownLevel(row)}";
        m_BuildingHealthText.Value = Core.Util.FormatNumber((long)building.GetHealth().GetMaxHealth());
        m_BuildingApCostText.Value = $"{row.m_APValue}";
        ShowRow(m_BuildingDpsText, row.m_DPS > 0 ? row.m_DPS.ToString("0.#", NumberFormat.Spaced) : null);
        ShowRow(m_BuildingSpawnsText, GetSpawnedUnit(building)?.GetTextName());
    }

    public void Hide()
    {
        UIZoopAnimation.StartZoop(Object, false);
        HideRange();
        m_Building = null;
    }

    protected override void PostLoadStart() => TooltipScreen.RegisterTooltip(this);

    protected override void WhenDestroyed() => TooltipScreen.UnregisterTooltip(this);

    private static void ShowRow(Text text, string? value)
    {
        // Null hides the whole row, since the text's parent is switched. An empty string would
        // leave it visible.
        text.Transform.Parent!.Object.Active = value != null;
        text.Value = value ?? "";
    }

    /// <summary>
    /// Takes the first dependency of the spawn action as a unit ID. Without such an action, or with
    /// an empty list, it is null and the row is hidden.
    /// </summary>
    private static UnitData? GetSpawnedUnit(BuildingUnit building) =>
        building.GetAction<BaseSpawnAction>()?.GetDependencies() is [int id, ..] ? DBManager.Tables.GetUnitData(id) : null;

    private void HideRange()
    {
        if (m_Building.Exists())
            m_Building.Get<WeaponRangeBehaviour>()?.HideRange();
    }
}
