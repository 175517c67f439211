using System.Security.Cryptography;
using Ironvale.Game;
using Ironvale.Rules;
using Ironvale.Server;

namespace Ironvale;

/// <summary>The player's own game server: it runs inside the program and is reached like any other.</summary>
internal sealed class LocalServer : IDisposable
{
    private readonly SheetPack m_Sheets = new(Path.Combine(Resources.Folder, "sheets"));
    private readonly GameServer m_Server;

    /// <summary>Known to this program alone.</summary>
    private readonly string m_Key = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    public LocalServer(string dataFolder, bool isDeveloper)
    {
        m_Server = GameServer.Start(new ServerOptions
        {
            DataFolder = Path.Combine(dataFolder, "server"),
            Sheets = m_Sheets,
            ContentFolder = Path.Combine(Resources.Folder, "bundles"),
            Key = m_Key,
            Developer = isDeveloper,
        });
    }

    /// <summary>Tells the game where it finds this server.</summary>
    public void Announce()
    {
        GameClientRPC.DefaultEncryptionKey = m_Key;
        EndpointManager.EndpointURL = new Uri(m_Server.Address, "endpoints/").ToString();
    }

    /// <summary>Time passes for the game and its server.</summary>
    public void MoveClock(TimeSpan by)
    {
        m_Server.MoveClock(by);
        Clock.Ahead += by;
    }

    public void Dispose()
    {
        m_Server.Dispose();
        m_Sheets.Dispose();
    }
}
