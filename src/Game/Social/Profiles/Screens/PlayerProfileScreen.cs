using static Ironvale.Game.PlayerStat;

namespace Ironvale.Game.UI;

/// <summary>The player's own profile with its tabs for items, tiers and settings. It can also be pointed at another player.</summary>
public sealed class PlayerProfileScreen : PlayerProfileBase
{
    /// <summary>A screen that is still loading turns to the tab when it opens.</summary>
    private Button? m_FirstTab;

    /// <summary>What has been hidden, and returns with the page below. That may be another page without a HUD.</summary>
    private bool m_HidesHud, m_HidesBars;

    [Authored] public Button? InfoButton { get; private set; }
    [Authored] public Button? InventoryButton { get; private set; }

    public void GoToInventory()
    {
        if (IsWaitingToOpen())
            m_FirstTab = InventoryButton;
        else
            InventoryButton!.Clicked.Raise();
    }

    protected override void OnOpen()
    {
        m_HidesHud = ScreenManager.Get().IsScreenOpen(ScreenType.NonCombatHUD);
        m_HidesBars = ScreenManager.Get().IsScreenOpen(ScreenType.ResourceBars);
        BraskUtil.Manager?.HideAll();
        (m_FirstTab ?? InfoButton!).Clicked.Raise();
        m_FirstTab = null;
        BeginShowing(isUserProfile: true);
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (m_HidesHud)
            BraskUtil.Manager?.ShowHUD();
        else if (m_HidesBars)
            ScreenManager.Get().OpenScreen(ScreenType.ResourceBars);
    }

    protected override void PostLoadUpdate()
    {
        if (KeepsOwnData)
            PlayerInfo!.UpdateInfo();
    }

    protected override void SetSpecificStats(PlayerStatRequestResponse reply)
    {
        PlayerInfo panel = PlayerInfo!;
        ServerStats stats = reply.stats ?? new();
        panel.AddUserStat(PlayerStats.Wins, stats.wins);
        panel.AddUserStat(PlayerStats.ThreeStarVictories, stats.three_stars_wins);
        panel.AddUserStat(PlayerStats.HighestTrophies, stats.highest_trophies);
        panel.AddUserStat(PlayerStats.Defenses, stats.successful_defenses);
        panel.AddUserStat(PlayerStats.MostUsed, NameId.Of(stats.most_used_coreid ?? ""));
        panel.AddUserStat(PlayerStats.Unlocked, stats.unlocked_units);
        panel.AddUserStat(PlayerStats.Donations, stats.total_donations);
        panel.AddUserStat(PlayerStats.ControlledBases, stats.controlled_bases);
        panel.StatsPanel!.Active = true;
        panel.InitUnits(reply.last_squad_units ?? []);
    }
}
