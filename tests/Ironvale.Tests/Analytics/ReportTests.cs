/*
 * Plays through a real server and compares what the client reported with what the server wrote to
 * its files, read by SinkFiles. The first test looks for expected events and for secrets that must
 * not appear; the second checks the details of single events and sums up currency changes. Both
 * wait with RunUntil, because records and logs arrive some time after the action that caused them.
 */
using System.Text.Json.Nodes;

namespace Ironvale.Tests;

public sealed class ReportTests : WholeGameTest
{
    private const string CARD = "Troop_Deckhand";

    [Fact]
    public void Records_and_log_reach_the_server_without_secrets_and_support_opens_the_help_page()
    {
        var sinks = new SinkFiles(Path.Combine(Files.Folder, "..", "server"));
        // Reading the property is enough to have the log in place before the base is entered.
        _ = ELogs.Instance;
        AdjustManager.Instance.Setup();
        SupportDeskManager.Instance!.Initialize();
        EnterBase();
        Place("BBuild_Radar");
        // Puts a path in the user's home folder into the log. The file name must arrive, the full
        // path must not.
        Log.Error($"Can't open {Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "notes.txt")}");
        BraskAnalyticsManager.Instance!.FactionChangeAnalytics();
        RunUntil(() => sinks.Records.Contains("faction_change"));
        RunUntil(() => sinks.Records.Contains("j6pw2d"));
        RunUntil(() => sinks.Logs.Contains("notes.txt"));

        Assert.All(["session_start", "login", "install", "load_screen", "building_upgrade_start"], name => Assert.Contains(name, sinks.Records));
        Assert.NotEmpty(RegionManager.CachedRegion);
        // The device data is sent with one page and not repeated on the others.
        Assert.Single(sinks.Logs.Split('\n'), static page => page.Contains("deviceName"));
        string[] secrets =
        [
            KEY, AccountsManager.GetBraskPlayerPassword(), Host.Services.FirstParty.UserId, .. ReadSession(),
            Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "notes.txt"),
        ];
        Assert.All(secrets, secret => Assert.DoesNotContain(secret, sinks.Records + sinks.Logs));

        string? shown = null;
        ((LocalSupportDesk)Host.Services.SupportDesk).Viewer = page => shown = page;
        SupportDeskManager.Instance.ShowFAQs();
        Assert.Equal(EndpointManager.HelpPage, shown);
    }

    [Fact]
    public void Spending_is_reported_with_what_it_bought_and_adds_up_to_the_journal()
    {
        var sinks = new SinkFiles(Path.Combine(Files.Folder, "..", "server"));
        EnterBase();
        // Changes the stored player and then enters the base again, so that the client loads the
        // richer account.
        ChangePlayer(static player =>
        {
            player.Played.Buildings.Values.First(static building => building.Type == "BBuild_HQ01").Type = "BBuild_HQ09";
            player.Belongings.Cards[CARD].Spare = 50;
            player.Wallet.Change(FactionCurrency.HardCurrency, 500, "test");
        });
        EnterBaseAgain();
        PlayerWallet wallet = PlayerWallet.Get()!;
        (FactionCurrency Slot, string Word)[] balances =
            [(FactionCurrency.HardCurrency, "diamonds"), (FactionCurrency.Gold, "intel_brask"), (FactionCurrency.Unit, "credits_brask")];
        long[] SumJournal() => [.. balances.Select(balance => sinks.SumJournal(wallet.GetUserID(), balance.Slot))];
        // Taken after the 500 Diamonds were granted, so the grant doesn't count as something that
        // the client should have reported.
        long[] before = SumJournal();

        ServerInterface.Get()!.CreateAlliance(new() { name = "The Galley", language = 1 });
        WaitForServer();
        // The alliance was founded as Brask, so setting faction 0 changes nothing. The single
        // alliance_faction_changed record expected below has to come from the switch to 1.
        foreach (int faction in (int[])[0, 1])
        {
            ServerInterface.AllianceUpdate(new() { language = 1, faction = faction }, "");
            WaitForServer();
        }

        // The alliance's log follows a request at once, and fetches the alliance anew.
        ServerInterface.StartDonationRequest(wallet.GetRosterItemByName(CARD)!.GetID());
        ServerInterface.Get()!.GetAllianceInfo(wallet.GetPlayerAlliance());
        WaitForServer();
        ServerInterface.Get()!.LeaveAlliance(null);
        wallet.GetRosterItemByName(CARD)!.LevelUp(canSpendHardCurrency: false);
        ServerInterface.PurchaseStoreItem(StoreDataDB.Get("Res_Intel1")!);
        AdUnitManager.Instance!.CollectRewards(AdRerollMenu.MainMenuAdID);
        WaitForServer();
        BraskAnalyticsManager.Instance!.SendSessionEndEvent();
        // This event is sent last, and the records are read only after it has arrived.
        RunUntil(() => sinks.Records.Contains("session_end"));

        ILookup<string, JsonNode> records = sinks.GetStream("ironvale_analytics").Select(static line => JsonNode.Parse(line)!)
            .ToLookup(static record => (string)record["event_type"]!);
        // Joins the values of the given keys with spaces. It also fails if the event was recorded
        // more than once or not at all.
        string Read(string name, string keys) => string.Join(' ', keys.Split(' ').Select(key => Assert.Single(records[name])[key]));
        Assert.Equal("The Galley Brask Leader", Read("alliance_created", "alliance_name alliance_faction alliance_user_rank"));
        Assert.Equal("The Galley", Read("alliance_faction_changed", "alliance_name"));
        Assert.Equal($"{CARD}01 The Galley", Read("alliance_donation_request", "card_name alliance_name"));
        Assert.Equal("false", Read("alliance_left", "alliance_was_kicked"));
        Assert.Equal($"{CARD} Troop 2", Read("card_level_up", "card_name card_class card_level"));
        Assert.Equal("Res_Intel1 HardCurrency", Read("purchase_item", "store_item_id currency"));
        long[] booked = [.. SumJournal().Zip(before, static (now, then) => now - then)];
        // Each of the three balances must have moved, otherwise the comparison below would prove
        // nothing for it.
        Assert.DoesNotContain(0, booked);
        // For each balance, the changes that the client reported must add up to what the server
        // booked.
        Assert.Equal(booked, balances.Select(balance => records["currency_updated"].Sum(record => (long)record[balance.Word + "_changed"]!)));
    }

    /// <summary>
    /// Returns the session's ID and its two keys as three separate strings, so that each is
    /// searched for on its own.
    /// </summary>
    private string[] ReadSession() => Server.Ledger
        .Run(static data => data.First<string>("select sid || ' ' || enc_key || ' ' || auth_key from session")!).GetAwaiter().GetResult().Split(' ');
}
