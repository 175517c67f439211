/*
 * Shows one of several panels for the area that the player selected and carries out what its
 * buttons ask for. WorldMapHUDManager opens the screen and then calls Initialize, which stores the
 * area, picks a menu type from its state and node, moves the anchor, switches the matching panel
 * on and fills in its texts. The button handlers work on the stored area and pass the action on to
 * its node or to WorldMapManager, after Pay has taken the price where there is one. Initialize
 * hides the area's marker and OnClose shows it again, so those two calls belong together.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The panel beside the selected area: what the area holds and what can be done with it.</summary>
public sealed partial class WorldMapContextScreen : Screen
{
    [Sound] public const string PURCHASE_SOUND = "ui_area_unlock";

    /// <summary>Between an area and the label about it, in canvas units.</summary>
    private const float LABEL_GAP = 6;

    [Authored] private UIWorldAnchor m_Anchor = null!;

    /// <summary>Indexed by <see cref="MenuType"/>; several types may share a panel.</summary>
    [Authored] private SceneObject?[] m_Menus = [];
    [Authored] private Text m_HQTitleText = null!, m_HQRadarText = null!;
    [Authored] private Text m_CreditTitle = null!, m_CreditCapTitle = null!, m_CreditShare = null!;
    [Authored] private Text m_UnlockAreaCost = null!, m_UnlockAreaBenefit = null!;
    [Authored] private Text m_LockedReqRadarLevel = null!;
    [Authored] private Text m_CampaignTitle = null!, m_CampaignLevel = null!, m_CampaignText = null!;

    /// <summary>Leads to the camp that must be won first.</summary>
    [Authored] private SceneObject m_CampaignGoThere = null!;

    /// <summary>
    /// Null until Initialize runs, which is after the screen has opened, so the handlers and
    /// OnClose check it first.
    /// </summary>
    private WorldArea? m_Area;

    /// <summary>
    /// The values are indexes into m_Menus here and m_Markers in WorldMapMarker, so a changed order
    /// must be matched in both authored arrays.
    /// </summary>
    public enum MenuType
    {
        None,
        HQ,
        PVP,
        PVE,
        Campaign,
        Unlockable,
        Locked,
        CampaignLocked,
        CreditUnlocks,
    }

    private static WorldMapManager Map => WorldMapManager.Get()!;

    /// <summary>The back key is meant for what lies above the panel, even if that refuses to close.</summary>
    private static bool IsCovered =>
        UI.Util.IsAnyMenuOpen()
        || ScreenManager.Get().IsScreenOpen(ScreenType.CantAffordMapNodeUnlock) || ScreenManager.Get().IsScreenOpen(ScreenType.OtherPlayerProfile);

    /// <summary>
    /// The first match wins, so the three unlock states decide before the node's content does: an
    /// area in state Unlocked gets CreditUnlocks even if it holds a camp. For other states the kind
    /// of node decides.
    /// </summary>
    public static MenuType GetMenuType(WorldArea area) => (area.GetState(), area.Node.Item) switch
    {
        (WorldArea.State.Unlocked, _) => MenuType.CreditUnlocks,
        (WorldArea.State.NextUnlockable, _) => MenuType.Locked,
        (WorldArea.State.Unlockable, _) => MenuType.Unlockable,
        (_, WorldMapHQNode) => MenuType.HQ,
        (_, WorldMapCampNode camp) => camp.IsLocked ? MenuType.CampaignLocked : MenuType.Campaign,
        (_, WorldMapPVENode) => MenuType.PVE,
        (_, WorldMapPVPNode) => MenuType.PVP,
        _ => MenuType.None,
    };

    public WorldArea? GetArea() => m_Area;

    public void Initialize(WorldArea area)
    {
        m_Area = area;
        WorldMapHUDManager.Get()?.ShowMarker(area.Data.m_AreaID, false);
        MenuType menu = GetMenuType(area);
        m_Anchor.Anchor(area.Node.PanelPosition);
        // Comes before the texts and PlaceIncome, so that the panel is active by the time its
        // layout is rebuilt and measured.
        OpenMenu(menu);
        switch (menu, area.Node.Item)
        {
            case (MenuType.HQ, WorldMapHQNode home):
                LocUtil.AssignText(m_HQTitleText, PlayerWallet.Get()!.GetPlayerName());
                LocUtil.LocalizeAndAssignText(m_HQRadarText, "Text_WM_CurrentRadarLevel", home.GetRadarLevel(), BraskUtil.GetRadarName());
                break;
            case (MenuType.PVP or MenuType.PVE or MenuType.Campaign, WorldMapBattleNode battle):
                ShowBattle(battle);
                break;
            case (MenuType.CampaignLocked, WorldMapCampNode camp):
                ShowLockedCamp(camp);
                break;
            case (MenuType.Unlockable, _):
                Prices.Write(m_UnlockAreaCost, CurrencyType.Metal, area.Data.m_AreaUnlockCost);
                LocUtil.LocalizeAndAssignText(m_UnlockAreaBenefit, "Text_Map_AreaBenefit", GetNextIncome());
                break;
            case (MenuType.Locked, _):
                LocUtil.LocalizeAndAssignText(
                    m_LockedReqRadarLevel, "Text_WM_RadarLevelNeeded", area.Data.m_AreaRadarLvl, BraskUtil.GetRadarName());
                break;
            case (MenuType.CreditUnlocks, _):
                ShowIncome();
                PlaceIncome(area.Node);
                break;
        }
    }

    public void OpenMenu(MenuType menu)
    {
        // Compares panels, not indexes: if two types share a panel, an index test would switch it
        // off again at the second entry. If the chosen entry is null, no panel stays on.
        foreach (SceneObject? panel in m_Menus)
            panel?.Active = panel == m_Menus[(int)menu];
    }

    public void OnAttack()
    {
        if (m_Area?.Node.Item is not { } item || Modes.IsChanging)
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.START_BATTLE);
        item.Use();
    }

    public void OnSkip()
    {
        // Pay stands last because it deducts at once; the conditions before it must already hold,
        // or the player would pay for a skip that doesn't happen.
        if (!Map.IsNewOpponentUnseen && m_Area is { } area && Pay(area, CurrencyType.Unit, Map.GetNewOpponentCost(), CurrencySource.new_opponent_response))
            Map.SkipBattle(area.Data.m_AreaID, canSpendHardCurrency: false);
    }

    public void OnUnlock()
    {
        if (m_Area is { } area && Pay(area, CurrencyType.Metal, area.Data.m_AreaUnlockCost, CurrencySource.unlock_map_area))
            Map.UnlockArea(area.Data.m_AreaID, canSpendHardCurrency: false);
    }

    public void OnGoThere()
    {
        if (m_Area?.Node.Item is WorldMapCampNode camp)
            Map.SelectCampBefore(camp);
    }

    /// <summary>To the building whose next levels open more areas.</summary>
    public static void OnGoToRadar() => GoToManager.Instance.GoTo("GoTo_Radar", "");

    protected override void PostLoadUpdate()
    {
        if (IsOpen() && !IsCovered && AndroidBackButton.IsBackButtonPressed())
            Map.Deselect();
    }

    protected override void OnClose()
    {
        if (m_Area != null)
            WorldMapHUDManager.Get()?.ShowMarker(m_Area.Data.m_AreaID, true);
    }

    /// <summary>Takes a price, or offers to pay the missing part in Diamonds.</summary>
    private static bool Pay(WorldArea area, CurrencyType type, int cost, CurrencySource source)
    {
        // On false nothing has been deducted, and the caller must not go on with its action.
        if (!CurrencyManager.Instance.CanAffordCost(type, cost))
        {
            ScreenManager.Get().OpenScreen<CantAffordMapNodeUnlockScreen>(ScreenType.CantAffordMapNodeUnlock)?.Initialize(area);
            return false;
        }

        CurrencyManager.Instance.DeductCost(type, cost, source);
        AudioManager.Instance?.PlaySound(PURCHASE_SOUND);
        return true;
    }

    private void ShowLockedCamp(WorldMapCampNode camp)
    {
        LocUtil.AssignText(m_CampaignTitle, camp.GetName());
        ShowHeadquarters(m_CampaignLevel, camp.GetLevel());
        LocUtil.LocalizeAndAssignText(m_CampaignText, "Text_WM_CampaignMustComplete", camp.Previous?.GetTextName() ?? "");
        // The button is hidden when there is no camp to lead to.
        m_CampaignGoThere.Active = Map.FindCampBefore(camp) != null;
    }

    private static void ShowHeadquarters(Text text, int level) => LocUtil.AssignText(text, $"{LocUtil.Localize("Text_UI_HQ")} {level}");

    /// <summary>Credits an hour.</summary>
    private static float GetIncome(int areas) => MapCreditDB.Instance.GetForAreas(areas)!.m_TotalCreditsPerHr;

    /// <summary>What one more area would add.</summary>
    private static string GetNextIncome() => WriteShare(Map.GetBaseCount() + 1);

    /// <summary>What the last of so many areas adds.</summary>
    private static string WriteShare(int areas) => Write(GetIncome(areas) - GetIncome(areas - 1));

    /// <summary>
    /// At most one decimal, and none for whole numbers: 4.5 stays "4.5", 4 becomes "4".
    /// </summary>
    private static string Write(float income) => income.ToString("0.#", NumberFormat.Spaced);

    private void ShowIncome()
    {
        // The share is the difference between two table rows: if three areas earn 12 an hour and
        // two earn 7.5, the third is shown as 4.5. The table therefore needs a row for the count
        // held and for one less.
        int held = Map.GetBaseCount();
        LocUtil.LocalizeAndAssignText(m_CreditShare, "Text_Map_AreaIncome", WriteShare(held));
        LocUtil.LocalizeAndAssignText(m_CreditTitle, "Text_TIP_Map_CreditsPerHour", Write(GetIncome(held)));
        long capacity = MapCreditDB.Instance.GetForAreas(held)!.m_StorageCapacity;
        LocUtil.LocalizeAndAssignText(m_CreditCapTitle, "Text_TIP_Map_CreditCap", Core.Util.FormatNumber(capacity));
    }

    private void PlaceIncome(WorldNode node)
    {
        var label = (RectTransform)m_Menus[(int)MenuType.CreditUnlocks]!.Transform;
        // FindFreeSide reads the label's size, which must already reflect the texts just written.
        LayoutPass.RebuildNow(label);
        Vector2 side = WorldMapHUDManager.Get()?.FindFreeSide(node, label) ?? -Vector2.UnitY;
        m_Anchor.Anchor(node.GetEdge(side));
        // Puts the pivot on the label's edge that faces the area, so that it grows outwards. For
        // the front, side (0, -1) gives pivot (.5, 1) and position (0, -6): the label hangs below
        // the area's edge, and its tip points up.
        label.Pivot = (Vector2.One - side) / 2;
        label.AnchoredPosition = side * LABEL_GAP;
        PinPoint.Turn(label, -side);
    }
}
