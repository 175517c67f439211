namespace Ironvale.Tests;

/// <summary>
/// The worlds of new servers. Their simulated players and alliances depend only on the time, so they are created once for all tests of this
/// process that begin at the same time.
/// </summary>
internal static class SharedWorlds
{
    private static readonly Dictionary<DateTime, byte[]> s_Worlds = [];

    /// <summary>Starts a development server, with a copy of such a world if it has none yet.</summary>
    public static GameServer Start(ServerOptions options)
    {
        string path = Database.PathIn(options.DataFolder);
        if (options.IsPopulated && !File.Exists(path))
        {
            Directory.CreateDirectory(options.DataFolder);
            File.WriteAllBytes(path, Get(options));
        }

        return GameServer.Start(options);
    }

    private static byte[] Get(ServerOptions options)
    {
        DateTime start = options.StartTime!.Value;
        start = start.AddTicks(-(start.Ticks % TimeSpan.TicksPerSecond));
        if (!s_Worlds.TryGetValue(start, out byte[]? world))
            s_Worlds[start] = world = Create(options with { StartTime = start, ClockSpeed = 0, Port = 0 });
        return world;
    }

    private static byte[] Create(ServerOptions options)
    {
        string folder = Directory.CreateTempSubdirectory("ironvale-world-").FullName;
        using (GameServer server = GameServer.Start(options with { DataFolder = folder }))
            server.Ledger.Run(static _ => { }).Wait();
        byte[] world = File.ReadAllBytes(Database.PathIn(folder));
        Directory.Delete(folder, true);
        return world;
    }
}
