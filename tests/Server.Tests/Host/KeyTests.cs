using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

/// <summary>The key that a server shares with its players.</summary>
public sealed class KeyTests : IDisposable
{
    private const string KEY = "soup-is-at-eight", OTHER_KEY = "soup-is-at-seven";

    private readonly string m_Folder = Directory.CreateTempSubdirectory("ironvale-key-").FullName;

    public void Dispose() => Directory.Delete(m_Folder, true);

    /// <summary>Only a shared server has somebody to lock out. The player's own makes a new key at each start.</summary>
    [Theory]
    [InlineData(KEY, false, true)]
    [InlineData(OTHER_KEY, false, false)]
    [InlineData(OTHER_KEY, true, true)]
    public async Task A_new_key_ends_the_sessions_of_a_shared_server(string nextKey, bool isPlayersOwn, bool goesOn)
    {
        GameServer server = Start(KEY, isPlayersOwn);
        Uri address = server.Address;
        using var player = new ScriptedPlayer(address, KEY);
        string auth = (await player.Login()).GetProperty("pubnub_info").GetProperty("auth_key").GetString()!;
        server.Dispose();

        using GameServer next = Start(nextKey, isPlayersOwn, address.Port);
        using RealTimeClient line = await RealTimeClient.Connect(address, nextKey);
        JsonElement hello = await line.Ask(new { id = 1, op = "hello", auth });
        Exception? refusal = await Record.ExceptionAsync(() => player.Send(Routes.DEV_GET_TIME));

        Assert.Equal((goesOn, goesOn), (hello.TryGetProperty("ok", out _), refusal == null));
    }

    [Fact]
    public void A_server_without_a_key_makes_one_that_it_keeps_to_itself()
    {
        string data = Path.Combine(m_Folder, "data");
        string key = ServerKey.ReadOrMake(data);

        Assert.Equal(AesText.KEY_LENGTH, key.Length);
        Assert.Equal(key, ServerKey.ReadOrMake(data));
        Assert.NotEqual(key, ServerKey.ReadOrMake(Path.Combine(m_Folder, "other")));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Directory.GetFiles(data).Single()));
    }

    private GameServer Start(string key, bool isPlayersOwn, int port = 0) => GameServer.Start(new ServerOptions
    {
        DataFolder = m_Folder, Sheets = new SmallDesign(), Key = key, IsPlayersOwn = isPlayersOwn, Port = port, IsPopulated = false,
    });
}
