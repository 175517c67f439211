/*
 * Works in two stages: ReadLocalPlayerInfo draws what the caller knows before the screen opens,
 * and SetSpecificStats adds the statistics from the reply and ends the loading state. The currency
 * flag arrives with the first stage and holds until the screen closes.
 */
using static Ironvale.Game.PlayerStat;

namespace Ironvale.Game.UI;

/// <summary>Another player's profile. The caller fills it with what it knows, then opens it.</summary>
public sealed class OtherPlayerProfileScreen : PlayerProfileBase, IArrangesHud
{
    /// <summary>Hides the resource bars while the screen is open.</summary>
    private bool m_ToogleHardCurrency;

    /// <summary>Instantiates the screen if necessary.</summary>
    public static OtherPlayerProfileScreen? Get() => ScreenManager.Get().InstantiateScreen(ScreenType.OtherPlayerProfile) as OtherPlayerProfileScreen;

    public void ReadLocalPlayerInfo(
        string playerId, string playerName, string allianceName, int playerLevel, int pvpTier, Faction playerFaction, bool toggleCurrency)
    {
        m_ToogleHardCurrency = toggleCurrency;
        PlayerInfo!.SetOtherPlayerInfo(playerId, playerName, pvpTier, playerLevel, playerFaction, allianceName);
    }

    /// <summary>
    /// The row carries no alliance name, so the local player's is used; this suits only members of
    /// their own alliance.
    /// </summary>
    public void ReadLocalPlayerInfo(AllianceMemberListItem row) => ReadLocalPlayerInfo(
        row.Member.userid, row.Member.username, PlayerWallet.Get()!.GetAllianceInfo()?.name ?? "", row.Member.level, row.Member.pvpTier,
        Factions.IntToFaction(row.Faction), toggleCurrency: true);

    public Surroundings Arrange(Surroundings below) => m_ToogleHardCurrency ? below with { Bars = null } : below;

    protected override void OnOpen()
    {
        BeginShowing(isUserProfile: false);
        // ShowPlayer may have hidden this panel, but here its contents are already known.
        PlayerInfo!.ProfilePanel?.Active = true;
    }

    protected override void OnClose()
    {
        base.OnClose();
        // Without this, a later opening that skips ReadLocalPlayerInfo would hide the bars again.
        m_ToogleHardCurrency = false;
    }

    protected override void SetSpecificStats(PlayerStatRequestResponse reply)
    {
        PlayerInfo panel = PlayerInfo!;
        ServerStats stats = reply.stats ?? new();
        // CreateStatObject adds at most one row per call, so positions have to rise from 0 without
        // gaps.
        panel.CreateStatObject(PlayerStats.Wins, $"{stats.wins}", 0);
        panel.CreateStatObject(PlayerStats.Defenses, $"{stats.successful_defenses}", 1);
        panel.CreateStatObject(PlayerStats.HighestTrophies, Core.Util.FormatNumber(stats.highest_trophies), 2);
        panel.StatsPanel!.Active = true;
        panel.LoadingPanel!.Active = false;
        // A name given by the caller stays; only a blank one is replaced, and if the reply has
        // none either, ShowAlliance writes the text for no alliance.
        if (panel.AllianceName!.Value is "" or " ")
            panel.ShowAlliance(reply.user_info?.alliance_name ?? "");
    }
}
