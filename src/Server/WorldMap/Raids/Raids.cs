namespace Ironvale.Server;

/// <summary>Records attacks on players and applies their losses once, when they next visit their base.</summary>
internal sealed class Raids(DesignTables tables, Spoils spoils, TaskBook tasks)
{
    /// <summary>An attacker who was shown a base keeps their loot, but a shield raised since then still protects its owner.</summary>
    public void Add(Request request, Opponent victim, BattleResult result, BattleRewards rewards, int replayId)
    {
        Player? player = PlayerStore.Load(request.Data, victim.UserId);
        if (player == null || victim.UserId == request.Player.UserId || Shields.IsShielded(tables, player[victim.Faction], request.Now))
            return;

        Player attacker = request.Player;
        Side side = player[victim.Faction];
        int own = side.Trophies;
        int other = attacker.Played.Trophies;
        var raid = new Raid
        {
            AttackerId = attacker.UserId,
            AttackerName = attacker.Name,
            AttackerFaction = attacker.Faction,
            AttackerAlliance = attacker.AllianceId is { } id ? AllianceRecords.Find(request.Data, id)?.Name ?? "" : "",
            Level = attacker.Level,
            Tier = attacker.Played.Tier,
            Stars = result.Stars,
            Destroyed = result.Destroyed,
            Deployed = result.Deployed,
            Metal = rewards.Metal,
            Oil = rewards.Oil,
            Gold = rewards.Gold,
            Trophies = result.IsWon ? -Trophies.GetLoss(own, other) : Trophies.GetWin(own, other),
            ReplayId = replayId,
            At = request.Now,
        };
        side.Raids.Add(raid);

        // A simulated player never collects reports; their raids only lower their stores for a day.
        if (SimulatedPlayer.TryGetNumber(player.UserId, out _))
            side.Raids.RemoveAll(old => old.At < request.Now - Durations.DAY);
        else
            Shields.Note(side, raid);
        PlayerStore.Save(request.Data, player);
    }

    /// <summary>Returns the raid reports for the response.</summary>
    public object[] Settle(Request request)
    {
        Side side = request.Player.Played;
        object[] reports = [.. side.Raids.Select(raid => Settle(request, raid))];
        side.Raids.Clear();
        return reports;
    }

    private object Settle(Request request, Raid raid)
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

        return BattleLog.Add(request, raid, losses);

        long Take(CurrencyType currency, long amount)
        {
            FactionCurrency slot = Currencies.ConvertCurrency(currency, player.Faction);
            long stored = Math.Min(amount, player.Wallet[slot]);
            player.Wallet.Change(slot, -stored, "raid of " + raid.AttackerId);
            return stored + TakeFromProducers(player, currency, amount - stored, request.Now);
        }
    }

    /// <summary>Whatever the storage no longer holds is taken from uncollected production.</summary>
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
