/*
 * Draws from the locker with Pennants and follows the prizes from the request to the reveal and
 * into the player's belongings. The first test empties a whole locker, compares the prizes with
 * the drop table and goes on to the refill and the next locker. The others deal with a clock that
 * runs ahead, an unclaimed final prize, and answers that arrive after the mode or the open pages
 * have changed. To time such answers, the tests switch GameClientRPC off and on again around the
 * change.
 */
using Ironvale.Game.UI;
using Ironvale.Server;

namespace Ironvale.Tests;

public sealed class LockerTests : WholeGameTest
{
    private static BuyoutGachaManager Locker => BuyoutGachaManager.Instance!;

    private static long Pennants => CurrencyManager.Instance.GetAmountOf(CurrencyType.PersistentEventCurrency);

    /// <summary>
    /// Cards and currencies as one text, so that two moments can be compared at once. The cards are
    /// sorted because the order of the roster may differ after a reload; the currencies follow in
    /// the order in which the manager gives them.
    /// </summary>
    private static string Belongings =>
        string.Join(' ', PlayerWallet.Get()!.GetUnitRoster().Values.Select(static card => $"{card.GetCoreID()}:{card.GetCount()}")
        .Order().Concat(CurrencyManager.Instance.GetCurrencies().Select(static amount => $"{amount}")));

    [Fact]
    public void Sixty_draws_empty_the_locker_before_its_final_prize_and_a_refill()
    {
        using var line = new LossyLine(Server.Address);
        RestartGame(line.Address);
        EnterBase();
        // Enough for everything below: six rounds at 70 leave 100, and the refill takes 50 of
        // those.
        Give(nameof(CurrencyType.PersistentEventCurrency), 520);
        BuyoutDropTableData table = BuyoutDropTableDB.Instance.GetTable(Locker.GetActiveBuyoutGachaData()!.BuyoutDropTableCoreID)!;
        BuyoutDropData final = table.GetFinalItem(Faction.Brask)!;
        Camera island = TopDownCameraManager.GetCamera()!;
        EventHubScreen.Show();
        Idle();
        Do("Buttons/Locker");
        Idle();
        Assert.Same(World.First<Unit3DRoom>()!.GetCamera(), TopDownCameraManager.GetCamera());
        AssertTextsFit(BuyoutGachaScreen.GetIfOpen()!);

        int owned = 0, gained = 0, counted = 0;
        // Notes the spare cards and starts the mission from nothing, so that its count can later
        // be compared with the cards gained.
        ChangePlayer(player =>
        {
            owned = player.Belongings.Cards.Values.Sum(static card => card.Spare);
            player.Belongings.Missions.Missions["Mission_GainCards"] = new TaskProgress();
        });

        // A second press while the request is being repeated must not buy again.
        line.Losing = (Routes.BUYOUT_OPEN, 1);
        Dictionary<string, long> won = [];
        // Each round takes ten prizes, so six rounds take the 60 that the locker holds besides its
        // final one.
        for (int round = 0; round < 6; round++)
            Draw("Buttons/DrawMany", won);

        Assert.Equal((100, GachaStatus.ReadyToClaim), (Pennants, Locker.GetGachaStatus(out _, out _)));
        Draw("Buttons/Claim", won);
        // Adds up what the table promises this faction, the final prize included: a drop with a
        // stock of 3 and a quantity of 5 counts as 15. Currencies go by their type and other
        // things by their item name, the same keys that Draw uses.
        Assert.Equal(
            table.Get().Where(static drop => drop.FactionFilter == Faction.Brask)
                .AggregateBy(static drop => drop.ItemType == BuyoutItemType.Currency ? $"{drop.CurrencyType}" : drop.ItemName, 0L,
                    static (sum, drop) => sum + drop.Stock * drop.ItemQuantityMin).ToDictionary(),
            won);
        Assert.Equal(1, Locker.GetCurrentRollCount(final.ID));
        ChangePlayer(player =>
        {
            gained = player.Belongings.Cards.Values.Sum(static card => card.Spare) - owned;
            counted = player.Belongings.Missions.Missions["Mission_GainCards"].Count;
        });
        Assert.Equal(gained, counted);

        Do("Buttons/Refill");
        WaitForServer();
        // The call fills drawn and total before the tuple reads them, so the order of the elements
        // matters.
        Assert.Equal((50, GachaStatus.Normal, 0, 60), (Pennants, Locker.GetGachaStatus(out int drawn, out int total), drawn, total));
        ScreenManager.Get().CloseScreen(ScreenType.BuyoutGacha);
        Assert.Same(island, TopDownCameraManager.GetCamera());
        string shown = Belongings;
        EnterBaseAgain();
        // What the game had worked out by itself must match what it is given when it enters the
        // base anew.
        Assert.Equal(shown, Belongings);

        string first = Locker.GetActiveBuyoutGachaData()!.ID;
        ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)!.Initialize("test", StorePage.Packs, CurrencyType.None);
        // Steps of less than a day until another locker is active. The loop also ends while there
        // is none, since null differs from the first ID; the wait below covers that gap.
        while (Locker.GetActiveBuyoutGachaData()?.ID == first)
            PassOnline(TimeSpan.FromHours(23));
        RunUntil(Locker.IsBuyoutGachaDataAvailable);
        Idle(2);
        // The store was opened before the change, so it must have swapped its locker offer without
        // being reopened.
        Assert.Equal(Locker.GetActiveBuyoutGachaData()!.ID, Assert.Single(World.All<StoreItem3Gacha>()).GetStoreData()!.m_ID);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_next_locker_also_comes_if_the_clock_of_the_game_runs_ahead(bool isOpen)
    {
        EnterBase();
        DateTime end = ServerTime.TimestampToDateTime(Locker.GetActiveGachaDataFromServer()!.end);
        // Stops six seconds before the end, leaving time to settle before the clock is moved. The
        // game then believes the locker has ended while the server still has up to two seconds to
        // go.
        Pass(end - ServerTime.UtcNow - TimeSpan.FromSeconds(6));
        Idle();
        WaitForServer();
        Clock.Ahead += TimeSpan.FromSeconds(2);
        RunUntil(() => ServerTime.UtcNow > end + TimeSpan.FromSeconds(1));
        if (isOpen)
            ScreenManager.Get().OpenScreen(ScreenType.BuyoutGacha);

        RunUntil(Locker.IsBuyoutGachaDataAvailable);
    }

    [Fact]
    public void A_draw_can_be_paid_as_soon_as_the_Pennants_are_there()
    {
        EnterBase();
        ScreenManager.Get().OpenScreen(ScreenType.BuyoutGacha);
        Idle();
        Text price = World.Find("Buttons/Draw/Price/Number")!.Get<Text>()!;
        Color tooMuch = price.Color;
        Give(nameof(CurrencyType.PersistentEventCurrency), 7);
        // The screen is already open, so the price has to change its colour without being opened
        // again.
        Idle(1.5);
        Assert.NotEqual(tooMuch, price.Color);

        Do("Buttons/Draw");
        RunUntil(static () => CargoManager.IsCargoSequenceActive);
    }

    [Fact]
    public void The_final_prize_of_an_emptied_locker_is_mailed_if_it_is_never_claimed()
    {
        EnterBase();
        BuyoutGachaData row = Locker.GetActiveBuyoutGachaData()!;
        BuyoutDropTableData table = BuyoutDropTableDB.Instance.GetTable(row.BuyoutDropTableCoreID)!;
        // Marks everything but the final prize as drawn, which spares the test sixty draws.
        ChangePlayer(player => player.Belongings.Lockers[row.InstanceID] = new Locker
        {
            Drawn = table.Get().Where(static drop => drop.RollType != BuyoutRollType.BuyoutFinalItem)
                .ToDictionary(static drop => drop.ID, static drop => drop.Stock),
        });

        foreach (int days in (int[])[28, 1])
        {
            Pass(TimeSpan.FromDays(days));
            EnterBaseAgain();
        }

        // Single fails if the prize was mailed twice, which could happen because the base was
        // entered twice since.
        MailManager.Instance.ConsumeMail(
            MailManager.Instance.GetSortedCachedMessages().Single(static mail => mail.Title == LocUtil.Localize("Text_Mail_Missed")));
        RunPastLevelUpsUntil(() => PlayerWallet.Get()!.GetRosterItemByName(table.GetFinalItem(row.Faction)!.ItemName)?.GetCount() == 5);
    }

    [Fact]
    public void A_draw_that_comes_late_does_not_open_the_locker_in_the_next_mode()
    {
        EnterBase();
        Give(nameof(CurrencyType.PersistentEventCurrency), 7);
        Locker.TryBuyoutGacha(Locker.GetActiveBuyoutGachaData()!.ID, 1);
        GameClientRPC.Instance!.Enabled = false;
        CargoManager left = CargoManager.Instance!;
        GameFlowManager.SetGameMode(GameMode.WorldMap);
        // A different CargoManager shows that the next mode has its own room. Only then may the
        // answer come in, while the change is still going on.
        RunUntil(() => CargoManager.Instance is { } room && room != left);
        GameClientRPC.Instance.Enabled = true;
        RunUntil(static () => !GameFlowManager.IsChangingModes());
        Idle();

        // The draw was paid, but the locker must stay closed.
        Assert.Equal((0, null), (Pennants, BuyoutGachaScreen.GetIfOpen()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_draw_that_comes_while_other_pages_lie_above_the_locker_closes_them_and_leaves_the_resource_bars_in_order(bool isStore)
    {
        EnterBase();
        Give(nameof(CurrencyType.PersistentEventCurrency), 7);
        // Taken before any page opens, as the depth to which the bars must return at the end.
        ScreenDepth depth = ResourceCanvas.Get()!.Depth;
        ScreenManager screens = ScreenManager.Get();
        screens.OpenScreen(ScreenType.BuyoutGacha);
        Idle();
        // Switched off before the draw is asked for, so that the answer can't arrive until the
        // other page lies on top.
        GameClientRPC.Instance!.Enabled = false;
        Locker.TryBuyoutGacha(Locker.GetActiveBuyoutGachaData()!.ID, 1);
        if (isStore)
        {
            StoreScreen.ShowEventStore("test");
            Idle();
            World.All<StoreItem3Standard>().First(static item => item.Object.ActiveInTree).OnInfoButtonClicked();
        }
        else
        {
            screens.OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)!.Initialize(CardDB.GetCardDataByName("Troop_Deckhand")!);
        }

        Idle();
        GameClientRPC.Instance.Enabled = true;
        RunUntil(static () => CargoManager.IsCargoSequenceActive);
        RunPastLevelUpsUntil(static () => !CargoManager.IsCargoSequenceActive && BuyoutGachaScreen.GetIfOpen() != null);
        Idle();
        // Only the locker may be left; the store or the card page would show up in this text.
        Assert.Equal(nameof(ScreenType.BuyoutGacha), screens.GetDebugStackString());
        screens.UnwindStack();
        Idle();

        Assert.Equal(depth, ResourceCanvas.Get()!.Depth);
    }

    [Fact]
    public void A_draw_that_comes_while_the_player_is_asked_something_is_revealed_afterwards_and_leads_back_to_the_locker()
    {
        EnterBase();
        Give(nameof(CurrencyType.PersistentEventCurrency), 7);
        ScreenManager.Get().OpenScreen(ScreenType.BuyoutGacha);
        Idle();
        GameClientRPC.Instance!.Enabled = false;
        Locker.TryBuyoutGacha(Locker.GetActiveBuyoutGachaData()!.ID, 1);
        // Has to open between the request and its answer, or the answer would find nothing in its
        // way.
        NeedCurrencyScreen.Prompt(CurrencyType.PersistentEventCurrency, 100);
        GameClientRPC.Instance.Enabled = true;
        RunUntil(static () => BuyoutGachaScreen.GetIfOpen() == null);
        Idle();
        // The reveal is awaited only after this, because the open question holds it back.
        ScreenManager.Get().CloseScreen(ScreenType.NeedCurrency);
        RunUntil(static () => CargoManager.IsCargoSequenceActive);
        RunPastLevelUpsUntil(static () => BuyoutGachaScreen.GetIfOpen() != null);
        Idle();

        Assert.Same(World.First<Unit3DRoom>()!.GetCamera(), TopDownCameraManager.GetCamera());
    }

    /// <summary>
    /// Presses a button of the locker twice, sees the reveal through and adds the prizes to won.
    /// The waits follow the order of events: the locker closes, the crate's camera takes over, the
    /// locker returns. Without the first wait, the last one would be met at once by the page that
    /// is still open.
    /// </summary>
    private void Draw(string path, Dictionary<string, long> won)
    {
        Button button = World.Find(path)!.Get<Button>()!;
        button.Press();
        button.Press();
        RunUntil(static () => BuyoutGachaScreen.GetIfOpen() == null);
        RunUntil(static () => TopDownCameraManager.GetCamera() == CargoManager.Instance!.CargoDropSequence!.Camera);
        RunPastLevelUpsUntil(static () => BuyoutGachaScreen.GetIfOpen() != null);
        Idle();

        // The answer lists cards, items, crates and currencies separately. A crate counts as one,
        // and an amount in cur_added belongs to the currency whose number is its position: [0, 20]
        // means 20 of the currency in slot 1.
        BuyoutItemInfo drawn = Locker.GetLastBuyoutItemInfo()!;
        (string Name, long Amount)[] prizes =
        [
            .. drawn.cards!.Select(static card => (card.coreid, (long)card.quantity)),
            .. drawn.items!.Select(static item => (item.id, (long)item.quantity)),
            .. drawn.cargo_items!.Select(static crate => (crate.cargoCoreID, 1L)),
            .. drawn.cur_added!.Select(static (amount, slot) => ($"{Currencies.ConvertCurrency((FactionCurrency)slot)}", amount)),
        ];
        // Slots without a gain are left out, as a zero entry would make won differ from the
        // table's sums.
        foreach ((string name, long amount) in prizes.Where(static prize => prize.Amount > 0))
            won[name] = won.GetValueOrDefault(name) + amount;
    }
}
