/*
 * Turns a finished battle into changes of the attacker's state: currencies, trophies, crates,
 * cards, statistics, tasks and the battle log. Settle runs the whole sequence and writes the
 * amounts that were really granted back into the BattleRewards it received, so the log entry and
 * the reply from Describe report those. The order matters: the cargo charge is read before it is
 * spent, trophies change before a crate records the tier, and the log comes after all of them.
 * Settle checks the charge for loot only; diamonds, trophies and the crate follow the rewards
 * passed in.
 */
namespace Ironvale.Server;

/// <summary>Applies the attacker's gains and losses, for any kind of battle.</summary>
internal sealed class Spoils(DesignTables tables, TaskBook tasks)
{
    public const int BEST = 3;

    /// <summary>
    /// While player.Owns is false for this key, BringsAnyCrate can award a crate and AddCrate can
    /// make the tutorial one.
    /// </summary>
    private const int CRATES_SHOWN = 170;

    /// <summary>More than the tutorial has battles.</summary>
    private const int MOST_LESSON_CRATES = 4;

    /// <summary>Until the tutorial has introduced crates, every win awards one. A client might never report that it has.</summary>
    public static bool BringsAnyCrate(Player player, BattleResult result) =>
        result.IsWon && !player.Owns(CRATES_SHOWN) && player.Played.CratesWon < MOST_LESSON_CRATES;

    /// <summary>Without a charge, a victory awards nothing.</summary>
    public bool HasCharge(Request request)
    {
        // Asking also changes state: if the period is over, the refilled count is stored before it
        // is read.
        request.Player.Played.Cargo.Refresh(tables, request.Now);
        return request.Player.Played.Cargo.Left > 0;
    }

    public Messages.BattleRewards Settle(Request request, BattleSite site, BattleResult result, BattleRewards rewards)
    {
        Player player = request.Player;
        // Lessons neither need nor spend a charge. For other wins HasCharge has refreshed the
        // count by the time it is lowered below: with 1 left the loot is taken and 0 remain, with
        // 0 left there is no loot and the count stays 0.
        if (result.IsWon && (site.IsLesson || HasCharge(request)))
            TakeLoot(player, site, result, rewards);
        if (result.IsWon && !site.IsLesson)
            player.Played.Cargo.Left = Math.Max(0, player.Played.Cargo.Left - 1);

        player.Wallet.Change(FactionCurrency.HardCurrency, rewards.Diamonds, site.OpponentId);
        rewards.Trophies = ChangeTrophies(player.Played, rewards.Trophies);
        // Must follow ChangeTrophies, because the crate stores the player's tier and this battle
        // may just have raised it.
        if (rewards.WonCrate)
            AddCrate(player, site, result.Stars, rewards, request.Now);
        UseCards(player, result, request.Now);
        NoteDeeds(request, site, result);
        BattleLog.Add(request, site, result, rewards);
        return Describe(player, rewards, site.ReplayId);
    }

    /// <summary>
    /// A won crate without a slot leaves cargoReward null while giveCargoReward is still true.
    /// </summary>
    public static Messages.BattleRewards Describe(Player player, BattleRewards rewards, int replayId = BattleSite.NO_REPLAY) => new()
    {
        rewards = rewards.Describe(),
        cur = player.Wallet.Amounts,
        totalTrophies = Records.Trophies(player),
        cargoReward = rewards.CrateSlot is { } slot ? Records.Of(slot, player.Played.Crates[slot]) : null,
        giveCargoReward = rewards.WonCrate,
        battle_cargo = Records.Of(player.Played.Cargo),
        replay_id = replayId,
    };

    /// <summary>Soaked cards have to dry; spell charges can only decrease.</summary>
    public static void UseCards(Player player, BattleResult result, long now)
    {
        SortedDictionary<string, Card> cards = player.Belongings.Cards;
        // A card that was already soaked gets the new time, so its drying starts again. Names the
        // player doesn't own are skipped.
        foreach (string name in result.Injured.Where(cards.ContainsKey))
            cards[name].Injured = now;
        foreach ((string name, int charges) in result.SpellCharges)
        {
            // The reported count is held between 0 and the present one: with 3 charges, a report
            // of 5 leaves 3 and a report of -1 leaves 0.
            if (cards.TryGetValue(name, out Card? card) && card.Charges > 0)
                card.Charges = Math.Clamp(charges, 0, card.Charges);
        }
    }

    /// <summary>Clamps at 0; returns the actual change. A tier is lost at the next login, when the client learns of it.</summary>
    public int ChangeTrophies(Side side, int by)
    {
        int before = side.Trophies;
        side.Trophies = Math.Max(0, before + by);
        // Tier and HighestTrophies can only rise here, even when the trophies fall.
        side.Tier = Math.Max(side.Tier, tables.PvpRanks.GetTier(side.Trophies));
        side.Statistics.HighestTrophies = Math.Max(side.Statistics.HighestTrophies, side.Trophies);
        // With 20 trophies and a change of -30, the count becomes 0 and the result is -20.
        return side.Trophies - before;
    }

    private void TakeLoot(Player player, BattleSite site, BattleResult result, BattleRewards rewards)
    {
        var home = new Home(tables, player.Played);
        rewards.Metal = Take(CurrencyType.Metal, site.Metal, result.Metal);
        rewards.Oil = Take(CurrencyType.Oil, site.Oil, result.Oil);
        rewards.Gold = Take(CurrencyType.Gold, site.Gold, result.Gold);

        long Take(CurrencyType currency, int offered, float fraction)
        {
            FactionCurrency slot = Currencies.ConvertCurrency(currency, player.Faction);
            // Only a full store refuses loot. The amount isn't cut to the room left: with a
            // capacity of 1000 and 999 held, a win of 500 is passed to the wallet whole.
            if (player.Wallet[slot] >= home.GetCapacity(currency))
                return 0;

            int amount = RaidLoot.GetWon(offered, fraction);
            player.Wallet.Change(slot, amount, site.OpponentId);
            return amount;
        }
    }

    private static void AddCrate(Player player, BattleSite site, int stars, BattleRewards rewards, long now)
    {
        // Looks through the four slots for won crates on the player's side: 0 to 3 or 7 to 10.
        rewards.CrateSlot = CrateSlots.FindEmpty(player.Played, player.Faction);
        // Without an empty slot an ordinary crate is dropped, and CratesWon stays as it was, so
        // the sequence of grades doesn't skip one. A first prize goes on to WaitingCrates, from
        // where CrateSlots.Vacate moves it into a slot.
        if (rewards.CrateSlot == null && !rewards.IsFirstPrize)
            return;

        // A tutorial crate doesn't raise CratesWon, so the count alone can't show that one was
        // given. The search through the held crates prevents a second while the first is still in
        // a slot.
        bool isFirst = !player.Owns(CRATES_SHOWN) && player.Played.CratesWon == 0
            && player.Played.Crates.Values.All(crate => crate.Type != nameof(CargoGrade.Tutorial));
        CargoGrade grade = site.IsLesson && isFirst
            ? CargoGrade.Tutorial
            : CargoRules.GetBattleCrate(player.Played.CratesWon++);

        // The first crate opens without a wait.
        bool isReady = grade == CargoGrade.Tutorial;
        // Crates adds the unlock time to StartTime, so 0 puts the end of the timer long in the
        // past. For other crates StartTime is replaced once the player starts the unlock.
        var crate = new Crate
        {
            Type = grade.ToString(),
            Unlocking = isReady,
            StartTime = isReady ? 0 : now,
            Stars = stars,
            PvpTier = player.Played.Tier,
        };
        if (rewards.CrateSlot is { } slot)
            player.Played.Crates[slot] = crate;
        else
            player.Played.WaitingCrates.Add(crate);
    }

    private void NoteDeeds(Request request, BattleSite site, BattleResult result)
    {
        Player player = request.Player;
        Statistics statistics = player.Played.Statistics;
        // Repeated names stay in: a card listed twice adds 2 to its Deployed count, while its
        // element is noted once per battle.
        string[] owned = [.. result.Deployed.Where(player.Belongings.Cards.ContainsKey)];
        foreach (string name in owned)
            statistics.Deployed[name] = statistics.Deployed.GetValueOrDefault(name) + 1;

        // The task counts battles, however many boats take part.
        foreach (MovementElement element in owned.Select(tables.GetCardDataByName).OfType<UnitData>().Select(unit => unit.m_DeployElement).Distinct())
            tasks.Note(request, AchievableType.UnitTerrainDeploy, (int)element);

        // The squad and the deployments are recorded for losses too; what follows the return below
        // is for wins only.
        statistics.LastSquad.Clear();
        statistics.LastSquad.AddRange(result.Squad.Where(player.Belongings.Cards.ContainsKey));
        if (!result.IsWon)
        {
            tasks.BreakStreak(player);
            return;
        }

        statistics.Wins++;
        statistics.ThreeStarWins += result.Stars == BEST ? 1 : 0;
        AchievableType ofFaction = player.Faction == Faction.Skarn ? AchievableType.WinSkarnPVE : AchievableType.WinBraskPVE;
        AchievableType[] kinds = site.IsPvp ? [AchievableType.WinBattlePVP] : [ofFaction, AchievableType.WinBattlePVE];
        // A PvP win notes six deeds and a PvE win seven, each with the player's own faction.
        foreach (AchievableType deed in (AchievableType[])[
                     .. kinds, AchievableType.WinBattleAny, AchievableType.BattleWin,
                     AchievableType.BattlesCompleteFaction, AchievableType.BattleWinFaction, AchievableType.WinStreakOr])
            tasks.Note(request, deed, Factions.FactionToInt(player.Faction), player.Faction);
    }
}
