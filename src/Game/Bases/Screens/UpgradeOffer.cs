using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The lower part of upgrade screens: prices and buttons, or the requirements for the next level.</summary>
public sealed class UpgradeOffer : Behaviour
{
    private PlayerBuilding? m_Building;

    /// <summary>What the player had when the prices were last shown.</summary>
    private (long Oil, long Intel, long Diamonds) m_Stock;

    [Authored] public SceneObject? UpgradePanel { get; private set; }
    [Authored] public SceneObject? CantUpgradePanel { get; private set; }
    [Authored] public Text? CantUpgradeText { get; private set; }

    /// <summary>How far the player's level is, as in the profile. Hidden where something else than a level is missing.</summary>
    [Authored] public ProgressBar? XpBar { get; private set; }
    [Authored] public Text? XpText { get; private set; }

    /// <summary>The button to what is missing.</summary>
    [Authored] public SceneObject? Way { get; private set; }
    [Authored] public Text? WayText { get; private set; }

    /// <summary>The button to an upgrade that brings XP, with the building's name and image.</summary>
    [Authored] public SceneObject? XpWay { get; private set; }
    [Authored] public Text? XpWayText { get; private set; }
    [Authored] public Image? XpBuilding { get; private set; }
    [Authored] public BuildCosts? Costs { get; private set; }
    [Authored] public Text? InstantCostText { get; private set; }
    [Authored] public Button? UpgradeButton { get; private set; }
    [Authored] public Text? DurationText { get; private set; }

    private static bool IsBuilderBusy => PlayerBaseConstructionManager.IsConstructionOrUpgradesUnderway();

    private static (long Oil, long Intel, long Diamonds) Stock =>
        (GetAmount(CurrencyType.Oil), GetAmount(CurrencyType.Gold), GetAmount(CurrencyType.HardCurrency));

    public void Initialize(PlayerBuilding building, BuildingData next)
    {
        m_Building = building;
        if (PlayerBaseConstructionManager.CanUpgrade(building))
            ShowPrices(next);
        else if (NextLevelNeed.Describe(next) is { } need)
            ShowNeed(need, next);
    }

    public void ShowMessage(string message, BraskColorManager.BraskColors color)
    {
        UpgradePanel!.Active = false;
        CantUpgradePanel!.Active = true;
        LocUtil.AssignText(CantUpgradeText, message);
        CantUpgradeText!.Color = Prices.GetColor(color, Skin.Inks.Text);
        Way!.Active = XpWay!.Active = XpBar!.Object.Active = false;
    }

    /// <summary>Leads to what the next level needs.</summary>
    public void GoToNeed() => NextLevelNeed.GoTo(m_Building!.GetData().GetNextLevelData()!);

    public void GoToUpgradeForXP() => NextLevelNeed.ShowUpgrade(NextLevelNeed.FindUpgradeForXP(m_Building!.GetData().GetNextLevelData()!));

    /// <summary>Called after the screen has closed.</summary>
    public void Upgrade()
    {
        // Income may have arrived since the prices were shown.
        bool canAfford = Costs!.Refresh();
        if (IsBuilderBusy)
            BuilderBusyScreen.Prompt(m_Building!, canAfford);
        else if (canAfford)
            m_Building!.ConfirmUpgrade();
        else
            ScreenManager.Get().OpenScreen<CantAffordBuildingPurchaseScreen>(ScreenType.CantAffordBuildingPurchase)?.InitializeUpgrade(m_Building!);
    }

    /// <param name="page">The screen to close, unless a confirmation is shown first.</param>
    public void UpgradeAtOnce(Screen page)
    {
        if (IsBuilderBusy)
        {
            page.Close();
            BuilderBusyScreen.ShowForInstantUpgrade(m_Building!);
        }
        else
        {
            Confirm(m_Building!, page.Close);
        }
    }

    /// <summary>Asks for confirmation before Diamonds are spent on an instant upgrade, if the player has enough for the cheaper way.</summary>
    public static void Confirm(PlayerBuilding building, Action<bool> close)
    {
        if (building.GetData().GetNextLevelData() is not { } next)
            return;
        int cost = building.GetTotalInstantUpgradeCost(), fromStock = GetPriceFromStock(next);
        if (!CanPay(Math.Min(cost, fromStock)))
        {
            BuyOutright();
            return;
        }

        HardCurrencyConfirmScreen? question = ScreenManager.Get().OpenScreen<HardCurrencyConfirmScreen>(ScreenType.HardCurrencyConfirm);
        question?.InitializeUpgradeBuilding(
            building.GetData().GetTextName(), cost, BuyOutright, () => PlayerBaseConstructionManager.CanUpgrade(building));
        if (fromStock < cost)
            question?.OfferAlternative(
                LocUtil.Localize("Text_HardCurrencyConfirm_Included", Shortfall.WritePrice(next), Shortfall.WriteRest(next)), fromStock, FinishFromStock);

        void FinishFromStock()
        {
            // A raid may have taken some of the stock since the price was shown.
            if (GetPriceFromStock(next) > fromStock)
                Confirm(building, close);
            else
                Finish(building.UpgradeFromStockAndFinish);
        }

        void BuyOutright()
        {
            if (CanPay(cost))
            {
                building.SetInstantBuild();
                Finish(building.ConfirmUpgrade);
            }
            else
            {
                close(false);
                NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, cost);
            }
        }

        void Finish(Action upgrade)
        {
            AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_UNIT_LEVELUP);
            upgrade();
            close(false);
        }
    }

    /// <summary>Income can arrive while the page is open. Once the upgrade has begun, its price is already paid.</summary>
    protected override void EachFrame()
    {
        if (UpgradePanel!.Active && m_Stock != Stock && PlayerBaseConstructionManager.CanUpgrade(m_Building))
            RefreshPrices();
    }

    private static long GetAmount(CurrencyType type) => CurrencyManager.Instance.GetFreeAmountOf(type);

    /// <summary>In Diamonds, for what is missing and for the build time.</summary>
    private static int GetPriceFromStock(BuildingData next) => Shortfall.Of(next).Price + next.m_CostInstantPremium;

    private static bool CanPay(int price) => CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, price);

    private void ShowNeed(string text, BuildingData next)
    {
        ShowMessage(text, BraskColorManager.BraskColors.CantUpgradeHQ);
        Way!.Active = !NextLevelNeed.IsPlayerLevel(next) || NextLevelNeed.IsInStore(next);
        LocUtil.LocalizeAndAssignText(WayText, NextLevelNeed.IsInStore(next) ? "Text_NeedCurrency_ToStore" : "Text_UI_GoThere");
        if (NextLevelNeed.FindUpgradeForXP(next) is { } upgrade)
        {
            XpWay!.Active = true;
            LocUtil.AssignText(XpWayText, $"{LocUtil.Localize("Text_UI_Upgrade")} {upgrade.GetData().GetTextName()}");
            XpBuilding!.Sprite = SpriteLoader.GetImage(upgrade.GetData().m_CoreID);
        }

        PlayerWallet wallet = PlayerWallet.Get()!;
        if (!NextLevelNeed.IsPlayerLevel(next) || PlayerProgressionDB.Get(wallet.GetPlayerLevel()) is not { m_XPToNext: > 0 } level)
            return;
        int xp = level.GetGained(wallet.GetLevelXP()), needed = (int)level.m_XPToNext;
        XpBar!.Object.Active = true;
        XpBar.Value = (float)xp / needed;
        LocUtil.AssignText(XpText, UI.Util.ShareToString(xp, needed));
    }

    private void ShowPrices(BuildingData next)
    {
        UpgradePanel!.Active = true;
        CantUpgradePanel!.Active = false;
        Costs!.Initialize(next);
        LocUtil.AssignText(DurationText, UI.Util.BuildTimeToString(next.m_BuildTime));
        RefreshPrices();
    }

    private void RefreshPrices()
    {
        m_Stock = Stock;
        Prices.ShowOn(UpgradeButton!, Costs!.Refresh());
        // The cheaper of the two ways that the confirmation offers.
        int cost = m_Building!.GetTotalInstantUpgradeCost();
        Prices.WriteOnButton(InstantCostText, m_Building.GetData().GetNextLevelData() is { } next ? Math.Min(cost, GetPriceFromStock(next)) : cost);
    }
}
