/*
 * Plays through crates, level-up rewards and battle cargo with the client's own screens and checks
 * that what they show is what the wallet holds. The crate tests mostly count the belongings, open
 * the free crate with OpenFreeCrate, let WatchReveal follow the sequence to its final panel and
 * add up the "+N" texts there, then count again. Many of them repeat the count after
 * EnterBaseAgain, so that a total has to survive a new entry and not just the running session. The
 * reveal and the wallet are reached through global instances, so a step that starts a request has
 * to be followed by WaitForServer before balances are compared.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

public sealed class CrateTests : WholeGameTest
{
    /// <summary>
    /// Each disturbance acts at a different place: LostResponse through the line in the test
    /// itself, ResponseAfterDrop and DoubleClick in OpenFreeCrate, Escape and ShowAll in
    /// WatchReveal.
    /// </summary>
    public enum Disturbance
    {
        None,
        ResponseAfterDrop,
        LostResponse,
        DoubleClick,
        Escape,
        ShowAll,
    }

    /// <summary>
    /// Looked up anew at each use, so that the polling lambdas don't hold on to a canvas from
    /// before a restart or a change of mode.
    /// </summary>
    private static GachaSequence Reveal => CargoManager.Instance!.RewardCanvas!;

    private static LootCargo FreeCrate => PlayerWallet.Get()!.GetFreeCrate(queued: false)!;

    [Theory]
    [InlineData(Disturbance.None)]
    [InlineData(Disturbance.ResponseAfterDrop)]
    [InlineData(Disturbance.LostResponse)]
    [InlineData(Disturbance.DoubleClick)]
    [InlineData(Disturbance.Escape)]
    [InlineData(Disturbance.ShowAll)]
    public void The_player_gets_exactly_what_the_reveal_showed(Disturbance disturbance)
    {
        using var line = new LossyLine(Server.Address);
        // The game has to start again with the address of the line, or its requests would go
        // straight to the server and no response could be lost.
        RestartGame(line.Address);
        EnterBase();
        long before = CountBelongings();
        // The loss is set up only after the base is entered and the belongings are counted. The
        // count is 1 for LostResponse and 0 in all other cases.
        line.Losing = (Routes.STORE_OPEN_CARGO, disturbance == Disturbance.LostResponse ? 1 : 0);

        OpenFreeCrate(disturbance);
        long shown = WatchReveal(disturbance);

        Assert.True(shown > 0);
        // With 5000 belongings before and "+100" and "+20" on the final panel, exactly 5120 must
        // be held. A crate booked twice would give 5240.
        Assert.Equal(before + shown, CountBelongings());
        // A sequence that ended without releasing the input would leave the player stuck in the
        // base.
        Assert.False(InterceptInputBehaviour.IgnoreInput() || CargoManager.IsCargoSequenceActive);
        EnterBaseAgain();
        Assert.Equal(before + shown, CountBelongings());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_change_of_mode_that_cuts_the_reveal_short_loses_nothing(bool isAnswered)
    {
        EnterBase();
        OpenFreeCrate(Disturbance.None);
        // With true the server has answered before the mode changes; with false the mode changes
        // without waiting for the answer.
        if (isAnswered)
            WaitForServer();

        GameFlowManager.SetGameMode(GameMode.WorldMap);
        RunUntil(static () => !GameFlowManager.IsChangingModes(), 60);

        // Here shown is everything held after the change of mode, not the sum of a reveal, because
        // the reveal never reached its end.
        long shown = CountBelongings();
        EnterBaseAgain();
        Assert.Equal(CountBelongings(), shown);
    }

    [Fact]
    public void A_reroll_replaces_the_contents_once()
    {
        EnterBase();
        long before = CountBelongings();
        OpenFreeCrate(Disturbance.None);
        RunUntil(static () => Reveal.FinalPanel!.ActiveInTree, 90);

        Reveal.OnRerollClicked();
        Reveal.AdRerollMenu!.Get<AdRerollMenu>()!.ButtonWatch();
        // The first reveal must have closed before WatchReveal starts, or it would find the old
        // final panel still active and add up the contents that were replaced.
        RunUntil(static () => !Reveal.IsOpen(), 20);
        long shown = WatchReveal(Disturbance.None);

        Assert.False(Reveal.RerollButton!.Object.Active);
        // Only the second contents count: if the first reveal showed 100 and the second 130, the
        // player has gained 130 and not 230.
        Assert.Equal(before + shown, CountBelongings());
        // Collecting the rewards of the same ad at this point must not add another set of
        // contents.
        AdUnitManager.Instance!.CollectRewards(AdRerollMenu.RerollAdID);
        WaitForServer();
        EnterBaseAgain();
        Assert.Equal(before + shown, CountBelongings());
        Assert.Equal(1, AdUnitManager.Instance!.GetRemainingWatchCount(AdRerollMenu.RerollAdID));
    }

    [Fact]
    public void The_reveal_counts_up_to_what_the_player_holds_after_it()
    {
        EnterBase();
        Give(nameof(CurrencyType.HardCurrency), 1000);
        Give(nameof(CurrencyType.PersistentEventCurrency), 700);
        StoreData offer = StoreDataDB.Get("Crate_Gold")!;
        CargoManager.PurchaseCargo(offer, offer.m_ID, offer.m_CargoContentID1);
        // Arguments are evaluated from left to right, so the reveal has been watched to its end
        // and the server has answered before the balance is read.
        Assert.Equal(WatchAmountOf(CurrencyType.HardCurrency), CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency));

        BuyoutGachaManager locker = BuyoutGachaManager.Instance!;
        long? credits = null;
        // A crate may hold no credits, in which case WatchAmountOf returns null and the next one
        // is bought. The active offer is read again in each round.
        while (credits == null)
        {
            locker.TryBuyoutGacha(locker.GetActiveBuyoutGachaData()!.ID, 1);
            credits = WatchAmountOf(CurrencyType.Unit);
        }

        Assert.Equal(credits, CurrencyManager.Instance.GetAmountOf(CurrencyType.Unit));
    }

    [Fact]
    public void A_crate_is_kept_once_when_the_game_ends_during_its_reveal()
    {
        EnterBase();
        long before = CountBelongings();
        OpenFreeCrate(Disturbance.None);
        RunUntil(static () => Reveal.FinalPanel!.ActiveInTree, 90);
        // The sum is read while the panel is still up, and the reveal is never exited, so entering
        // the base anew is what cuts it off.
        long shown = SumOfSummary();

        EnterBaseAgain();

        Assert.Equal(before + shown, CountBelongings());
        Assert.True(FreeCrate.GetTimeRemaining() > 0);
    }

    [Fact]
    public void Opening_a_crate_leaves_the_countdown_of_another_alone()
    {
        LogIn();
        ChangePlayer(static player => player.Played.Crates[0] = new Crate { Type = nameof(CargoGrade.Bronze), PvpTier = 1 });
        RestartGame();
        EnterBase();
        ServerInterface.CargoStartUnlock(Bronze());
        WaitForServer();
        Idle(2);
        (float seconds, int price) = (Bronze().GetTimeRemaining(), Bronze().GetImmediateUnlockCost());

        OpenFreeCrate(Disturbance.None);
        WatchReveal(Disturbance.None);

        // The countdown may only have run on since it was noted. A higher value would mean that
        // opening the free crate had restarted it.
        Assert.InRange(Bronze().GetTimeRemaining(), 1, seconds);
        Assert.Equal(price, Bronze().GetImmediateUnlockCost());
        // The queued free crate must come more than an hour after the current one, so the two
        // waits are added up and don't run side by side.
        Assert.True(PlayerWallet.Get()!.GetFreeCrate(queued: true)!.GetTimeRemaining() > FreeCrate.GetTimeRemaining() + ServerTime.SECONDS_PER_HOUR);

        static LootCargo Bronze() => PlayerWallet.Get()!.GetCrates()[0]!;
    }

    [Fact]
    public void Several_new_levels_are_celebrated_and_paid_one_after_another()
    {
        EnterBase();
        // The experience is raised at once to the total for level 3, which leaves two levels, 2
        // and 3, to be celebrated.
        ChangePlayer(static player => Experience.Add(DBManager.Tables, player, (int)PlayerProgressionDB.Get(3)!.m_TotalXP));
        EnterBaseAgain();
        PlayerWallet wallet = PlayerWallet.Get()!;
        Assert.True(wallet.GetPlayerLevel() >= 3);

        for (int level = 2; level <= 3; level++)
        {
            RunUntil(static () => PlayerProgressionPopup.Get()?.LevelUpPopup!.OpenCargoButton!.ActiveInTree == true);
            LevelUpPopup popup = PlayerProgressionPopup.Get()!.LevelUpPopup!;
            Assert.Equal($"{level}", popup.NewLevelText!.Value);
            popup.OnClose();
            // The second close must not claim another level: after the popup for level 2 the last
            // level claimed is 2, and the next popup must show 3.
            popup.OnClose();
            WatchReveal(Disturbance.Escape);
            Assert.Equal(level, wallet.GetLastLevelClaimed());
        }
    }

    [Fact]
    public void Spent_battle_cargo_is_refilled_for_the_shown_price()
    {
        EnterBase();
        Give(nameof(CurrencyType.HardCurrency), 1000);
        BattleCargoManager cargo = BattleCargoManager.Instance!;
        int price = int.Parse(ShowSpentCargo(waited: .337).ResetCostText!.Value);
        long diamonds = CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency);

        Do("CargoMenu/Page/Battle/Spent/Reset");
        World.First<HardCurrencyConfirmScreen>()!.ButtonConfirm();
        WaitForServer();

        // About a third of the wait has passed, so the price must be below the full one but not
        // yet zero.
        Assert.InRange(price, 1, cargo.MaxCost - 1);
        Assert.Equal(diamonds - price, CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency));
        Assert.Equal(cargo.MaxCharges, cargo.GetRemainingCharges());
    }

    [Fact]
    public void Battle_cargo_is_shown_as_refilled_when_its_period_ends_with_charges_left()
    {
        EnterBase();
        BattleCargoManager cargo = BattleCargoManager.Instance!;
        ChangePlayer(player => (player.Played.Cargo.Left, player.Played.Cargo.PeriodStart) = (3, Server.Clock.Now));
        cargo.Refresh();
        WaitForServer();
        Assert.Equal(3, cargo.GetRemainingCharges());

        NonCombatHud.ShowCargoMenu();
        Idle(.5);
        PassOnline(cargo.ResetTimerDuration + TimeSpan.FromMinutes(1));
        Idle(1.5);
        // Noted before Refresh, so this is the client's own reckoning at the end of the period.
        // The answer to Refresh must then agree with it.
        int shown = cargo.GetRemainingCharges();
        Assert.Equal(cargo.GetRemainingChargesText(), World.First<CratePanel>()!.ChargeCountText!.Value);

        cargo.Refresh();
        WaitForServer();
        Assert.Equal(cargo.GetRemainingCharges(), shown);
    }

    [Fact]
    public void A_refill_without_a_price_is_not_offered()
    {
        EnterBase();
        // So little of the wait is left at .99 that no price remains to be asked.
        CratePanel menu = ShowSpentCargo(waited: .99);

        Assert.True(menu.BattleCargoUnavailable!.ActiveInTree);
        Assert.False(menu.ResetButton!.Object.ActiveInTree);
    }

    /// <summary>Opens the crate menu after a share of the wait for new charges.</summary>
    private CratePanel ShowSpentCargo(double waited)
    {
        BattleCargoManager cargo = BattleCargoManager.Instance!;
        ServerInterface.DevEmptyBattleCargo();
        cargo.Refresh();
        WaitForServer();
        // Time passes only after the charges are gone and the client knows it, so the share counts
        // from the start of the wait. Of a wait of ten hours, .337 would be about 3 hours and 22
        // minutes.
        PassOnline(cargo.ResetTimerDuration * waited);
        NonCombatHud.ShowCargoMenu();
        Idle(.5);
        return World.First<CratePanel>()!;
    }

    /// <summary>Every currency, card and item counts as one, as in the "+N" of the reveal.</summary>
    private static long CountBelongings()
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        // Cards are taken from their level 1 rows, so that a card with many levels is counted once
        // by its name. A card that the player lacks adds 0.
        return CurrencyManager.Instance.GetCurrencies().Sum()
            + ItemDB.GetValues().Sum(wallet.GetItems().Quanitity)
            + CardDB.GetAllSquadData().Where(static card => card.m_Level == 1).Sum(card => wallet.GetRosterItemByName(card.m_Name)?.GetCount() ?? 0);
    }

    /// <summary>
    /// Texts without a leading plus are skipped. Spaces between digits are removed before parsing,
    /// so "+1 250" counts as 1250.
    /// </summary>
    private static long SumOfSummary() => Reveal.FinalPanel!.GetAllBelow<Text>()
        .Where(static text => text.Value.StartsWith('+')).Sum(static text => long.Parse(text.Value.Replace(" ", "")));

    private void OpenFreeCrate(Disturbance disturbance)
    {
        NonCombatHud.ShowCargoMenu();
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.CargoMenu));
        var menu = ScreenManager.Get().GetScreen<CratePanel>(ScreenType.CargoMenu)!;
        // Switching the component off holds back the response until the drop animation is
        // complete. It is switched on again below in every case.
        if (disturbance == Disturbance.ResponseAfterDrop)
            GameClientRPC.Instance!.Enabled = false;
        menu.OnReadyFreeCargoClicked();
        if (disturbance == Disturbance.DoubleClick)
            menu.OnReadyFreeCargoClicked();
        if (disturbance == Disturbance.ResponseAfterDrop)
            RunUntil(static () => CargoManager.Instance!.CargoDropSequence!.IsSequenceComplete());
        GameClientRPC.Instance!.Enabled = true;
    }

    /// <summary>Returns the last amount shown as held; null if the crate has nothing of the currency.</summary>
    private long? WatchAmountOf(CurrencyType type)
    {
        long? shown = null;
        RunUntil(static () => CargoManager.IsCargoSequenceActive);
        // The shown amount is overwritten at each poll while it counts up, so the value that
        // remains is the last one displayed. Only the digits of the text are read.
        RunUntil(
            () =>
            {
                if (Reveal.IsOpen() && Reveal.CurrencyIcon!.Object.ActiveInTree && Reveal.NameText!.Value == LocUtil.LocalizeEnum(type))
                    shown = long.Parse([.. Reveal.ProgressText!.Value.Where(char.IsAsciiDigit)]);
                return Reveal.IsOpen() && Reveal.FinalPanel!.Active;
            },
            90);
        Reveal.OnExitClicked();
        WaitForServer();
        return shown;
    }

    /// <summary>Returns the sum of all amounts shown.</summary>
    private long WatchReveal(Disturbance disturbance)
    {
        RunUntil(static () => CargoManager.IsCargoSequenceActive);
        RunUntil(
            () =>
            {
                // Checked first, so that neither Escape nor the button for showing all is used
                // once the final panel is there.
                if (Reveal.IsOpen() && Reveal.FinalPanel!.Active)
                    return true;
                // A new press waits until the injected input is done, so that presses don't pile
                // up.
                if (disturbance == Disturbance.Escape && !Input.Inject.IsBusy)
                    Input.Inject.Press(Key.Escape);
                if (disturbance == Disturbance.ShowAll && Reveal.ShowAllButton!.ActiveInTree)
                    Reveal.OnShowAllClicked();
                return false;
            },
            90);
        long shown = SumOfSummary();
        Reveal.OnExitClicked();
        // A second click on exit must neither book anything more nor disturb the closing.
        Reveal.OnExitClicked();
        WaitForServer();
        return shown;
    }
}
