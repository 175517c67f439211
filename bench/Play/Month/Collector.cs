/*
 * Gathers what the game hands out and turns it into stronger cards: crates, mail, mission and
 * event rewards come in, and Credits go out for levels and ranks. The public methods are separate
 * errands, which click their way from the base's HUD to the page they need. Their loops count
 * nothing themselves but read the game's state after each click or purchase, so they end when
 * nothing is ready or affordable any more.
 */
using Ironvale.Game.UI;
using static Ironvale.Bench.Play.Purse;

namespace Ironvale.Bench.Play;

/// <summary>Opens crates, takes the rewards of mail, missions and events, and spends them on the cards.</summary>
internal sealed class Collector(Controls controls)
{
    /// <summary>
    /// This drops the empty slots, so a position in it doesn't tell the slot; SlotOf searches Slots
    /// for that.
    /// </summary>
    private static IEnumerable<LootCargo> Crates => Slots.OfType<LootCargo>();

    private static LootCargo?[] Slots => Own.GetCratesForFaction(Own.GetPlayerFaction());

    /// <summary>
    /// The button of a crate that can be opened now, the free one first, or null if none is ready.
    /// </summary>
    private static string? ReadyCrate =>
        Own.GetFreeCrate(queued: false)?.GetState() == LootCargo.CargoState.Ready ? "Free/Ready/Open"
        : Crates.FirstOrDefault(static crate => crate.GetState() == LootCargo.CargoState.Ready) is { } ready ? $"{SlotOf(ready)}/Open"
        : null;

    /// <param name="away">The time until the next visit; the best crate that opens by then is unlocked.</param>
    public void OpenCrates(TimeSpan away)
    {
        while (ReadyCrate != null)
        {
            controls.Do(GameMode.Base, () =>
            {
                // The crate seen by the loop may be gone when this step runs, so the button is
                // looked up again.
                if (ReadyCrate is not { } button)
                    return;
                controls.Click("NonCombatHUD/LowerLeft/Crates");
                controls.Click($"CargoMenu/Page/{button}");
                controls.Await(static () => CargoManager.IsCargoSequenceActive, "the crate");
            });
        }

        controls.Do(GameMode.Base, () =>
        {
            // Times that fit count as positive and longer ones as negative. With 8 hours away,
            // crates of 3, 8 and 12 hours give 10800, 28800 and -43200, so the 8 hours win. If
            // none fits, the largest negative number is the shortest time. Nothing is unlocked
            // while another crate is unlocking.
            if (Own.AreAnyCratesUnlocking()
                || Crates.MaxBy(crate => crate.GetMaxUnlockTime() * (crate.GetMaxUnlockTime() <= away.TotalSeconds ? 1 : -1)) is not { } next)
                return;
            controls.Click("NonCombatHUD/LowerLeft/Crates");
            controls.Click($"CargoMenu/Page/{SlotOf(next)}/Unlock");
            controls.Click("CargoMenuInfo/Popup/Panel/Buttons/Unlock");
        });
    }

    public void TakeMail() => controls.Do(GameMode.Base, () =>
    {
        while (MailManager.Instance.Count is > 0 and int count)
        {
            controls.Click("NonCombatHUD/Left/Mail");
            controls.Click("LoginReward/Page/Tabs/Mail");
            controls.Click("MailRow*");
            controls.Click("Letter/Collect");
            // Without this wait, the next pass could open the letter that has just been collected.
            controls.Await(() => MailManager.Instance.Count < count, "the mail to be taken");
            controls.Settle();
        }
    });

    public void TakeTaskRewards() => controls.Do(GameMode.Base, () =>
    {
        controls.Click("NonCombatHUD/Left/Missions");
        controls.Idle(1);
        foreach (string page in (string[])["Missions", "Steps", "Tips"])
        {
            if (!Controls.IsShown($"Achievements/Page/Tabs/{page}Tab"))
                continue;
            controls.Click($"Achievements/Page/Tabs/{page}Tab");
            controls.CollectAll($"Achievements/Page/{page}/Collect");
        }
    });

    public void TakeEventRewards() => controls.Do(GameMode.Base, () =>
    {
        if (!Controls.IsShown("NonCombatHUD/Left/Event"))
            return;
        controls.Click("NonCombatHUD/Left/Event");
        controls.Idle(1);
        while (Controls.IsShown("EventHub/Page/Tracks/Buttons/Collect"))
        {
            controls.Click("EventHub/Page/Tracks/Buttons/Collect");
            controls.Idle(1);
            controls.Await(static () => EventHubScreen.Get()!.CanClose(), "the track's rewards", 120);
            controls.Idle(1);
            // The leaderboard opens only after some rewards. Without it, the loop goes straight on
            // to the next Collect button.
            if (!Controls.IsOpen(ScreenType.EventLeaderboard))
                continue;
            while (!ScreenManager.Get().GetScreen(ScreenType.EventLeaderboard)!.CanClose())
            {
                // The board may at first show no reward and still refuse to close, so the wait
                // takes whichever comes first.
                controls.Await(
                    static () => Controls.IsShown("EventLeaderboard/Collect") || ScreenManager.Get().GetScreen(ScreenType.EventLeaderboard)!.CanClose(),
                    "the board's reward");
                controls.CollectAll("EventLeaderboard/Collect");
                controls.Idle(1);
            }

            controls.Click("EventLeaderboard/Page/Back");
        }
    });

    /// <summary>The squad's cards come first; the others get Credits only while none of those waits for them.</summary>
    public void ImproveCards()
    {
        // The choice is made again after each purchase, since both the Credits and the card's next
        // price have changed.
        while (ChooseCard() is { } card)
        {
            controls.Do(GameMode.Base, () =>
            {
                // A lesson may have improved it meanwhile.
                if (card.CanLevelUp())
                    Improve(card, "Stage/Level/LevelUp");
            });
        }

        // Ranks are bought for favourites only, and after the levels.
        while (Favourites.FirstOrDefault(static card => RankupManager.GetNextRank(card) != null && RankupManager.CanAffordNextRank(card)) is { } card)
            controls.Do(GameMode.Base, () => Improve(card, "UnitCollectionRoom/Page/Tabs/Ranks", "Rankup/Upgrade"));
    }

    private static string SlotOf(LootCargo crate) => $"Slot{Array.IndexOf(Slots, crate)}";

    /// <summary>
    /// A favourite that can level up holds the Credits even when it is too dear: with 300 Credits,
    /// a favourite for 500 and another card for 100, the result is null. The other cards get their
    /// turn when no favourite can level up.
    /// </summary>
    private static IRosterItem? ChooseCard() =>
        (Cheapest(Favourites) ?? Cheapest(Cards)) is { } card && card.GetLevelUpCost() <= Amount(CurrencyType.Unit) ? card : null;

    private static IRosterItem? Cheapest(IEnumerable<IRosterItem> cards) =>
        cards.Where(static card => card.CanLevelUp()).MinBy(static card => card.GetLevelUpCost());

    private void Improve(IRosterItem card, params string[] buttons)
    {
        string name = card.GetSquadData().m_Name;
        // The sum grows with a level as well as with a rank, so one wait serves both kinds of
        // improvement.
        int before = card.GetLevel() + card.GetRank();
        controls.Click("NonCombatHUD/LowerLeft/Units");

        // The middle of a soaked card is the button that dries it.
        controls.Click($"Owned/{name}/Level");
        Array.ForEach(buttons, controls.Click);
        controls.Await(() => card.GetLevel() + card.GetRank() > before, $"{name} to improve");
    }
}
