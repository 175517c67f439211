using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public sealed class LogTests : ServerTest
{
    protected override string? Key => "soup-is-at-eight";

    [Fact]
    public async Task The_log_names_players_but_no_secrets()
    {
        ScriptedPlayer player = NewPlayer();
        JsonElement login = await player.Login();
        await player.Try(Routes.USER_LOGIN, new { userid = player.UserId, password = "a wrong one" });
        await player.Try(Routes.REPLAY_UPLOAD, new { replay_id = "1", replay_version = "1" });
        Restart();

        string log;
        using (var reader = new StreamReader(new FileStream(Path.Combine(Folder, "server.log"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite)))
            log = await reader.ReadToEndAsync();
        string[] lines =
        [
            "Started", $"{player.UserId} has logged in", $"/user/login refused: wrong password of {player.UserId}",
            $"/replay/upload of {player.UserId} refused: ", "Stopped", "Started",
        ];
        Assert.Equal(lines.Length, log.Split('\n', StringSplitOptions.RemoveEmptyEntries).Zip(lines).Count(static pair => pair.First.Contains(pair.Second)));
        string[] secrets =
        [
            Key!, player.Password, "a wrong one", player.SessionId, login.GetProperty("new_encryption_key").GetString()!, Server.Address.Host,
        ];
        Assert.All(secrets, secret => Assert.DoesNotContain(secret, log));
    }
}
