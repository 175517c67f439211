/*
 * Feeds activity log items to BaseHUDManager.ProcessLogs and checks which defences end up in a
 * PlayerAttackedData report. The result depends on the account and faction of the wallet and on
 * the last battle number remembered for them, so the order of logins, faction changes and calls is
 * part of each test. The last two tests follow the stolen resources into CurrencyManager.
 */
namespace Ironvale.Game.Tests;

public sealed class AttackReportTests : GameTest
{
    /// <summary>
    /// The attacker's faction decides whose battle it is: a defence against faction 0 belongs to a
    /// Skarn player, one against faction 1 to a Brask player.
    /// </summary>
    private const string BRASK_ATTACKED = "{\"attackerFaction\":0,\"node\":\"N1\",\"destroyed_buildings\":[5]}";
    private const string SKARN_ATTACKED =
        "{\"attackerFaction\":1,\"level\":12,\"rewards\":{\"Oil\":40},\"alliance\":{\"name\":\"Lost Luggage\"},\"destroyed_buildings\":[7,8]}";

    private readonly BaseHUDManager m_Hud = World.Create("Hud").Add<BaseHUDManager>();
    private readonly PlayerWallet m_Wallet = World.Create("Wallet").Add<PlayerWallet>();

    public AttackReportTests() => LogIn("me");

    /// <summary>
    /// A device's first visit only records where the log ends, for each faction. A report that was not opened before the player left comes
    /// again.
    /// </summary>
    [Fact]
    public void New_defences_are_listed_and_remembered()
    {
        // Only 3 and 4 are news for a Brask player. Item 5 is the player's own attack, 6 is a
        // defence of the other faction, x has no number and 7 has no readable details.
        Messages.ActivityLogItem[] items =
        [
            Item("3", "pvp defence win", SKARN_ATTACKED, "12"), Item("4", "pvp defence loss", SKARN_ATTACKED, "-20"),
            Item("5", "pvp attack win", BRASK_ATTACKED, "30"),
            Item("6", "pvp defence win", BRASK_ATTACKED, "99"), Item("x", "pvp defence win", SKARN_ATTACKED, "99"),
            Item("7", "pvp defence win", "no json", "99"),
        ];
        var report = new PlayerAttackedData();
        Assert.False(m_Hud.ProcessLogs([Item("2", "pvp defence win", SKARN_ATTACKED, "1")], report));
        Assert.Empty(report.attackStats);

        Assert.True(m_Hud.ProcessLogs(items, report));
        Assert.Equal([12, -20], report.attackStats.Select(attack => attack.trophies));
        Assert.Equal((LocUtil.Localize("Text_PlayerName_Default"), "Lost Luggage"), (report.attackStats[0].name, report.attackStats[0].alliance));
        // Both listed attacks took 40 Oil, the lost one as well as the one that was fended off.
        Assert.Equal(80, report.stolenOil);
        // The same manager doesn't list a battle twice, even though the report was not marked as
        // seen.
        Assert.Empty(Read(m_Hud).attackStats);

        PlayerAttackedData again = Read(World.Create("Next visit").Add<BaseHUDManager>());
        Assert.Equal(2, again.attackStats.Count);
        again.MarkSeen();
        // The player's own attack 5 moves the mark although it is not listed; 6 and 7 don't.
        Assert.Equal(5, PlayerPreferences.GetLastAttackReportByFaction());
        Assert.Empty(Read(World.Create("Last visit").Add<BaseHUDManager>()).attackStats);

        PlayerAttackedData Read(BaseHUDManager hud)
        {
            var next = new PlayerAttackedData();
            hud.ProcessLogs(items, next);
            return next;
        }
    }

    /// <summary>
    /// The log holds only the battles of the faction that is played. After a loss of the server's data, its numbers are lower than the last
    /// one seen.
    /// </summary>
    [Theory]
    [InlineData(Faction.Skarn, "9")]
    [InlineData(Faction.Brask, "3")]
    public void Old_battles_are_not_news(Faction next, string old)
    {
        // The first visit as Brask sets the mark to 8.
        Assert.False(m_Hud.ProcessLogs([Item("8", "pvp defence win", SKARN_ATTACKED, "1")], new PlayerAttackedData()));
        m_Wallet.SetPlayerFaction(next);
        string attack = next == Faction.Skarn ? BRASK_ATTACKED : SKARN_ATTACKED;
        var report = new PlayerAttackedData();
        Messages.ActivityLogItem known = Item(old, "pvp defence win", attack, "1");

        // For Skarn, 9 is the end of a first log and therefore no news, whatever Brask has seen.
        // For Brask, 3 lies below the mark of 8.
        Assert.False(m_Hud.ProcessLogs([known], report));
        Assert.Empty(report.attackStats);
        Assert.True(m_Hud.ProcessLogs([known, Item("10", "pvp defence win", attack, "2")], report));
        Assert.Equal(2, Assert.Single(report.attackStats).trophies);
    }

    /// <summary>The server numbers the battles of all players in one sequence.</summary>
    [Fact]
    public void Battles_that_another_account_on_this_device_has_seen_hide_none_of_the_players_own()
    {
        Assert.False(m_Hud.ProcessLogs([Item("2", "pvp defence win", SKARN_ATTACKED, "1")], new PlayerAttackedData()));
        LogIn("my sister");
        Assert.False(m_Hud.ProcessLogs([Item("8", "pvp defence win", SKARN_ATTACKED, "1")], new PlayerAttackedData()));
        LogIn("me");
        var report = new PlayerAttackedData();

        // With one mark for the whole device, the sister's 8 would hide this 3. The player's own
        // mark is still 2.
        Assert.True(m_Hud.ProcessLogs([Item("3", "pvp defence win", SKARN_ATTACKED, "1")], report));
        Assert.Single(report.attackStats);
    }

    /// <summary>Stolen amounts are deducted once; balances that the server sent meanwhile already exclude them.</summary>
    [Theory]
    [InlineData(false, 15)]
    [InlineData(true, 20)]
    public void Losses_are_taken_once(bool isOverwritten, int oil)
    {
        // Losses are negative amounts: the login gives 20 Oil, and 20 - 5 = 15.
        var report = new PlayerAttackedData { oilLoss = -5 };
        // Balances set after this call count as newer than the loss, so Settle then leaves the 20
        // alone.
        report.Wait();
        if (isOverwritten)
            CurrencyManager.Instance.SetCurrencies(CurrencyManager.Instance.GetCurrencies(), CurrencySource.none);

        report.Settle();
        // The second call must change nothing, otherwise 10 would be left instead of 15.
        report.Settle();

        Assert.Equal(oil, CurrencyManager.Instance.GetAmountOf(CurrencyType.Oil));
    }

    /// <summary>The response does not include it yet.</summary>
    [Fact]
    public void Resources_collected_during_the_request_do_not_count_as_stolen()
    {
        // The bookings have to be read before the 100 are added. HandleResponse can then tell what
        // the response doesn't know yet and put it on top: 15 from the server + 100 = 115.
        long[] reported = CurrencyManager.Instance.GetBookings();
        CurrencyManager.Instance.AddCurrency(CurrencyType.Oil, 100, CurrencySource.collect_resources);

        CurrencyManager.Instance.HandleResponse(
            reported, () => m_Hud.ProcessAttacks(new AttackResultsResponse { cur = [0, 10, 15, 30, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0] }));

        Assert.Equal(115, CurrencyManager.Instance.GetAmountOf(CurrencyType.Oil));
    }

    /// <summary>
    /// Starts a session as Brask, faction 0. Oil is the third currency, which is where the 20 in
    /// the other tests comes from.
    /// </summary>
    private void LogIn(string id) => m_Wallet.InitWithJson(
        $$"""{"userid":"{{id}}","currentFaction":0,"trophies":[0,0],"pvp_tier":[1,1],"currency":[0,10,20,30,0,0,0,0,0,0,0,0,0,0,0,0]}""");

    private static Messages.ActivityLogItem Item(string id, string type, string info, string trophies) =>
        new() { id = id, logType = type, data1 = info, data2 = "them", data3 = "user them", data4 = trophies };
}
