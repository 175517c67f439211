/*
 * Shows one building in the store as available, locked behind a headquarters level, or at its
 * build limit. Initialize fills in what stays the same, then UpdatePurchasable works out the state
 * from the live limits and building counts and repeats this on each tick. The two state flags it
 * stores also decide the sorting and whether the tile can be marked as seen. A click on the
 * purchase button checks the builders and the costs again before construction starts.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A building that can be built, or the reason why it can't.</summary>
public sealed class StoreItem3Building : StoreItem3
{
    private BuildingData? m_BuildingData;
    private bool m_BuildLimitReached;
    private bool m_Purchasable;

    [Authored] public Image? Card { get; private set; }
    [Authored] public Niche? Niche { get; private set; }
    [Authored] public Text? NameText { get; private set; }
    [Authored] public Text? ConstructionDurationText { get; private set; }
    [Authored] public SceneObject? BuiltPanel { get; private set; }
    [Authored] public Text? BuiltText { get; private set; }
    [Authored] public BuildCosts? Costs { get; private set; }
    [Authored] public Text? CantBuildText { get; private set; }
    [Authored] public Image? CantBuildIcon { get; private set; }
    [Authored] public SceneObject? CantBuildPanel { get; private set; }

    /// <summary>The same panel; it leads to the headquarters if a higher level of it is all that is missing.</summary>
    [Authored] public Button? CantBuildButton { get; private set; }

    /// <summary>Stands out only for the first building of its kind; for others it says how many more there may be.</summary>
    [Authored] public SceneObject? BannerNew { get; private set; }
    [Authored] public Text? BannerText { get; private set; }

    public bool IsPurchasable() => m_Purchasable;

    public void Initialize(BuildingData building)
    {
        m_BuildingData = building;
        string folder = building.m_Faction == Faction.Brask ? "sprites/brask_building" : "sprites/skarn_building";
        LoadImage(BraskABM.Instance.LoadAssetAsync<Sprite>(folder, building.m_Name + "_Image01", "Default"));
        LocUtil.AssignText(NameText, LocUtil.LocalizeUpper(building.m_TextName));
        LocUtil.AssignText(ConstructionDurationText, UI.Util.BuildTimeToString(building.m_BuildTime));
        Niche!.Show(building.m_Class == BuildingClass.Defense ? Goods.Defence : Goods.Support);
        Costs!.Initialize(building);
        // This reads m_BuildingData and refreshes Costs, so both must be set up before it.
        UpdatePurchasable();
        RegisterWithTutorial(building);
    }

    /// <summary>Available buildings come first, the easiest on top; then locked ones, then those at their limit.</summary>
    public override int CompareTo(StoreItem3? other)
    {
        // Next to null or another kind of tile, a building counts as the greater one.
        if (other is not StoreItem3Building { m_BuildingData: { } building } item)
            return 1;
        // Tuples compare from left to right, and true is greater than false. Available gives
        // (true, true), locked (true, false) and at the limit (false, false). The level is negated
        // so that a lower requirement is greater: -2 beats -5, which puts the level 2 building
        // above the level 5 one.
        return (!m_BuildLimitReached, m_Purchasable, -m_BuildingData!.m_HQUnlockReq)
            .CompareTo((!item.m_BuildLimitReached, item.m_Purchasable, -building.m_HQUnlockReq));
    }

    public override void OnPurchaseButtonClicked()
    {
        int id = m_BuildingData!.m_ID;
        // Worked out before the branches because the prompt for busy builders needs it as well.
        bool canAfford = CurrencyManager.Instance.CanAffordCosts(PlayerBaseConstructionManager.GetConstructionCosts(id, canSpendHardCurrency: false));
        ScreenManager screens = ScreenManager.Get();
        if (PlayerBaseConstructionManager.IsConstructionOrUpgradesUnderway())
        {
            BuilderBusyScreen.Prompt(m_BuildingData, canAfford);
        }
        else if (!canAfford)
        {
            screens.OpenScreen<CantAffordBuildingPurchaseScreen>(ScreenType.CantAffordBuildingPurchase)?.InitializeBuild(m_BuildingData);
        }
        else if (PlayerBaseConstructionManager.Instance?.ConstructBuilding(id) == true)
        {
            // Reached only if ConstructBuilding returns true; otherwise the store stays open.
            AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.CHOOSE_BUILDING);
            screens.CloseScreen(ScreenType.Store);
        }
    }

    public override void OnInfoButtonClicked()
    {
        // A temporary building made just for the purchase screen; opening the details starts no
        // construction.
        var building = new PlayerBuilding();
        building.InitializeWithType(m_BuildingData!.m_ID, PlayerBuilding.ConstructionState.AwaitingConfirmation);
        BuildingPurchaseScreen.Show(building);
    }

    public void ButtonHeadquarters()
    {
        // The open screens are closed first, since the headquarters lies behind them.
        ScreenManager.Get().UnwindStack();
        NextLevelNeed.GoToHeadquarters();
    }

    public override void MarkItemSeen()
    {
        // The new badge is hidden on a locked or full tile, so viewing one doesn't count as having
        // seen it.
        if (m_Purchasable)
            StoreNews.MarkSeen(m_BuildingData!);
    }

    protected override void OnUpdate() => UpdatePurchasable();

    private void UpdatePurchasable()
    {
        BuildingData building = m_BuildingData!;
        BuildingLimits limits = PlayerBaseConstructionManager.Limits;
        int built = PlayerBaseConstructionManager.GetBuiltCountForType(building.m_ID), limit = limits.Get(building);
        // The lock is tested first, so that the three states exclude each other. With a
        // requirement of 4, headquarters level 3 is locked whatever the counts are. At level 4
        // with a limit of 2, one built leaves it purchasable and two built reach the limit.
        bool isLocked = limits.HqLevel < building.m_HQUnlockReq;
        m_BuildLimitReached = !isLocked && built >= limit;
        m_Purchasable = !isLocked && built < limit;
        BuildingDescription.ShowBuilt(building, BuiltPanel!, BuiltText!);
        PurchaseButton!.Object.Active = m_Purchasable;
        Costs!.Object.Active = m_Purchasable;
        CantBuildPanel!.Active = !m_Purchasable;
        BannerNew!.Active = m_Purchasable && !PlayerPreferences.HasInt(StoreNews.KeyOf(building));
        BannerNew.Get<Image>()!.Sprite = Sprites.Find(built > 0 ? "Plate" : "BadgeNew");
        // With 1 built and a limit of 3 the banner reads "+2". A negative number can't be seen, as
        // the banner is hidden unless built is below the limit.
        LocUtil.AssignText(BannerText, built > 0 ? $"+{limit - built}" : LocUtil.Localize("Text_UI_New"));
        // The headquarters level that would allow one more: the unlock level while locked,
        // otherwise the level found for built + 1. Null means that no level helps, which selects
        // the limit text and the accept icon and disables the button to the headquarters.
        int? next = isLocked ? building.m_HQUnlockReq : limits.FindLevelFor(building, built + 1);
        LocUtil.AssignText(CantBuildText, next is { } level ? BraskUtil.GetNeedsHQText(level) : LocUtil.Localize("Text_STORE_NoBuild_BuildLimit"));
        // The parent is switched, so whatever sits beside the text disappears with it. The build
        // time is of no use when no more can be built or when it is zero.
        ConstructionDurationText!.Transform.Parent!.Object.Active = (m_Purchasable || next != null) && building.m_BuildTime > 0;
        CantBuildButton!.Enabled = next != null;
        CantBuildIcon!.Sprite = Sprites.Find(next == null ? "Icon_Accept" : "Icon_Locked");
        UI.Util.SetGreyscale(ItemImage!, !m_Purchasable);
        Card!.Sprite = Sprites.Find(m_Purchasable ? "Panel" : "PanelOff");
        NameText!.Color = m_Purchasable ? Skin.Inks.Text : Skin.Inks.Muted;
        // Refresh also reports whether the player can pay. As this runs on each tick, the button
        // follows changes in the player's funds.
        bool canAfford = Costs.Refresh();
        Prices.ShowOn(PurchaseButton, canAfford);
    }

    private void RegisterWithTutorial(BuildingData building)
    {
        // The turret is matched by a part of its name, so its variants share one target; the
        // others need the exact name. Buildings that match nothing aren't registered.
        TutorialButton target = building.m_Name switch
        {
            _ when building.m_Name.Contains("BDef_MGTurret", StringComparison.Ordinal) => TutorialButton.BuildMGTurret,
            "SBuild_OilProd" => TutorialButton.OilProd,
            "SBuild_Radar" or "BBuild_Radar" => TutorialButton.BuildRadar,
            _ => TutorialButton.None,
        };
        if (target != TutorialButton.None)
            TutorialManager.Get()?.RegisterTarget(target, PurchaseButton!.Rect, force: true);
    }
}
