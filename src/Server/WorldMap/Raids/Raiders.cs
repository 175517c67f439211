using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>Plans the simulated raids of a player's absence, and turns them into reports one after another.</summary>
internal sealed class Raiders(DesignTables tables, Households households, Matchmaker matchmaker, Replays replays, WorldSeed seed)
{
    private const int LOWEST_HQ = 3;
    private const int QUIET = 4 * HOUR, USUAL_PAUSE = 10 * HOUR, SHORTEST_PAUSE = 4 * HOUR, LONGEST_PAUSE = 2 * USUAL_PAUSE - SHORTEST_PAUSE;

    /// <summary>Lays siege to each of the player's bases that was left alone for long enough.</summary>
    public void Plan(Transaction data, Player player, long lastSeen, long now)
    {
        foreach (Faction faction in (Faction[])[Faction.Brask, Faction.Skarn])
        {
            Side side = player[faction];
            long left = Math.Max(lastSeen, side.LastLogin);
            side.LastLogin = now;
            var home = new Home(tables, side);
            if (lastSeen == 0 || !Shields.IsPastTutorial(player) || home.HqLevel < LOWEST_HQ)
                continue;

            long[] times = [.. ListTimes(seed.Get(data)[player.UserId][(int)faction], left, now)];
            if (times.Length > 0)
            {
                side.Siege = new Siege
                {
                    Site = Snapshots.Take(tables, player, faction, now) with { Buildings = Snapshots.GetBuildings(home, left) },
                    Finished = Snapshots.GetFinished(home, left, now),
                    Times = [.. (side.Siege?.Times ?? []).Concat(times).TakeLast(Shields.RAIDS_PER_ABSENCE)],
                };
            }
        }
    }

    /// <summary>Returns the next raid that no shield prevents, on the played base first; null when the sieges are over.</summary>
    public Attack? FindNext(Transaction data, Player player)
    {
        foreach (Side side in player.Sides.OrderByDescending(side => side == player.Played))
        {
            while (side.Siege is { Times: [var at, ..] } siege)
            {
                if (!Shields.IsShielded(tables, side, at) && Prepare(data, player, siege.GetSite(at), at) is { } attack)
                    return attack;
                siege.Times.RemoveAt(0);
            }

            side.Siege = null;
        }

        return null;
    }

    /// <summary>Leaves the report for the player's next visit to the base. Without a fight, chance decides.</summary>
    public void Conclude(Transaction data, Player player, Attack attack, FoughtRaid? fought, long now)
    {
        BaseSnapshot site = attack.Order.Site;
        Side side = player[site.Faction];

        // A real attacker may have raised a shield during the fight.
        if (side.Siege?.Times.Remove(attack.At) != true || Shields.IsShielded(tables, side, attack.At))
            return;

        RaidOutcome outcome = fought?.Outcome ?? RaidFormula.Decide(tables, attack.Order);
        Raid raid = Raids.Begin(data, attack.Raider, side, outcome.Stars, attack.At) with
        {
            Destroyed = outcome.Destroyed,
            Deployed = outcome.Deployed,
            Injured = outcome.Injured,
            Metal = Take(site.Metal, outcome.Metal),
            Oil = Take(site.Oil, outcome.Oil),
            Gold = Take(site.Gold, outcome.Gold),
            ReplayId = fought == null ? BattleSite.NO_REPLAY : replays.Keep(data, attack.Raider.UserId, player.UserId, fought, now),
        };
        side.Raids.Add(raid);
        Shields.Note(side, raid);
        side.Siege.Site = Snapshots.Reduce(tables, side.Siege.Site, raid);

        int Take(int offered, float fraction) => outcome.Stars == 0 ? 0 : RaidLoot.GetWon(offered, fraction);
    }

    /// <summary>Only the end of a long absence is looked at, so a month costs no more than a week.</summary>
    private static IEnumerable<long> ListTimes(Chance chance, long left, long now)
    {
        long start = Math.Max(left + QUIET, now - Shields.RAIDS_PER_ABSENCE * LONGEST_PAUSE);
        for (long at = start + chance[start].Between(0, USUAL_PAUSE); at < now; at += chance[at].Between(SHORTEST_PAUSE, LONGEST_PAUSE))
            yield return at;
    }

    private Attack? Prepare(Transaction data, Player player, BaseSnapshot site, long at)
    {
        Chance chance = seed.Get(data)[player.UserId]["raid"][at];
        if (matchmaker.FindRaider(data, player, site.Faction, chance["raider"], at) is not { } raiderId)
            return null;

        Player raider = households.Visit(data, raiderId, Factions.OppositeFaction(site.Faction), at)!;
        int hqLevel = new Home(tables, raider.Played).HqLevel;
        SquadData[] cards =
            [.. raider.Played.Statistics.LastSquad.Select(name => tables.GetCard(CardNames.NameLevelToID(name, raider.Belongings.Cards[name].Level))!)];
        return new Attack(raider, at, new RaidOrder
        {
            Site = hqLevel >= ResourceRules.FIRST_LEVEL_WITH_GOLD ? site : site with { Gold = 0 },
            AttackerName = raider.Name,
            Squad = [.. cards.OfType<SoldierData>().Select(card => card.m_FullName)],
            Spells = [.. cards.OfType<SpellData>().Select(card => card.m_FullName)],
            Landings = TypicalPlayer.GetRaidLandings(hqLevel, chance["patience"].Fraction),
            Seed = chance["battle"].Between(1, int.MaxValue - 1),
        });
    }

    /// <summary>A raid that is about to be decided.</summary>
    internal sealed record Attack(Player Raider, long At, RaidOrder Order);
}
