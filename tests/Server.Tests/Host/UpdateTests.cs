using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

/// <summary>What a shared server tells the games that its operator has not updated.</summary>
public sealed class UpdateTests : IDisposable
{
    private readonly string m_Folder = Directory.CreateTempSubdirectory("ironvale-update-").FullName;

    public void Dispose() => Directory.Delete(m_Folder, true);

    [Fact]
    public async Task Changed_content_has_another_address_and_other_builds_have_expired()
    {
        string set = Path.Combine(m_Folder, "content", "Linux", "LinuxABM");
        Directory.CreateDirectory(set);
        File.WriteAllText(Path.Combine(set, "LinuxABM"), "hashes");
        (string first, bool ownExpired) = await Ask("dev/v7/debug.json");
        (string same, bool otherExpired) = await Ask("dev/v77/debug.json");
        (_, bool unknownExpired) = await Ask("debug.json");
        File.WriteAllText(Path.Combine(set, "LinuxABM"), "other hashes");
        (string changed, _) = await Ask("dev/v7/debug.json");

        Assert.Equal((false, true, true), (ownExpired, otherExpired, unknownExpired));
        Assert.Equal(first, same);
        Assert.NotEqual(first, changed);
    }

    private async Task<(string Content, bool Expired)> Ask(string file)
    {
        var options = new ServerOptions
        {
            DataFolder = Path.Combine(m_Folder, "data"), Sheets = new SmallDesign(), ContentFolder = Path.Combine(m_Folder, "content"), Build = 7,
        };
        using GameServer server = GameServer.Start(options);
        using var http = new HttpClient { BaseAddress = server.Address };
        JsonElement endpoints = JsonElement.Parse(await http.GetStringAsync("endpoints/" + file));
        return (new Uri(endpoints.GetProperty("assetBundleLocation").GetString()!).AbsolutePath, endpoints.GetProperty("version_expired").GetBoolean());
    }
}
