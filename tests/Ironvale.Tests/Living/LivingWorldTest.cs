/*
 * Gives the tests of the living world a server of their own, the shared design tables and helpers
 * to read JSON replies. The server starts at the first use of Server, which is usually in
 * NewPlayer, and Adjust is called at that moment. NewPlayer logs a player in over the network and
 * then edits the stored state through Change, which loads, alters and saves it in one run of the
 * ledger. MoveIn replaces one side's base with a generated one, and is also used by tests that run
 * the whole game.
 */
using System.Text.Json;

namespace Ironvale.Tests;

/// <summary>A server with the real design data and its simulated players, reached by scripted players. Its clock moves only when told to.</summary>
public abstract class LivingWorldTest : IDisposable
{
    /// <summary>A Monday at 15:00 UTC.</summary>
    private const long START = 1_799_074_800;

    /// <summary>
    /// Must stay above Tables and Texts: static initialisers run in the order of the text, and both
    /// read it.
    /// </summary>
    private static readonly SheetPack s_Sheets = new(Path.Combine(Resources.Folder, "sheets"));

    private readonly string m_Folder = Directory.CreateTempSubdirectory("ironvale-living-").FullName;
    private readonly List<ScriptedPlayer> m_Players = [];

    protected static DesignTables Tables { get; } = new(s_Sheets, Assert.Fail);

    protected static LanguageSource Texts { get; } = new(s_Sheets.Read(LanguageSource.NAME)!);

    /// <summary>
    /// Created once, on first use. Whatever Adjust reads must be set before that, or it has no
    /// effect on the server.
    /// </summary>
    protected GameServer Server => field ??= Start();

    public void Dispose()
    {
        // The players go before the server they talk to, and the folder last, as the server keeps
        // its data there.
        m_Players.ForEach(player => player.Dispose());
        Server.Dispose();
        Directory.Delete(m_Folder, true);
        GC.SuppressFinalize(this);
    }

    protected static JsonElement[] Items(JsonElement parent, string name) => [.. parent.GetProperty(name).EnumerateArray()];

    protected static string Text(JsonElement parent, string name) => parent.GetProperty(name).GetString()!;

    protected static int Number(JsonElement parent, string name) => parent.GetProperty(name).GetInt32();

    protected virtual ServerOptions Adjust(ServerOptions options) => options;

    /// <summary>A named player of the heroes' faction, past the tutorial, whose bases are generated ones.</summary>
    protected async Task<ScriptedPlayer> NewPlayer(int hqLevel = 4, int trophies = 300)
    {
        var player = new ScriptedPlayer(Server.Address);
        // Added before the login, so Dispose also reaches a player whose login fails. The count
        // then gives the name: the first is "Tester 1".
        m_Players.Add(player);
        await player.Login();
        await player.Send(Routes.USER_SET_USERNAME, new { newName = $"Tester {m_Players.Count}" });
        await Change(player, state =>
        {
            state.Wallet.Amounts.AsSpan().Fill(1_000_000);
            foreach (Faction faction in (Faction[])[Faction.Brask, Faction.Skarn])
                MoveIn(state, new GeneratedBase(faction, hqLevel, Variant: 0), trophies, Server.Clock.Now);
        });
        return player;
    }

    private protected Task Change(ScriptedPlayer player, Action<Player> change) => Server.Ledger.Run(data =>
    {
        Player state = PlayerStore.Load(data, player.UserId)!;
        change(state);
        PlayerStore.Save(data, state);
    });

    internal static void MoveIn(Player player, GeneratedBase generated, int trophies, long now)
    {
        BasePlan plan = generated.Plan(Tables);
        Side side = player[generated.Faction];
        // Without this the buildings the player already has would stand among those of the plan.
        side.Buildings.Clear();
        foreach (PlacedBuilding placed in plan.Buildings)
            player.AddBuilding(placed.Building, placed.X, placed.Z, now);
        side.BaseArea = plan.AreaLevel;
        side.Traps = TrapNetwork.Of([.. plan.Walls]);
        side.Trophies = trophies;
        side.Areas.UnionWith([2, 3]);
    }

    private GameServer Start() => SharedWorlds.Start(Adjust(new ServerOptions
    {
        DataFolder = m_Folder, Sheets = s_Sheets, Developer = true, SkipTutorial = true, StartTime = UnixTime.ToDate(START), ClockSpeed = 0,
    }));
}
