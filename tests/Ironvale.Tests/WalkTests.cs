/*
 * Starts the built program as a process of its own and lets it follow a walk file, then judges it
 * by exit code, output and the files it leaves. Launch builds the command line, Start adds the
 * options for a run without window and tutorial, and Play runs one walk to its end. The walks of
 * one test share a data folder, so a later one finds what an earlier one saved. End has to come
 * last for a process, as it reads the rest of the output and waits for the exit.
 */
using System.Diagnostics;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Text.Json.Nodes;
using Ironvale.Server.Tests;

namespace Ironvale.Tests;

/// <summary>The real program, driven by walks through pointer and keyboard input.</summary>
public sealed class WalkTests : IDisposable
{
    private const string KEY = "a key that both of them know";
    private const int LAST_LINES = 60;
    /// <summary>
    /// Skipped in the sound check, because the bytes of the header are not zero even in a silent
    /// file.
    /// </summary>
    private const int WAV_HEADER = 44;

    /// <summary>
    /// The path of the program is stored in the test assembly as metadata under this key. Single
    /// throws if the entry is missing or there twice.
    /// </summary>
    internal static string Program { get; } =
        typeof(WalkTests).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(data => data.Key == "Program").Value!;

    /// <summary>
    /// xUnit creates an instance per test case, so each case has a new folder and starts with a new
    /// player.
    /// </summary>
    private readonly string m_Folder = Directory.CreateTempSubdirectory("ironvale-walk-").FullName;
    private readonly SteadyCalendar m_Calendar = new();

    public void Dispose() => Directory.Delete(m_Folder, true);

    [Fact]
    public void The_first_start_in_a_window_leads_through_the_opening_battle_to_the_base()
    {
        string sound = Path.Combine(m_Folder, "sound.wav");
        using Process game = Launch("FirstStart", "--size", "960x540", "--shots", m_Folder, "--sound", sound);
        End(game);

        Texture home = Texture.Decode(File.ReadAllBytes(Path.Combine(m_Folder, "home.png")));
        // Four bytes make one pixel, so this counts the different colours. An empty or plain
        // window has far fewer than 5000.
        Assert.True(MemoryMarshal.Cast<byte, int>(home.Pixels).ToArray().Distinct().Count() > 5000, "The window shows no island");
        Assert.True(File.ReadAllBytes(sound).Skip(WAV_HEADER).Any(static sample => sample != 0), "The game was silent");
    }

    [Fact]
    public void What_a_new_player_builds_on_both_islands_is_there_on_the_second_day()
    {
        // The order matters: the second walk starts the program again on the data that the first
        // one left.
        Play("FirstDay");
        Play("SecondDay");
    }

    [Fact]
    public void A_new_player_opens_the_free_crate_levels_a_card_up_and_finds_both_after_a_restart()
    {
        Play("FirstCrate");
        Play("FirstCrateKept");
    }

    [Fact]
    public void A_new_player_wins_a_camp_buys_an_area_beats_an_invader_and_finds_it_all_after_a_restart()
    {
        Play("MainLoop");
        // Checked between the walks, before the second run can add to the records or send those
        // still queued.
        AssertRecordsAddUpToJournal();
        Play("MainLoopKept");
    }

    [Fact]
    public void The_first_camp_is_won_with_the_pointer_and_left_for_the_base()
    {
        using Process game = Start("FirstFight", "--fight", "Camp_B01", "--seed", "1");
        End(game);
    }

    [Theory]
    [InlineData("de", "960x540")]
    [InlineData("fr", "1440x1080")]
    [InlineData("fr", "1080x720")]
    [InlineData("ja", "2520x1080")]
    public void Every_page_can_be_read_and_used_in_small_tall_and_wide_windows(string language, string size)
    {
        Directory.CreateDirectory(Path.Combine(m_Folder, "player"));
        // Written before the start, so that the program finds the language when it loads its
        // preferences.
        File.WriteAllText(Path.Combine(m_Folder, "player", "preferences.json"), $$"""{ "Language": "{{language}}" }""");
        using Process game = Start("Pages", "--size", size);
        End(game);
    }

    [Fact]
    public void When_the_server_stops_the_player_is_notified_and_can_log_in_again()
    {
        // Port 0 lets the system choose a free port. The second server gets the port that was
        // chosen, so the game can reach it at the address it already has.
        GameServer server = StartServer(0);
        using Process game = Start("ServerGone", "--server", server.Address.ToString(), "--key", KEY);
        // The step is printed before it runs, so the server stops while the game is waiting for
        // the screen that reports it.
        ReadUntil(game, "[Walk] wait ServerScreen");
        server.Dispose();
        ReadUntil(game, "[Walk] hold");
        using GameServer again = StartServer(server.Address.Port);
        // The walk holds until it gets a line of input, which is sent only when the new server is
        // up.
        game.StandardInput.WriteLine();
        End(game);
    }

    /// <summary>Records that were still queued at the end count too; one that was being uploaded is in both places.</summary>
    private void AssertRecordsAddUpToJournal()
    {
        string data = Path.Combine(m_Folder, "player");
        var sinks = new SinkFiles(Path.Combine(data, "server"));
        IEnumerable<string> queued = Directory.GetFiles(data, "game_analytics*.data")
            .SelectMany(static file => Nrbf.Read<List<string>>(File.ReadAllBytes(file)));
        JsonNode[] changes =
        [
            .. sinks.GetStream("ironvale_analytics").Union(queued).Select(static line => JsonNode.Parse(line)!)
                .Where(static record => (string?)record["event_type"] == "currency_updated"),
        ];
        (FactionCurrency Slot, string Word)[] balances =
            [(FactionCurrency.HardCurrency, "diamonds"), (FactionCurrency.Oil, "oil_brask"), (FactionCurrency.Metal, "minerals_brask")];
        // For each currency the changes in the records must add up to the journal's sum for the
        // same player. The user is taken from the first record, so there has to be at least one
        // change.
        Assert.All(balances, balance => Assert.Equal(
            sinks.SumJournal((string)changes[0]["user_id"]!, balance.Slot), changes.Sum(record => (long)record[balance.Word + "_changed"]!)));
    }

    /// <summary>
    /// Each call uses the same world folder and key, so a server that is started again goes on with
    /// the players of the one before.
    /// </summary>
    private GameServer StartServer(int port) => GameServer.Start(new ServerOptions
    {
        DataFolder = Path.Combine(m_Folder, "world"),
        Sheets = new SheetPack(Path.Combine(Resources.Folder, "sheets")),
        ContentFolder = Path.Combine(Resources.Folder, "bundles"),
        Key = KEY,
        Port = port,
        StartTime = m_Calendar.Now,
        SkipTutorial = true,
    });

    private void Play(string walk)
    {
        using Process game = Start(walk, "--dev");
        End(game);
    }

    private Process Start(string walk, params string[] options) => Launch(walk, ["--headless", "--skip-tutorial", .. options]);

    private Process Launch(string walk, params string[] options)
    {
        string file = Path.Combine(AppContext.BaseDirectory, "Walks", walk + ".walk");
        // The caller's options come last. The date is that of the test's calendar in round-trip
        // format, and the input is redirected so that a test can end a hold.
        return Process.Start(new ProcessStartInfo("dotnet",
            [Program, "--data", Path.Combine(m_Folder, "player"), "--walk", file, "--date", $"{m_Calendar.Now:O}", .. options])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
    }

    /// <summary>The program prints each step before it runs it.</summary>
    private static void ReadUntil(Process game, string text)
    {
        // At the end of the output the line is null, and null == false is false, so the loop stops
        // there too and the assertion reports that the text never came.
        string? line;
        do
            line = game.StandardOutput.ReadLine();
        while (line?.Contains(text) == false);
        Assert.NotNull(line);
    }

    private static void End(Process game)
    {
        // Errors are read in the background while the output is read to its end. Reading one after
        // the other could block both sides once the pipe of the other is full.
        Task<string> reason = game.StandardError.ReadToEndAsync();
        string[] log = game.StandardOutput.ReadToEnd().Split('\n');
        game.WaitForExit();
        // On failure the message has the errors first and then the last 60 lines of output,
        // without those that ReadUntil has already taken.
        Assert.True(game.ExitCode == 0, string.Join('\n', log.TakeLast(LAST_LINES).Prepend(reason.Result)));
    }
}
