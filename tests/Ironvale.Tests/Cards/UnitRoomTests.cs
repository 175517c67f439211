/*
 * Drives the card screens of the whole game against its server: the grid, the room of a single
 * card, the info popup and the dialogs that offer diamonds. Purchases show on the client at once
 * and are confirmed or taken back by the server later, so tests check once right after a click and
 * again after WaitForServer. EnterBaseAgain reloads the player and thereby proves what was really
 * stored. ChangePlayer alters the account on the server without the client knowing. Reserve holds
 * back currency on the client, which makes a player poor by an exact amount.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

public sealed class UnitRoomTests : WholeGameTest
{
    private const string DECKHAND = "Troop_Deckhand";

    private static ScreenManager Screens => ScreenManager.Get();

    private static UnitCollection Room => Screens.GetScreen<UnitCollection>(ScreenType.UnitCollectionRoom)!;

    [Theory]
    [InlineData(Faction.Brask)]
    [InlineData(Faction.Skarn)]
    public void Every_card_opens_with_its_model_and_readable_texts_in_every_language(Faction faction)
    {
        EnterBase();
        ServerInterface.SetProgress(faction, 1, 0);
        // The progress was set on the server, so the base is entered again to load it.
        EnterBaseAgain();
        Assert.Equal(8, LocUtil.GetLanguageCodes().Count);
        // A set, because the same text can fail on many cards but needs to be reported once.
        SortedSet<string> faults = [];
        Screen grid = OpenGrid();
        // Checked before all units are given, while the grid can still hold locked cards.
        FindFaults(grid, faults);
        grid.Close();
        ServerInterface.GiveAllUnits();
        WaitForServer();
        FindFaults(OpenGrid(), faults);
        grid.Close();

        // Nothing may be left locked, or the list below would miss cards.
        Assert.Empty(UnitCollectionSelector.FilterLocked(CardFilter.All));
        List<IRosterItem> cards = UnitCollectionSelector.FilterPanels(CardFilter.All);
        cards.ForEach(card => Check(card, faults));

        // The highest level and rank have the longest numbers and all abilities.
        ServerInterface.GiveCards([.. cards.Select(static card => card.GetSquadData().GetMaxLevelData())]);
        // Each pass raises a card by one rank at most, and the server has to confirm it before the
        // next can be bought.
        for (int rank = 0; rank < RankupData.MAX_RANK; rank++)
        {
            RankupManager.Instance!.TryAllRankup();
            WaitForServer();
        }

        Room.Close();
        cards = UnitCollectionSelector.FilterPanels(CardFilter.All);
        // Puts the cards into the states that show further texts: injured, out of charges, new. A
        // cast that doesn't fit gives null and is skipped.
        foreach (IRosterItem card in cards)
        {
            (card as RosterUnit)?.Injure();
            (card as RosterSpell)?.SetCharges(0);
            card.SetNew();
        }

        FindFaults(OpenGrid(), faults);
        grid.Close();
        cards.ForEach(card => Check(card, faults));
        var popup = Screens.OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)!;
        RunUntil(() => !popup.IsWaitingToOpen());
        // The popup is filled anew for each language, since texts already set don't change by
        // themselves.
        cards.ForEach(card => FindFaults(popup, faults, () => popup.Initialize(card)));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        // A counter-check: if IsClipped never reported anything, the empty list of faults above
        // would prove nothing.
        Text title = popup.Panel!.UnitBasicInfoPanel!.NameText!;
        title.Value = new string('W', 200);
        Assert.True(title.IsClipped(), "The check itself must notice a truncated text");
        Assert.DoesNotContain(Lines, static line => line.Kind is LogKind.Error or LogKind.Exception);
    }

    [Fact]
    public void Quick_level_ups_stop_when_the_credits_run_out_and_diamonds_pay_only_by_consent()
    {
        EnterBase();
        ServerInterface.GiveCard(DECKHAND, 500, 1);
        WaitForServer();
        IRosterItem card = Show(Card(DECKHAND));
        long credits = Amount(CurrencyType.Unit), diamonds = Amount(CurrencyType.HardCurrency), price = card.GetLevelUpCost();
        // Leaves exactly one price free. With 1000 credits and a price of 100, 900 are held back
        // and the first level-up uses up the rest.
        Action release = CurrencyManager.Instance.Reserve(CurrencyType.Unit, credits - price);
        Room.OnUpgradeClicked();
        Assert.Equal(2, card.GetLevel());
        Assert.Equal(0, CurrencyManager.Instance.GetFreeAmountOf(CurrencyType.Unit));
        // The hold has to go before the next check, which compares the free amount with the whole
        // remainder.
        release();
        WaitForServer();
        Assert.Equal(credits - price, CurrencyManager.Instance.GetFreeAmountOf(CurrencyType.Unit));

        // Puts the card back to level 1 with copies to spare, so that the second half starts like
        // the first.
        ServerInterface.GiveCard(DECKHAND, 500, 1);
        WaitForServer();
        Room.Close();
        card = Show(Card(DECKHAND));
        // After the first purchase the player owns credits - price, so this holds back everything.
        CurrencyManager.Instance.Reserve(CurrencyType.Unit, credits - price);
        Room.OnUpgradeClicked();
        RunUntil(static () => Screens.IsScreenOpen(ScreenType.CantAffordUnitUpgrade));
        // Until the player agrees in the dialog, neither the level nor the diamonds may change.
        Assert.Equal((1, diamonds), (card.GetLevel(), Amount(CurrencyType.HardCurrency)));
        Screens.GetScreen<CantAffordUnitUpgradeScreen>(ScreenType.CantAffordUnitUpgrade)!.ButtonInstant();
        Assert.True(Room.IsOpen());

        // Level 2 must come from the server now and not from what the client remembers.
        EnterBaseAgain();
        Assert.Equal(2, Card(DECKHAND).GetLevel());
    }

    [Fact]
    public void A_level_up_is_taken_back_if_another_device_has_spent_the_Credits()
    {
        EnterBase();
        Give(DECKHAND, 500);
        IRosterItem card = Card(DECKHAND);
        int copies = card.GetCount();
        // Empties the wallet on the server only, so the client still believes that it can pay.
        ChangePlayer(static player => player.Wallet.Change(FactionCurrency.Unit, -player.Wallet[FactionCurrency.Unit], "test"));
        card.LevelUp(canSpendHardCurrency: false);
        // The client raises the level without waiting for an answer.
        Assert.Equal(2, card.GetLevel());
        WaitForServer();

        // The refusal must give back the copies as well as the level.
        Assert.Equal((1, copies), (card.GetLevel(), card.GetCount()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_card_is_levelled_up_where_its_popup_opens(bool isPaidInDiamonds)
    {
        EnterBase();
        Give(DECKHAND, 500);
        IRosterItem card = Card(DECKHAND);
        var popup = Screens.OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)!;
        RunUntil(() => !popup.IsWaitingToOpen());
        popup.Initialize(card);
        Idle();
        int level = card.GetLevel();
        int price = card.GetLevelUpCost();
        long credits = Amount(CurrencyType.Unit);

        // With all credits held back, the click below leads to the dialog for diamonds instead of
        // a direct purchase.
        if (isPaidInDiamonds)
            CurrencyManager.Instance.Reserve(CurrencyType.Unit, credits);

        Do("UnitInfoScreen/Popup/Panel/LevelUp");
        if (isPaidInDiamonds)
            Do("CantAffordUnitUpgrade/Popup/Panel/Buttons/Buy");

        Assert.Equal((level + 1, credits - price), (card.GetLevel(), Amount(CurrencyType.Unit)));
        // The level-up must happen in the popup, without opening the room behind it.
        Assert.False(Room.IsOpen());
        NonCombatHud hud = NonCombatHud.Get()!;
        // The gained XP waits while the popup is open and is counted down to zero after it closes.
        Assert.True(hud.UnitXPGain > 0);
        popup.Close();
        RunUntil(() => hud.UnitXPGain == 0);
    }

    [Fact]
    public void The_store_returns_to_the_card_that_lacked_Credits()
    {
        EnterBase();
        Give(DECKHAND, 500);
        Show(Card(DECKHAND));
        // Remembered to tell later whether the room comes back with the same card.
        string name = Room.UnitInfoPanel!.UnitBasicInfoPanel!.NameText!.Value;
        Action release = CurrencyManager.Instance.Reserve(CurrencyType.Unit, Amount(CurrencyType.Unit));
        Room.OnUpgradeClicked();
        Idle();
        Do("CantAffordUnitUpgrade/Popup/Panel/Buttons/Store");
        Idle();

        // The room notices that the card has become affordable.
        release();
        Idle();
        // The room's reaction to the released credits must not close the store or change the
        // layout of the resource bar.
        Assert.Equal((true, ResourceCanvas.Layout.Store), (Screens.IsScreenOpen(ScreenType.Store), ResourceCanvas.Get()!.CurrentLayout));

        Screens.CloseScreen(ScreenType.Store);
        Idle();
        // Closing the store leads back to the room and the same card, not to the base with its
        // HUD.
        Assert.Equal((true, false, name), (Room.IsOpen(), NonCombatHud.Get()!.IsOpen(), Room.UnitInfoPanel.UnitBasicInfoPanel.NameText.Value));
    }

    [Fact]
    public void A_spell_shows_what_its_next_level_adds()
    {
        EnterBase();
        Give("Sp_B_Soup", 500);
        Show(Card("Sp_B_Soup"));
        StatPanel radius = Room.UnitInfoPanel!.UnitProfilePanel!.Health!;
        // Read before the upgrade, because afterwards the panel announces the gain of the level
        // after that.
        float value = Read(radius.StatValue!), gain = Read(radius.StatDelta!);
        Assert.True(gain > 0);
        Room.OnUpgradeClicked();

        // It counts up.
        RunUntil(() => MathF.Abs(value + gain - Read(radius.StatValue!)) < .001f);

        // Expects a decimal point, whatever the culture of the machine.
        static float Read(Text number) => float.Parse(number.Value, CultureInfo.InvariantCulture);
    }

    [Fact]
    public void A_double_click_buys_one_rank_and_it_survives_a_restart()
    {
        EnterBase();
        ServerInterface.GiveAllItems();
        WaitForServer();
        IRosterItem card = Show(Card(DECKHAND));
        CostData cost = DBManager.Tables.Costs.GetCollection(RankupManager.GetNextRank(card)!.CostCoreID)![0];
        long before = Held(cost);

        // A crate that the player has not seen yet.
        ChangePlayer(player => player.Belongings.Items[cost.KeyValue]++);
        // Opens the tab of the next rank, where the panel's button buys it.
        Room.ToggleButtonList!.OnClick((int)UnitCollection.UNIT_INFO_TAB.RANKUP);
        Room.UnitRankupPanel!.OnUpgradeButtonClick();
        // The second click comes before the server has answered the first and must not buy another
        // rank.
        Room.UnitRankupPanel.OnUpgradeButtonClick();
        WaitForServer();
        // The client doesn't know of the extra crate yet, so it shows only the price taken off. If
        // it held 10 and the price is 3, it shows 7 here and 8 after the restart below.
        Assert.Equal((1, before - cost.Quantity), (card.GetRank(), Held(cost)));
        // Indexes start at 0, so with rank 1 bought, index 1 is the rank to buy next.
        Assert.Equal(1, Room.UnitRankupPanel.ToggleButtonList!.GetSelectedIndex());

        // The rank that the player reads stays when something else about the card changes.
        Room.UnitRankupPanel.ToggleButtonList.OnClick(2);
        ((RosterUnit)card).Injure();
        Idle(.5);
        Assert.Equal(2, Room.UnitRankupPanel.ToggleButtonList.GetSelectedIndex());

        Room.Leave();
        Idle();
        Screens.OpenScreen(ScreenType.UnitCollectionRoom);
        Idle();
        Room.OnClickedTab((int)UnitCollection.UNIT_INFO_TAB.RANKUP);
        // Opening the room again drops the player's choice and returns to the next rank.
        Assert.Equal(1, Room.UnitRankupPanel.ToggleButtonList.GetSelectedIndex());

        EnterBaseAgain();
        // Now the crate added on the server counts as well, hence the + 1.
        Assert.Equal((1, before + 1 - cost.Quantity), (Card(DECKHAND).GetRank(), Held(cost)));

        static long Held(CostData cost) => PlayerWallet.Get()!.GetItems().Quanitity(ItemDB.Get(cost.KeyValue)!);
    }

    [Fact]
    public void Resupplying_asks_before_it_spends_diamonds()
    {
        EnterBase();
        ServerInterface.GiveAllUnits();
        WaitForServer();
        var unit = (RosterUnit)Show(Card(DECKHAND));
        unit.Injure();
        RunUntil(static () => Room.UnitInfoPanel!.ReSupButton!.Active);
        Room.UnitInfoPanel!.ButtonBeginSupply();
        // The client heals the unit at once, before the server has confirmed.
        Assert.False(unit.IsInjured() || Room.UnitInfoPanel.ReSupButton!.Active);
        WaitForServer();

        var spell = (RosterSpell)Show(Card("Sp_B_Soup"));
        spell.SetCharges(0);
        // Leaves metal for one resupply, so only the first charge can be paid and the next needs
        // diamonds.
        CurrencyManager.Instance.Reserve(CurrencyType.Metal, Amount(CurrencyType.Metal) - spell.GetResupplyCost());
        Room.UnitInfoPanel.ButtonBeginSupply();
        Room.UnitInfoPanel.ButtonBeginSupply();
        // The second click may only ask. The charge must not appear before the player consents.
        Assert.Equal(1, spell.GetCurrentCharges());
        RunUntil(static () => Screens.IsScreenOpen(ScreenType.CantAffordResupply));
        Screens.GetScreen<CantAffordResupplyScreen>(ScreenType.CantAffordResupply)!.ButtonInstant();
        Assert.Equal(2, spell.GetCurrentCharges());
    }

    [Fact]
    public void Supplies_paid_during_a_level_up_are_kept()
    {
        const string SOUP = "Sp_B_Soup";
        EnterBase();
        Give(DECKHAND, 500);
        Give(SOUP, 500);
        ChangePlayer(player =>
        {
            // Both cards are worn out on the server, and entering the base again makes the client
            // load that state.
            player.Belongings.Cards[DECKHAND].Injured = Server.Clock.Now;
            player.Belongings.Cards[SOUP].Charges = 0;
        });
        EnterBaseAgain();
        var unit = (RosterUnit)Show(Card(DECKHAND));
        Assert.True(unit.IsInjured());
        // There is no wait after the level-up, so its answer is still due when the supplies are
        // paid. That answer must not bring back the old injury.
        unit.LevelUp(canSpendHardCurrency: false);
        Room.UnitInfoPanel!.ButtonBeginSupply();
        WaitForServer();
        Assert.False(unit.IsInjured());

        var spell = (RosterSpell)Show(Card(SOUP));
        // The same order for a spell, where the charges are at stake.
        spell.LevelUp(canSpendHardCurrency: false);
        Room.UnitInfoPanel.ButtonBeginSupply();
        WaitForServer();
        Assert.Equal(2, spell.GetCurrentCharges());
    }

    [Fact]
    public void The_arrows_follow_the_grid_and_leaving_restores_the_base()
    {
        EnterBase();
        ServerInterface.GiveAllUnits();
        WaitForServer();
        // Kept to compare with the state after leaving, since the screens change the depth, the
        // layout and the light.
        ScreenDepth depth = ResourceCanvas.Get()!.Depth;
        Sun? sun = Sun.Current;
        var grid = (UnitCollectionSelector)OpenGrid();
        // The button moves on by one sort order per press, so it is pressed until the wanted one
        // comes up.
        while (grid.Sort!.GetSortType() != CardSort.ActionPoints)
            grid.Sort.ButtonPressed();
        Idle(.3);
        // Sorted the way the eye reads: from top to bottom, then from left to right.
        List<UnitCollectionPanel> panels =
            [.. grid.Object.GetAllBelow<UnitCollectionPanel>().OrderBy(static panel => (-panel.Transform.Position.Y, panel.Transform.Position.X))];
        // Read in that order, the costs must never rise.
        Assert.Equal(
            panels.Select(static panel => panel.GetUnit()!.GetAPCost()).OrderDescending(), panels.Select(static panel => panel.GetUnit()!.GetAPCost()));

        panels[0].ClickOpenRoom();
        // Back from the first card wraps around to the last. Two steps forward then lead past the
        // first to the second.
        Room.OnArrowBackClicked();
        AwaitModel(panels[^1].GetUnit()!);
        Room.OnArrowForwardClicked();
        Room.OnArrowForwardClicked();
        AwaitModel(panels[1].GetUnit()!);

        // The gained XP flies to the player's level, which only the HUD shows.
        NonCombatHud hud = NonCombatHud.Get()!;
        hud.UnitXPGain = 3;
        Room.OnBackButtonClicked();
        // The grid is still open and hides the HUD, so the gain has to wait there in full.
        Assert.Equal((true, 3), (grid.IsOpen(), hud.UnitXPGain));
        grid.CloseButton();
        RunUntil(() => hud.UnitXPGain == 0);
        Assert.True(TopDownCameraManager.IsActive() && !InterceptInputBehaviour.IgnoreInput() && NonCombatHud.Get()!.IsOpen());
        // Sun.Current must be the same light as before, not the one of the room.
        Assert.Equal((depth, ResourceCanvas.Layout.Main, sun), (ResourceCanvas.Get()!.Depth, ResourceCanvas.Get()!.CurrentLayout, Sun.Current));
    }

    private static IRosterItem Card(string name) => PlayerWallet.Get()!.GetRosterItemByName(name)!;

    private static long Amount(CurrencyType type) => CurrencyManager.Instance.GetAmountOf(type);

    private Screen OpenGrid()
    {
        Screen grid = Screens.OpenScreen(ScreenType.UnitCollectionGrid)!;
        RunUntil(() => !grid.IsWaitingToOpen());
        return grid;
    }

    private IRosterItem Show(IRosterItem card)
    {
        Screens.OpenScreen<UnitCollection>(ScreenType.UnitCollectionRoom)!.SelectUnit(card);
        AwaitModel(card);
        return card;
    }

    /// <summary>
    /// Exactly one child with the right name: during a change the old model may still be there, or
    /// the new one not yet.
    /// </summary>
    private void AwaitModel(IRosterItem card) =>
        RunUntil(() => Room.GetCollectionRoom()!.SpawnLocator!.Children is [var model] && model.Name == card.GetSquadData().m_Name);

    private void Check(IRosterItem card, SortedSet<string> faults)
    {
        Show(card);
        Assert.NotEmpty(Room.Object.GetAllBelow<StatPanel>());
        // A stat that shows zero has found no value and should not be displayed.
        Assert.DoesNotContain(Room.Object.GetAllBelow<StatPanel>(), static stat => stat.StatValue!.Value == "0.0");
        // A unit owns its abilities and spells itself, while for other cards they come from the
        // card data.
        int abilities = card is RosterUnit unit ? unit.GetAbilities().Count + unit.GetSpells().Count : card.GetSquadData().GetAllAbilities().Count;
        Assert.Equal(abilities, Room.Object.GetAllBelow<AbilityButton>().Count);
        FindFaults(Room, faults, Room.UpdateStatsPanel);
        // A card of the highest rank has no next one, so its tabs are left out.
        if (RankupManager.GetNextRank(card) == null)
            return;

        Room.ToggleButtonList!.OnClick((int)UnitCollection.UNIT_INFO_TAB.RANKUP);
        for (int tab = 0; tab < RankupData.MAX_RANK; tab++)
        {
            // The tab is chosen after the refresh, in each language, so that its texts are written
            // last.
            FindFaults(Room, faults, () =>
            {
                Room.UpdateStatsPanel();
                Room.UnitRankupPanel!.OnClickedTab(tab);
            });
        }

        // Goes back to the profile, because the next card is checked in the same room and its
        // stats are looked for first.
        Room.ToggleButtonList.OnClick((int)UnitCollection.UNIT_INFO_TAB.PROFILE);
    }

    /// <summary>Collects keys and clipped texts, in every language.</summary>
    private static void FindFaults(Screen screen, SortedSet<string> faults, Action? redraw = null)
    {
        foreach (string language in LocUtil.GetLanguageCodes())
        {
            // Texts are written only when a screen is filled, so each language needs a redraw.
            // Without a redraw passed in, the screen must be the grid.
            LocUtil.SetLanguage(language);
            (redraw ?? ((UnitCollectionSelector)screen).SetupPanels)();
            // One frame lets the new texts be laid out before they are measured.
            Host.Step(1 / 30.0);
            // An underscore hints at a key that was never translated, an open brace at a
            // placeholder that was never filled.
            faults.UnionWith(
                from text in screen.Object.GetAllBelow<Text>()
                where text.IsClipped() || text.Value.Contains('_') || text.Value.Contains('{')
                select $"{language} {text.Transform.Parent!.Name}/{text.Name}: {text.Value}");
        }
    }
}
