namespace Ironvale.Bench.Battle;

/// <summary>The game with its own server and a data folder that is deleted afterwards.</summary>
internal sealed class BenchHost : IDisposable
{
    private readonly DirectoryInfo m_Folder = Directory.CreateTempSubdirectory("ironvale-bench-");
    private readonly LocalServer m_Server;

    public BenchHost(HostOptions options)
    {
        Host.Start(options with { Seed = 1, DataFolder = m_Folder.FullName });
        m_Server = new LocalServer(m_Folder.FullName, isDeveloper: true, skipTutorial: true);
        PlayCommand.LoadLooks();
        PlayCommand.Reach(m_Server.Address, m_Server.Key);
    }

    public void Dispose()
    {
        Host.Dispose();
        m_Server.Dispose();
        m_Folder.Delete(recursive: true);
    }
}
