using System.Text.Json;
using Ironvale.Game.Developer;
using Ironvale.Rules;

namespace Ironvale;

/// <summary>Fights one raid for a server, which has started this process and reads the results from the raid's folder.</summary>
internal sealed partial class PlayCommand
{
    private static int FightRaid(string folder)
    {
        new Thread(ExitWithServer) { IsBackground = true }.Start();
        var order = JsonSerializer.Deserialize<RaidOrder>(File.ReadAllText(Path.Combine(folder, RaidOrder.FILE)))!;
        using var server = new LocalServer(folder, isDeveloper: true, skipTutorial: true, isPopulated: false);

        Game.UI.Skin.Prepare();
        Host.Start(new HostOptions { Title = TITLE, Headless = true, QuietConsole = true, Seed = order.Seed, DataFolder = folder });
        LoadLooks();
        Fight fight = FightStart.Begin(RaidFight.ToOptions(order) with { RecordFile = Path.Combine(folder, RaidOutcome.REPLAY_FILE) });
        Reach(server.Address, server.Key);
        HeadlessFight.Run(fight);

        bool isFought = fight is { IsOver: true, Result: not null };
        if (isFought)
            File.WriteAllText(Path.Combine(folder, RaidOutcome.FILE), JsonSerializer.Serialize(RaidFight.ReadOutcome()));
        Host.Dispose();
        return isFought ? 0 : 1;
    }

    /// <summary>The server holds this process's input open, and the system closes it when the server ends, however it ends.</summary>
    private static void ExitWithServer()
    {
        Console.OpenStandardInput().CopyTo(Stream.Null);
        Environment.Exit(1);
    }
}
