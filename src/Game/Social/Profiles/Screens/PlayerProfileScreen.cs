/*
 * Fills the profile from a statistics response and decides which tab it opens on. OnOpen raises
 * the click of a tab button, then has the base class request the statistics; the base class passes
 * an accepted response to SetSpecificStats, which lays out the figures and the units.
 * KeepsOwnData, set by the base class, tells the player's own profile from one pointed at somebody
 * through Init.
 */
using static Ironvale.Game.PlayerStat;

namespace Ironvale.Game.UI;

/// <summary>The player's own profile with its tabs for items, tiers and settings. It can also be pointed at another player.</summary>
public sealed class PlayerProfileScreen : PlayerProfileBase, IArrangesHud
{
    /// <summary>A screen that is still loading turns to the tab when it opens.</summary>
    private Button? m_FirstTab;

    [Authored] public Button? InfoButton { get; private set; }
    [Authored] public Button? InventoryButton { get; private set; }

    public void GoToInventory()
    {
        // A click raised before the screen opens would be overridden by OnOpen, which raises the
        // info tab's click unless m_FirstTab is set.
        if (IsWaitingToOpen())
            m_FirstTab = InventoryButton;
        else
            InventoryButton!.Clicked.Raise();
    }

    public Surroundings Arrange(Surroundings below) => Surroundings.Nothing;

    protected override void OnOpen()
    {
        (m_FirstTab ?? InfoButton!).Clicked.Raise();
        m_FirstTab = null;
        BeginShowing(isUserProfile: true);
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
        (PlayerStats Stat, int Value)[] all =
        [
            (PlayerStats.Wins, stats.wins), (PlayerStats.ThreeStarVictories, stats.three_stars_wins),
            (PlayerStats.HighestTrophies, stats.highest_trophies), (PlayerStats.Defenses, stats.successful_defenses),
            (PlayerStats.MostUsed, NameId.Of(stats.most_used_coreid ?? "")), (PlayerStats.Unlocked, stats.unlocked_units),
            (PlayerStats.Donations, stats.total_donations), (PlayerStats.ControlledBases, stats.controlled_bases),
        ];
        // What the player hasn't achieved yet isn't mentioned.
        (PlayerStats Stat, int Value)[] achieved = [.. all.Where(static entry => entry.Value != 0)];
        // Positions are counted after the zeros are dropped, so no gaps appear: with only 12 wins
        // and 40 donations, these take positions 0 and 1, and FitStats gets 2.
        foreach ((int position, (PlayerStats stat, int value)) in achieved.Index())
            panel.AddUserStat(stat, value, position);
        panel.FitStats(achieved.Length);
        panel.StatsPanel!.Active = true;
        if (KeepsOwnData && reply.last_squad_units is null or [])
            panel.InitOwnUnits();
        else
            panel.InitUnits(reply.last_squad_units ?? []);
    }
}
