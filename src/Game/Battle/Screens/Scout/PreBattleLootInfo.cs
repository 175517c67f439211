namespace Ironvale.Game.UI;

/// <summary>Shows the loot and the trophies at stake in a battle.</summary>
public sealed class PreBattleLootInfo : Behaviour
{
    private const string TROPHY_FORMAT = "+{0}/{1}";

    private Color m_DefaultTrophyTextColor;

    [Authored] private PreBattleLootContainer[] m_LootContainers = [];
    [Authored] private SceneObject m_TrophyContainer = null!;
    [Authored] private Text m_TrophyText = null!;

    /// <summary>Explains why the amounts are highlighted when no charge of battle cargo is left.</summary>
    [Authored] private SceneObject? m_NoChargeHint;
    [Authored] private SceneObject? m_NoLootHint;

    /// <summary>Warns that a crate won here would be lost.</summary>
    [Authored] private SceneObject? m_CratesFullHint;

    /// <summary>Says that a camp's one-time crate waits for a free place.</summary>
    [Authored] private SceneObject? m_CrateWaitsHint;

    /// <summary>The crate and the diamonds that a camp gives once, for its first three stars.</summary>
    [Authored] private SceneObject? m_FirstWinPrize;
    [Authored] private Text? m_FirstWinDiamonds;

    public static bool HasCharge => BattleCargoManager.Instance!.GetRemainingCharges() > 0;

    /// <summary>The colour of an amount that a victory would not pay.</summary>
    public static Color UnpaidColor => Prices.GetColor(BraskColorManager.BraskColors.CantUpgradeHQ, Color.White);

    /// <summary>Whether a victory would pay this currency: the hold and the store must have room.</summary>
    public static bool IsPaid(CurrencyType type) => HasCharge && !BraskUtil.OverMaxStorageCapacity(type);

    public void Initialize()
    {
        foreach (PreBattleLootContainer container in m_LootContainers)
            container.Initialize(BattleInitData.Get().GetCurrencies());
        InitializeTrophies();
        m_NoChargeHint?.Active = !HasCharge;
        m_NoLootHint?.Active = !Array.Exists(m_LootContainers, static container => container.Object.Active);
        ShowCrates();
    }

    public void InitializeTrophies()
    {
        BattleInitData battle = BattleInitData.Get();
        (int win, int loss) = battle.IsPvp() ? (battle.GetTrophiesOnWin(), battle.GetTrophiesOnLoss())
            : battle.GetPveData() is { } map ? (map.m_VictoryVPAward, map.m_DefeatVPLoss)
            : (0, 0);
        loss = PlayerWallet.Get()!.GetTrophiesAtStake(loss);
        m_TrophyText.Value = string.Format(System.Globalization.CultureInfo.InvariantCulture, TROPHY_FORMAT, win, -loss);
        m_TrophyText.Color = HasCharge ? m_DefaultTrophyTextColor : UnpaidColor;
        m_TrophyContainer.Active = win > 0;
    }

    /// <summary>A camp brings its crate with the first three stars, whatever charges are left.</summary>
    private void ShowCrates()
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        PveMapData? camp = BattleInitData.Get().GetCamp();
        bool isFull = !wallet.AnyCrateEmpty(), hasPrize = camp != null && wallet.KeyCount(camp.m_CompleteID) < (int)BattleStats.StarObjective.Last;
        m_FirstWinPrize?.Active = hasPrize;
        m_FirstWinDiamonds?.Value = $"+{camp?.m_GemContentValue}";
        m_CratesFullHint?.Active = isFull && camp == null && HasCharge;
        m_CrateWaitsHint?.Active = isFull && hasPrize;
    }

    protected override void WhenCreated() => m_DefaultTrophyTextColor = m_TrophyText.Color;
}
