using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>Finds players of the opposing faction with similar trophies.</summary>
internal sealed class Matchmaker(DesignTables tables, Households households, Hub hub)
{
    private const int WINDOW = 150, LEAST_CHOICE = 5;

    /// <summary>A running game sends a request far more often than this.</summary>
    private const int OFFLINE_AFTER = 5 * MINUTE;

    /// <summary>
    /// Simulated players' headquarters are at most so many levels above the player's. Few battles against higher ones can be won, and a
    /// base holds against half of the raiders who are two levels ahead, but against few of those with more.
    /// </summary>
    private const int INVADERS_ABOVE = 6, RAIDERS_ABOVE = 2;

    /// <summary>Simulated players are met on the side that they prefer.</summary>
    private const string RIVALS = """
        select userid, a.simulated as IsSimulated, p.trophies, abs(p.trophies - @trophies) as Distance
        from (select userid, alliance_id, faction, case @enemy when 1 then trophies0 else trophies1 end as trophies from player) p
            join account a using (userid)
        where userid <> @UserId and (@AllianceId is null or p.alliance_id is not @AllianceId)
            and case a.simulated when 1 then p.faction = @enemy else a.last_seen between 1 and @offline and a.name <> @UNNAMED || userid end
        order by Distance, userid
        """;

    /// <summary>
    /// Takes a snapshot of an opponent for the player's map, or returns null if there is none. Real players come first; the simulated
    /// ones fill the gaps between them.
    /// </summary>
    public Opponent? FindInvader(Transaction data, Player player, long now)
    {
        Side side = player.Played;
        Faction enemy = Factions.OppositeFaction(player.Faction);

        // Whoever can't be attacked by real players doesn't attack them either.
        bool isOpen = Shields.IsPastTutorial(player);
        HashSet<string?> excluded = [.. side.RecentOpponents, .. side.Invasions.Values.Select(invasion => invasion.Opponent?.UserId), .. hub.Connected];
        Rival[] rivals = TakeNearest(List(data, player, player.Faction, INVADERS_ABOVE, now).Where(rival =>
            !excluded.Contains(rival.UserId)
                && (rival.IsSimulated || isOpen && Shields.IsOpenToAttack(tables, PlayerStore.Load(data, rival.UserId)!, enemy, now))));
        if (rivals.OrderBy(rival => rival.IsSimulated).ThenBy(_ => Dice.Shared.Next()).FirstOrDefault() is not { } chosen)
            return null;

        side.RememberOpponent(chosen.UserId);
        return Opponent.Of(tables, households.Visit(data, chosen.UserId, enemy, now)!, player, now);
    }

    /// <summary>Returns the id of a simulated player who attacks one of the player's bases, or null if there is none.</summary>
    public string? FindRaider(Transaction data, Player player, Faction faction, Chance chance, long now)
    {
        HashSet<string> recent = [.. player[faction].Raids.Select(raid => raid.AttackerId)];
        Rival[] rivals = TakeNearest(List(data, player, faction, RAIDERS_ABOVE, now).Where(rival => rival.IsSimulated && !recent.Contains(rival.UserId)));
        return rivals.Length == 0 ? null : chance.Pick(rivals).UserId;
    }

    private IEnumerable<Rival> List(Transaction data, Player player, Faction faction, int mostAbove, long now)
    {
        int highest = new Home(tables, player[faction]).HqLevel + mostAbove;
        return data.All<Rival>(RIVALS, new
        {
            player.UserId,
            player.AllianceId,
            enemy = (int)Factions.OppositeFaction(faction),
            trophies = player[faction].Trophies,
            offline = now - OFFLINE_AFTER,
            PlayerNameRules.UNNAMED,
        }).Where(rival => !rival.IsSimulated || SimulatedPlayer.GetHqLevel(rival.Trophies) <= highest);
    }

    /// <summary>Widens the window in steps until there is enough choice.</summary>
    private static Rival[] TakeNearest(IEnumerable<Rival> byDistance)
    {
        int window = WINDOW;
        return
        [
            .. byDistance.TakeWhile((rival, found) =>
            {
                while (found < LEAST_CHOICE && rival.Distance > window)
                    window += WINDOW;
                return rival.Distance <= window;
            }),
        ];
    }

    private sealed class Rival
    {
        public string UserId { get; init; } = "";
        public bool IsSimulated { get; init; }
        public int Trophies { get; init; }
        public int Distance { get; init; }
    }
}
