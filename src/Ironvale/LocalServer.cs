using System.Security.Cryptography;
using Ironvale.Game;
using Ironvale.Rules;
using Ironvale.Server;

namespace Ironvale;

/// <summary>The embedded game server, which runs in this process and is accessed like any other.</summary>
internal sealed class LocalServer : IDisposable
{
    private readonly SheetPack m_Sheets = new(Path.Combine(Resources.Folder, "sheets"));
    private readonly GameServer m_Server;

    /// <param name="clock">The game's clock; null for the real time.</param>
    public LocalServer(
        string dataFolder, bool isDeveloper, bool skipTutorial, bool isPopulated = true, bool fightsRaids = false, Func<DateTime>? clock = null)
    {
        m_Server = GameServer.Start(new ServerOptions
        {
            DataFolder = Path.Combine(dataFolder, "server"),
            Sheets = m_Sheets,
            ContentFolder = Path.Combine(Resources.Folder, "bundles"),
            Key = Key,
            Developer = isDeveloper,
            SkipTutorial = skipTutorial,
            IsPlayersOwn = true,
            IsPopulated = isPopulated,
            StartTime = clock?.Invoke(),
            RaidCommand = fightsRaids ? RaidCommand.FindGame() : null,
        });
    }

    public Uri Address => m_Server.Address;

    public LostWorld? LostWorld => m_Server.LostWorld;

    /// <summary>Known only to this process.</summary>
    public string Key { get; } = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    /// <summary>Advances the clocks of the game and its server.</summary>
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
