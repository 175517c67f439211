/*
 * Creates two alliances from each charter, one per faction, and fills them with simulated players
 * who have none yet. For each, Insert must run before Staff, which needs the new id. The charters
 * are listed by falling trophy minimum, and that order matters: Staff takes players out of the
 * free pool, so the demanding alliances choose before those that accept anyone. Random choices
 * draw on branches of the world's seed, named by purpose and number.
 */
using System.Text.Json;

namespace Ironvale.Server;

/// <summary>Founds the simulated alliances of a new world, and staffs them with simulated players.</summary>
internal sealed class AllianceFounders(DesignTables tables, Phrasebook phrasebook, WorldSeed seed)
{
    /// <summary>
    /// Sides count from 0 but stored factions from 1, so side 1 selects faction 2 and compares
    /// trophies1. Sorting by userid gives the later shuffle a fixed starting order.
    /// </summary>
    private const string FREE = """
        select userid from player p join account a using (userid)
        where a.simulated = 1 and p.faction = @side + 1 and p.alliance_id is null
            and case @side when 0 then p.trophies0 else p.trophies1 end >= @MinTrophies
        order by userid
        """;

    /// <summary>
    /// The alliances of each faction. Every language has an open one for newcomers, and about forty players a faction stay free for the
    /// alliances that players found.
    /// </summary>
    private static readonly Charter[] s_Charters =
    [
        new("en", 2500, 8, true), new("en", 2000, 9), new("zh-CN", 1600, 8, true), new("en", 1250, 12), new("es-US", 900, 8),
        new("en", 600, 14, true), new("ja", 400, 9), new("fr", 200, 9, true), new("en", 100, 17), new("de", 50, 10),
        new("en", 0, 13, true), new("en", 0, 28), new("en", 0, 21), new("fr", 0, 14), new("de", 0, 16),
        new("ko", 0, 12), new("ja", 0, 12), new("zh-CN", 0, 14), new("zh-TW", 0, 10), new("es-US", 0, 14),
    ];

    public void Found(Transaction data, long now)
    {
        Chance world = seed.Get(data)["alliance"];
        int[] banners = [.. world["banners"].Shuffle(Enumerable.Range(0, AllianceBanners.COUNT))];
        // Even numbers are side 0 and odd ones side 1 of the same charter: 7 gives charter 3 and
        // side 1.
        foreach (int number in Enumerable.Range(0, 2 * s_Charters.Length))
        {
            Charter charter = s_Charters[number / 2];
            int side = number % 2;
            // The second faction's alliance is a little smaller, though not below FEWEST: a size
            // of 12 with a draw of 2 becomes 10 if FEWEST allows it.
            if (side == 1)
                charter = charter with { Size = Math.Max(CrewChanges.FEWEST, charter.Size - world[number]["size"].Between(1, 3)) };
            // The remainder starts the shuffled banners over if there are more alliances than
            // banners.
            int id = Insert(data, charter, side, banners[number % banners.Length], world[number], now);
            Staff(data, id, charter, side, world[number], now);
        }
    }

    private static void Staff(Transaction data, int id, Charter charter, int side, Chance chance, long now)
    {
        int officers = chance["officers"].Between(1, 3);
        // The update runs once for each element of the array. The shuffle decides who is taken,
        // fewer than Size if the pool runs short; the sort then makes the highest userid the
        // leader. With 2 officers, positions 1 and 2 get that rank and the rest are soldiers. The
        // leader joined 200 days ago, so nobody has served longer.
        data.Change(
            "update player set alliance_id = @id, alliance_rank = @rank, alliance_joined = @joined where userid = @userId",
            chance["members"].Shuffle(data.All<string>(FREE, new { side, charter.MinTrophies })).Take(charter.Size).OrderDescending(StringComparer.Ordinal)
                .Select((userId, i) => new
                {
                    id,
                    userId,
                    rank = i == 0 ? AllianceRank.LEADER
                        : i <= officers ? AllianceRank.OFFICER
                        : AllianceRank.SOLDIER,
                    joined = now - (i == 0 ? 200 : chance[userId].Between(3, 200)) * Durations.DAY,
                }).ToArray());
    }

    private int Insert(Transaction data, Charter charter, int side, int banner, Chance chance, long now)
    {
        // One generator serves the whole loop, so each rejected name is followed by a further draw
        // instead of the same one again.
        Random dice = chance["name"].ToRandom();
        string name;
        do
            name = RandomNames.DrawAlliance(dice.Next);
        while (tables.BannedWords.ContainsBannedWord(name)
               || data.First<bool>("select count(*) from alliance where folded_name = lower(@name)", new { name }));

        // The alliances of one language take the mottos in turn.
        int language = Languages.Codes.ToList().IndexOf(charter.Language);
        // Each alliance already stored in the language moves the turn on by one, so its second
        // alliance is one motto after its first. The language's index shifts the starting point,
        // so that languages don't all begin with the same turn.
        int turn = language + data.First<int>("select count(*) from alliance where language = @language", new { language });
        // The agenda keeps the charter's size as the number of simulated members to grow to, also
        // when Staff found too few.
        return (int)data.Insert(
            """
            insert into alliance (name, folded_name, faction, private, min_trophies, language, banner, description, created, simulated, agenda)
            values (@name, lower(@name), @side, @IsPrivate, @MinTrophies, @language, @banner, @motto, @now, 1, @agenda)
            """,
            new
            {
                name,
                side,
                charter.IsPrivate,
                charter.MinTrophies,
                language,
                banner,
                motto = phrasebook.GetMotto(charter.Language, turn),
                now,
                agenda = JsonSerializer.Serialize(new Agenda { Size = charter.Size }),
            });
    }

    /// <summary>
    /// A record, so that Found can use "with" to make a smaller copy for the second faction and
    /// leave the shared charter unchanged.
    /// </summary>
    private sealed record Charter(string Language, int MinTrophies, int Size, bool IsPrivate = false);
}
