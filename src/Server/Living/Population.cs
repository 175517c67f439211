/*
 * Creates the missing rows of the simulated players and brings all of them up to date at each
 * tick. Every value is computed from the world seed, the player's number and the current time
 * rather than from the previous tick, so ticks may be repeated or left out. Add inserts an account
 * and a bare player row; Describe then supplies the figures that REFRESH writes over old and new
 * rows alike.
 */
using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>
/// Keeps the rows of the simulated players, so that boards, searches and alliances find them like real ones. The rows hold only what
/// queries need; <see cref="Households"/> adds the rest.
/// </summary>
internal sealed class Population(DesignTables tables, ServerOptions options, WorldSeed seed) : IWorldActivity
{
    /// <summary>
    /// A stored last_seen survives if it lies between the computed one and now. With 1000 computed
    /// and now at 5000, a stored 3000 stays, while 0 or 6000 becomes 1000.
    /// </summary>
    private const string REFRESH = """
        update player set level = @level, trophies0 = @trophies0, trophies1 = @trophies1, tier0 = @tier0, tier1 = @tier1,
            side0 = json_set(side0, '$.Exp', @exp0), side1 = json_set(side1, '$.Exp', @exp1)
        where userid = @UserId;
        update account set last_seen = iif(last_seen between @lastSeen and @now, last_seen, @lastSeen) where userid = @UserId
        """;

    public int Interval => 15 * MINUTE;

    /// <summary>Returns null for the id of a real player.</summary>
    public SimulatedPlayer? Find(Transaction data, string userId) =>
        SimulatedPlayer.TryGetNumber(userId, out int number) ? new SimulatedPlayer(number, seed.Get(data)["player"][number]) : null;

    public void Tick(Transaction data, long now)
    {
        if (!options.IsPopulated)
            return;

        // Must use the same keys as Find, or the rows would disagree with the player that Find
        // returns for the same id.
        Chance world = seed.Get(data)["player"];
        SimulatedPlayer[] players = [.. Enumerable.Range(1, SimulatedPlayer.COUNT).Select(number => new SimulatedPlayer(number, world[number]))];
        HashSet<string> known = [.. data.All<string>("select userid from account where simulated = 1")];
        foreach (SimulatedPlayer player in players.Where(player => !known.Contains(player.UserId)))
            Add(data, player, now);
        data.Change(REFRESH, players.Select(player => Describe(player, now)).ToArray());
    }

    /// <summary>
    /// Call only for an id without an account: the insert tolerates a taken name, not a taken id.
    /// The row's last_seen of 0 is replaced by REFRESH in the same tick.
    /// </summary>
    private void Add(Transaction data, SimulatedPlayer player, long now)
    {
        Random dice = player.Chance["name"].ToRandom();
        string region = player.Chance["region"].Pick(Region.All).Code;
        string name;
        // A taken folded name inserts nothing and returns 0, so the loop draws the next name from
        // the same seeded generator until one is free.
        do
            name = RandomNames.DrawPlayer(tables, player.Faction, dice.Next);
        while (!TryAddAccount());

        PlayerStore.Add(data, new Player { UserId = player.UserId, Name = name, Faction = player.Faction, Belongings = new(), Sides = [new(), new()] });

        bool TryAddAccount() => data.Change(
            """
            insert into account (userid, name, folded_name, region, created, last_seen, simulated, seed)
            values (@UserId, @name, @folded, @region, @now, 0, 1, @Number) on conflict (folded_name) do nothing
            """,
            new { player.UserId, name, folded = name.ToLowerInvariant(), region, now, player.Number }) > 0;
    }

    /// <summary>
    /// The property names must match the parameters in REFRESH. The level follows the better of the
    /// two factions, while each side's experience follows its own trophies.
    /// </summary>
    private object Describe(SimulatedPlayer player, long now)
    {
        int trophies0 = player.GetTrophies(Faction.Brask, now), trophies1 = player.GetTrophies(Faction.Skarn, now);
        return new
        {
            player.UserId,
            level = GetLevel(Math.Max(trophies0, trophies1)),
            trophies0,
            trophies1,
            tier0 = tables.PvpRanks.GetTierAfter(1, trophies0),
            tier1 = tables.PvpRanks.GetTierAfter(1, trophies1),
            exp0 = GetExp(trophies0),
            exp1 = GetExp(trophies1),
            now,
            lastSeen = player.GetLastSeen(now),
        };

        int GetLevel(int trophies) => TypicalPlayer.GetLevel(SimulatedPlayer.GetHqLevel(trophies)) + player.Chance["level"].Between(0, 1);

        // The fraction stays below 1, so the result falls short of the full step to the next
        // level: a total of 1000, a step of 400 and a fraction of 0.25 give 1100. A level without
        // a row gives 0.
        int GetExp(int trophies) =>
            tables.PlayerProgression.Get(GetLevel(trophies)) is { } row ? (int)(row.m_TotalXP + row.m_XPToNext * player.Chance["exp"].Fraction) : 0;
    }
}
