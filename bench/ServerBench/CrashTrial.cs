using System.Text.Json;

namespace Ironvale.ServerBench;

/// <summary>
/// Repeatedly kills the server while players buy, build and open crates. Afterwards every acknowledged request must have taken effect
/// exactly once, and every balance must add up.
/// </summary>
public static class CrashTrial
{
    private const int PLAYERS = 4;
    private const int LONGEST_LIFE = 1000;

    /// <summary>Free crates have no wait and all players are rich, so that there is always something to do.</summary>
    private const string SETTINGS = """
        {
          "freeCrateHours": 0,
          "newAccount": {
            "currency": { "HardCurrency": 1000000, "Oil": 1000000, "Unit": 300 },
            "cards": ["Troop_Deckhand"], "keys": [100],
            "welcomeMail": { "title": "", "description": "", "credits": 1 }
          }
        }
        """;

    /// <summary>Returns the number of acknowledged requests; throws if any was lost or applied twice.</summary>
    public static async Task<int> Run(int rounds, int seed, Action<int>? onRound = null)
    {
        var random = new Random(seed);
        using var server = new ServerProcess(SETTINGS);
        server.Start();
        using var stop = new CancellationTokenSource();
        CrashPlayer[] players = [.. Enumerable.Range(0, PLAYERS).Select(i => new CrashPlayer(server.Address, seed + i))];
        foreach (CrashPlayer player in players)
            await player.Begin();

        Task playing = Task.WhenAll(players.Select(player => Task.Run(() => player.PlayUntil(stop.Token))));
        for (int round = 1; round <= rounds && !playing.IsCompleted; round++)
        {
            await Task.Delay(random.Next(LONGEST_LIFE));
            server.Kill();
            server.Start();
            onRound?.Invoke(round);
        }

        stop.Cancel();
        await playing;
        foreach (CrashPlayer player in players)
            await player.Check();
        return players.Sum(player => player.Acknowledged);
    }

    /// <summary>Plays continuously and tracks the state it expects.</summary>
    private sealed class CrashPlayer(Uri server, int seed)
    {
        private const string POST = "BDef_TankTrap";
        private const int POST_STEP = 4;
        private const int ROWS = 3;
        private const int DIAMONDS = 0;
        private const int OIL = 2;

        private readonly Random m_Random = new(seed);
        private readonly ScriptedPlayer m_Player = new(server) { Attempts = 1000 };
        private SortedDictionary<int, string> m_Buildings = [];
        private long[] m_Wallet = [];
        private int m_Cards;
        private int m_Purchases;
        private readonly List<int> m_Posts = [];
        private int m_Upgrades;

        public int Acknowledged { get; private set; }

        public async Task Begin()
        {
            JsonElement user = (await m_Player.Login()).GetProperty("user");
            m_Wallet = ReadWallet(user.GetProperty("currency"));
            m_Buildings = ReadBuildings(user);
        }

        public async Task PlayUntil(CancellationToken stop)
        {
            while (!stop.IsCancellationRequested)
            {
                switch (m_Random.Next(5))
                {
                    case 0:
                        await Build();
                        break;
                    case 1 or 2:
                        await Buy();
                        break;
                    default:
                        Take((await m_Player.Send(Routes.STORE_OPEN_CARGO, new { crateIndex = 4 })).GetProperty("cargo_item"));
                        break;
                }

                Acknowledged++;
            }
        }

        public async Task Check()
        {
            JsonElement offers = (await m_Player.Send(Routes.STORE_GET_LIST, new { dev_current_ts = 0 })).GetProperty("storeitems_available");
            JsonElement box = offers.EnumerateArray().Single(offer => offer.GetProperty("storeitem_id").GetString() == "Box");
            JsonElement user = (await m_Player.Login()).GetProperty("user");
            JsonElement card = user.GetProperty("units").EnumerateObject().Select(unit => unit.Value)
                .Single(unit => unit.GetProperty("coreid").GetString() == "Troop_Deckhand");
            Compare("purchases", m_Purchases, box.GetProperty("cur_count").GetInt32());
            Compare("cards", m_Cards, card.GetProperty("amount").GetInt32());
            Compare("buildings", string.Join(' ', m_Buildings), string.Join(' ', ReadBuildings(user)));
            Compare("wallet", string.Join(' ', m_Wallet), string.Join(' ', ReadWallet(user.GetProperty("currency"))));
            m_Player.Dispose();
        }

        private static long[] ReadWallet(JsonElement amounts) => [.. amounts.EnumerateArray().Select(amount => amount.GetInt64())];

        private static SortedDictionary<int, string> ReadBuildings(JsonElement user) => new(
            user.GetProperty("buildings").EnumerateObject().ToDictionary(
                building => int.Parse(building.Name), building => building.Value.GetProperty("buildingType").GetString()!));

        private static void Compare<T>(string what, T expected, T found)
        {
            if (!Equals(expected, found))
                throw new InvalidOperationException($"The {what} do not add up: expected {expected}, found {found}");
        }

        private async Task Buy()
        {
            JsonElement reply = await m_Player.Send(Routes.STORE_PURCHASE_ITEM, new { id = "Box" });
            m_Wallet[DIAMONDS] -= reply.GetProperty("cost").GetInt64();
            m_Purchases++;
            Take(reply.GetProperty("cargo_item"));
        }

        /// <summary>Places wall posts in spaced rows; once the land is full, upgrades them in turn.</summary>
        private async Task Build()
        {
            float x = -11.5f + m_Posts.Count % ROWS * POST_STEP;
            float z = -21.5f + m_Posts.Count / ROWS * POST_STEP;
            if (m_Posts.Count < ROWS * ROWS)
            {
                JsonElement reply = await m_Player.Send(
                    Routes.USER_BASE_START_CONSTRUCTION, new { buildingType = POST + "01", x, y = 0, z, instantBuild = 0, topUp = 0 });
                m_Posts.Add(reply.GetProperty("buildingID").GetInt32());
                m_Buildings.Add(m_Posts[^1], POST + "01");
            }
            else
            {
                int id = m_Posts[m_Upgrades % m_Posts.Count];
                string next = CardNames.FullName(POST, m_Upgrades++ / m_Posts.Count + 2);
                if (m_Upgrades >= m_Posts.Count * (SmallDesign.POST_LEVELS - 1))
                    return;

                await m_Player.Send(Routes.USER_BASE_START_UPGRADE, new { id, buildingType = next, x, z, instantBuild = 0, topUp = 0 });
                m_Buildings[id] = next;
            }

            m_Wallet[OIL] -= SmallDesign.POST_OIL;
        }

        private void Take(JsonElement crate)
        {
            JsonElement drops = crate.GetProperty("dropTableResult");
            foreach ((int slot, long amount) in ReadWallet(drops.GetProperty("cur_added")).Index())
                m_Wallet[slot] += amount;
            m_Cards += drops.GetProperty("cards").EnumerateArray().Sum(card => card.GetProperty("quantity").GetInt32());
        }
    }
}
