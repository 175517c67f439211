namespace Ironvale.Server;

/// <summary>Records attacks on players and applies their losses once, when they next visit their base.</summary>
internal sealed class Raids(DesignTables tables, Spoils spoils, TaskBook tasks)
{
    /// <summary>The part of a report that names the attacker and the trophies at stake.</summary>
    /// <param name="gained">The trophies that this battle has already brought the attacker.</param>
    public static Raid Begin(Transaction data, Player attacker, Side defender, int stars, long at, int gained = 0)
    {
        int own = Math.Max(0, defender.Trophies + defender.Raids.Sum(raid => raid.Trophies)), other = attacker.Played.Trophies - gained;
        return new Raid
        {
            AttackerId = attacker.UserId,
            AttackerName = attacker.Name,
            AttackerFaction = attacker.Faction,
            AttackerAlliance = AllianceRecords.FindName(data, attacker.AllianceId),
            Level = attacker.Level,
            Tier = attacker.Played.Tier,
            Stars = stars,
            Trophies = stars > 0 ? -Trophies.GetLoss(own, other) : Trophies.GetWin(own, other),
            At = at,
        };
    }

    /// <summary>An attacker who was shown a base keeps their loot, but a shield raised since then still protects its owner.</summary>
    public void Add(Request request, Opponent victim, BattleResult result, BattleRewards rewards, int replayId)
    {
        Player? player = PlayerStore.Load(request.Data, victim.UserId);
        if (player == null || victim.UserId == request.Player.UserId || Shields.IsShielded(tables, player[victim.Faction], request.Now))
            return;

        Side side = player[victim.Faction];
        Raid raid = Begin(request.Data, request.Player, side, result.Stars, request.Now, rewards.Trophies) with
        {
            Destroyed = result.Destroyed,
            Deployed = result.Deployed,
            Injured = result.Injured,
            Metal = rewards.Metal,
            Oil = rewards.Oil,
            Gold = rewards.Gold,
            ReplayId = replayId,
        };
        side.Raids.Add(raid);

        // A simulated player never collects reports; their raids only lower their stores for a day.
        if (SimulatedPlayer.Has(player.UserId))
            side.Raids.RemoveAll(old => old.At < request.Now - Durations.DAY);
        else
            Shields.Note(side, raid);
        PlayerStore.Save(request.Data, player);
    }

    /// <summary>Applies the raids on the played base and moves them to its log.</summary>
    public void Settle(Request request)
    {
        Side side = request.Player.Played;
        int tier = side.Tier;
        foreach (Raid raid in side.Raids.OrderBy(raid => raid.At))
            Settle(request, raid);
        side.Raids.Clear();

        // The client only learns how many trophies are left, and would miss a tier that was reached in between.
        side.Tier = Math.Max(tier, tables.PvpRanks.GetTier(side.Trophies));
    }

    private void Settle(Request request, Raid raid)
    {
        Player player = request.Player;
        var losses = new BattleRewards
        {
            Metal = Take(CurrencyType.Metal, raid.Metal),
            Oil = Take(CurrencyType.Oil, raid.Oil),
            Gold = Take(CurrencyType.Gold, raid.Gold),
            Trophies = spoils.ChangeTrophies(player.Played, raid.Trophies),
        };
        if (raid.Stars == 0)
        {
            player.Played.Statistics.Defenses++;
            tasks.Note(request, AchievableType.BaseDefenseOr, Factions.FactionToInt(player.Faction), player.Faction);
        }

        BattleLog.Add(request, raid, losses);

        long Take(CurrencyType currency, long amount)
        {
            FactionCurrency slot = Currencies.ConvertCurrency(currency, player.Faction);
            long guarded = tables.ResourceStealing.GetForLevel(new Home(tables, player.Played).HqLevel)?.Protected(slot) ?? 0;
            long stored = Math.Clamp(player.Wallet[slot] - guarded, 0, amount);
            player.Wallet.Change(slot, -stored, "raid of " + raid.AttackerId);
            return stored + TakeFromProducers(player, currency, amount - stored, request.Now);
        }
    }

    /// <summary>What the storage lacks above its protected amount is taken from uncollected production.</summary>
    private long TakeFromProducers(Player player, CurrencyType currency, long amount, long now)
    {
        var home = new Home(tables, player.Played);
        long left = amount;
        foreach ((_, Building building, BuildingData row) in home.InForce)
        {
            if (left <= 0 || !tables.ResourceProduction.TryGet(row.m_FullName, out ResourceProduction? producer) || producer.m_ProductionType != currency)
                continue;
            home.AccrueProduction(building, now);
            long taken = Math.Min(left, (long)building.Produced);
            building.Produced -= taken;
            left -= taken;
        }

        return amount - left;
    }
}
