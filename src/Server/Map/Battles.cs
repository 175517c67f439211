/*
 * Turns a reported battle result into changes of the player's state. The two endpoints check that
 * the battle is open and plan trophies, diamonds and crate; then both hand over to Settle, which
 * applies them. One BattleRewards object travels through all steps, and these overwrite the plan
 * with what the player really got, so the log entry and the answer have to come last.
 */
namespace Ironvale.Server;

/// <summary>Settles battles against bases that no player owns: camps, invasions and those of the tutorial.</summary>
internal sealed class Battles(DesignTables tables, TaskBook tasks, EventScores events)
{
    private const int BEST = 3;

    /// <summary>Until the tutorial has shown the crates, every win brings one.</summary>
    private const int CRATES_SHOWN = 170;

    [Answers("/invasion/campaign_battle_done")]
    public object FinishCamp(Request request)
    {
        Player player = request.Player;
        BattleResult result = BattleResult.Read(request.Body.Object("result"));
        // A required key of 0 means that the map has no precondition.
        if (!tables.PveMaps.TryGet(request.Body.Text("ID"), out PveMapData? map)
            || map.m_Type is not (PveMapType.Campaign or PveMapType.Tutorial)
            || map.m_RequiredCompleteID != 0 && !player.Owns(map.m_RequiredCompleteID))
            throw new Refusal("a battle that is not open");

        bool isCamp = map.m_Type == PveMapType.Campaign;
        // Read before the key is raised below, or no battle could count as the first with full
        // stars. A camp without a key gives 0.
        int best = player.Belongings.Keys.GetValueOrDefault(map.m_CompleteID);
        // Going from 2 stars to 3 pays once; a repeat finds best at 3 and pays no trophies or
        // diamonds.
        bool isFirstBest = isCamp && result.Stars == BEST && best < BEST;
        var rewards = new BattleRewards
        {
            Trophies = isFirstBest ? map.m_VictoryVPAward : isCamp && !result.IsWon ? -map.m_DefeatVPLoss : 0,
            Diamonds = isFirstBest ? map.m_GemContentValue : 0,
            WonCrate = isFirstBest || result.IsWon && !player.Owns(CRATES_SHOWN),
        };
        // The key only rises. A result of 0 stars creates none, which matters because Owns asks
        // only whether the key exists.
        if (map.m_CompleteID != 0 && result.Stars > best)
            player.Belongings.Keys[map.m_CompleteID] = result.Stars;
        if (result.IsWon && isCamp)
        {
            tasks.Note(request, AchievableType.CampaignWin, NameId.Of(map.m_NodeID));
            events.Note(request, AchievableType.CampaignWin, player.Faction.ToString());
        }

        // Tutorial battles cost no charge, so their wins bring loot even when none is left.
        return Settle(request, map, map.m_NodeID, result, rewards, paysCharge: isCamp);
    }

    /// <summary>An invasion ends with the first victory; whatever is reported after that changes nothing.</summary>
    [Answers("/invasion/pve_done")]
    public object FinishInvasion(Request request)
    {
        Player player = request.Player;
        string node = request.Body.Text("node");
        BattleResult result = BattleResult.Read(request.Body.Object("result"));
        // An unknown or already won node is answered with empty rewards and the current totals
        // instead of a refusal.
        if (!player.Played.Invasions.TryGetValue(node, out Invasion? invasion) || tables.PveMaps.Get(invasion.MapId) is not { } map)
            return Describe(player, new BattleRewards());

        // Has to precede the look at Left, so that the charges are those of this moment.
        player.Played.Cargo.Refresh(tables, request.Now);
        bool charged = player.Played.Cargo.Left > 0;
        // Without a charge a win brings neither trophies nor a crate, but a defeat still costs
        // trophies.
        var rewards = new BattleRewards
        {
            Trophies = !result.IsWon ? -map.m_DefeatVPLoss : charged ? map.m_VictoryVPAward : 0,
            WonCrate = charged && result.Stars == BEST,
        };
        if (result.IsWon)
        {
            // Makes a second report of this victory end at the check above. A lost invasion stays
            // and can be fought again.
            player.Played.Invasions.Remove(node);
            events.Note(request, AchievableType.WinBattlePVE, player.Faction.ToString());
            events.Note(request, AchievableType.WinBattleAny, player.Faction.ToString());
        }

        return Settle(request, map, node, result, rewards, paysCharge: true);
    }

    /// <summary>
    /// Reads wallet, trophies and cargo as they are now, so call it after all changes. If every
    /// slot was full, giveCargoReward is true while cargoReward is null.
    /// </summary>
    private static object Describe(Player player, BattleRewards rewards) => new
    {
        rewards = new
        {
            rewards.Metal,
            rewards.Oil,
            Intel = rewards.Gold,
            trophies = rewards.Trophies,
            HardCurrency = rewards.Diamonds > 0 ? rewards.Diamonds : (long?)null,
        },
        cur = player.Wallet.Amounts,
        totalTrophies = Records.Trophies(player),
        cargoReward = rewards.CrateSlot is { } slot ? Records.Of(slot, player.Played.Crates[slot]) : null,
        giveCargoReward = rewards.WonCrate,
        battle_cargo = Records.Of(player.Played.Cargo),
        replay_id = -1,
    };

    private object Settle(Request request, PveMapData map, string node, BattleResult result, BattleRewards rewards, bool paysCharge)
    {
        Player player = request.Player;
        CargoCharges cargo = player.Played.Cargo;
        cargo.Refresh(tables, request.Now);
        // Checked before the charge is taken, so the last one still pays: with Left at 1 this win
        // brings loot and leaves 0, and the next brings none. Defeats use no charge.
        if (result.IsWon && (cargo.Left > 0 || !paysCharge))
            TakeLoot(player, map, result, rewards);
        if (result.IsWon && paysCharge)
            cargo.Left = Math.Max(0, cargo.Left - 1);

        player.Wallet.Change(FactionCurrency.HardCurrency, rewards.Diamonds, map.m_ID);
        // Comes before the crate and the log entry, which both record the new tier.
        ChangeTrophies(player.Played, rewards);
        if (rewards.WonCrate)
            rewards.CrateSlot = AddCrate(player, map, result.Stars, request.Now);
        UseCards(player, result, request.Now);
        NoteDeeds(request, result);
        BattleLog.Add(request, map, node, result, rewards);
        return Describe(player, rewards);
    }

    private void TakeLoot(Player player, PveMapData map, BattleResult result, BattleRewards rewards)
    {
        var home = new Home(tables, player.Played);
        rewards.Metal = Take(CurrencyType.Metal, result.Metal);
        rewards.Oil = Take(CurrencyType.Oil, result.Oil);
        rewards.Gold = Take(CurrencyType.Gold, result.Gold);

        long Take(CurrencyType currency, float fraction)
        {
            FactionCurrency slot = Currencies.ConvertCurrency(currency, player.Faction);
            // Capacity decides only whether anything is paid, not how much: a wallet at 990 of
            // 1000 is still credited with a full 200, one at 1000 with nothing.
            if (player.Wallet[slot] >= home.GetCapacity(currency))
                return 0;

            int amount = RaidLoot.GetWon(map.GetStolenResources(currency), fraction);
            player.Wallet.Change(slot, amount, map.m_ID);
            return amount;
        }
    }

    /// <summary>
    /// Trophies stop at 0, and the rewards then hold the real change: a loss of 25 from 10 trophies
    /// is reported as -10.
    /// </summary>
    private void ChangeTrophies(Side side, BattleRewards rewards)
    {
        int before = side.Trophies;
        side.Trophies = Math.Max(0, before + rewards.Trophies);
        rewards.Trophies = side.Trophies - before;
        side.Tier = tables.PvpRanks.GetTierAfter(side.Tier, side.Trophies);
        side.Statistics.HighestTrophies = Math.Max(side.Statistics.HighestTrophies, side.Trophies);
    }

    private static int? AddCrate(Player player, PveMapData map, int stars, long now)
    {
        // With no empty slot the crate is lost and CratesWon stays as it was.
        if (CrateSlots.FindEmpty(player.Played, player.Faction) is not { } slot)
            return null;

        // The tutorial crate doesn't advance CratesWon, so the next ordinary crate is still graded
        // with count 0. The increment comes after the read.
        CargoGrade grade = map.m_Type == PveMapType.Tutorial && player.Played.CratesWon == 0
            ? CargoGrade.Tutorial
            : CargoRules.GetBattleCrate(player.Played.CratesWon++);
        player.Played.Crates[slot] = new Crate { Type = grade.ToString(), StartTime = now, Stars = stars, PvpTier = player.Played.Tier };
        return slot;
    }

    /// <summary>Soaked cards have to dry; charges of spells only fall.</summary>
    private static void UseCards(Player player, BattleResult result, long now)
    {
        SortedDictionary<string, Card> cards = player.Belongings.Cards;
        foreach (string name in result.Injured.Where(cards.ContainsKey))
            cards[name].Injured = now;
        foreach ((string name, int charges) in result.SpellCharges)
        {
            // The report can lower charges but not raise them: with 3 left, a report of 5 keeps 3
            // and a report of 1 sets 1. Skipping negative, unlimited charges also keeps Math.Clamp
            // from throwing on a maximum below 0.
            if (cards.TryGetValue(name, out Card? card) && card.Charges > 0)
                card.Charges = Math.Clamp(charges, 0, card.Charges);
        }
    }

    /// <summary>
    /// Deployments and the last squad count for defeats too; everything after the streak check is
    /// for wins only. Names of cards that the player doesn't own are left out.
    /// </summary>
    private void NoteDeeds(Request request, BattleResult result)
    {
        Player player = request.Player;
        Statistics statistics = player.Played.Statistics;
        string[] owned = [.. result.Deployed.Where(player.Belongings.Cards.ContainsKey)];
        foreach (string name in owned)
        {
            statistics.Deployed[name] = statistics.Deployed.GetValueOrDefault(name) + 1;
            // Spells count as deployed but have no terrain to note.
            if (tables.GetCardDataByName(name) is UnitData unit)
                tasks.Note(request, AchievableType.UnitTerrainDeploy, (int)unit.m_DeployElement);
        }

        statistics.LastSquad.Clear();
        statistics.LastSquad.AddRange(result.Squad.Where(player.Belongings.Cards.ContainsKey));
        if (!result.IsWon)
        {
            tasks.BreakStreak(player);
            return;
        }

        statistics.Wins++;
        statistics.ThreeStarWins += result.Stars == BEST ? 1 : 0;
        // Tutorial wins count here as well, unlike the campaign deed, which FinishCamp notes for
        // camps only.
        foreach (AchievableType deed in (AchievableType[])[
                     player.Faction == Faction.Skarn ? AchievableType.WinSkarnPVE : AchievableType.WinBraskPVE,
                     AchievableType.WinBattlePVE, AchievableType.WinBattleAny, AchievableType.BattleWin,
                     AchievableType.BattlesCompleteFaction, AchievableType.BattleWinFaction, AchievableType.WinStreakOr])
            tasks.Note(request, deed, Factions.FactionToInt(player.Faction), player.Faction);
    }
}
