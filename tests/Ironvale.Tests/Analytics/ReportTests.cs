namespace Ironvale.Tests;

public sealed class ReportTests : WholeGameTest
{
    [Fact]
    public void Records_and_log_reach_the_server_without_secrets_and_support_opens_the_help_page()
    {
        var sinks = new SinkFiles(Path.Combine(Files.Folder, "..", "server"));
        _ = ELogs.Instance;
        AdjustManager.Instance.Setup();
        SupportDeskManager.Instance!.Initialize();
        EnterBase();
        Place("BBuild_Radar");
        Log.Error($"Can't open {Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "notes.txt")}");
        BraskAnalyticsManager.Instance!.FactionChangeAnalytics();
        RunUntil(() => sinks.Records.Contains("faction_change"));
        RunUntil(() => sinks.Records.Contains("j6pw2d"));
        RunUntil(() => sinks.Logs.Contains("notes.txt"));

        Assert.All(["session_start", "login", "install", "load_screen", "building_upgrade_start"], name => Assert.Contains(name, sinks.Records));
        Assert.NotEmpty(RegionManager.CachedRegion);
        Assert.Single(sinks.Logs.Split('\n'), static page => page.Contains("deviceName"));
        string[] secrets =
        [
            KEY, AccountsManager.GetBraskPlayerPassword(), Host.Services.FirstParty.UserId, .. ReadSession(),
            Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "notes.txt"),
        ];
        Assert.All(secrets, secret => Assert.DoesNotContain(secret, sinks.Records + sinks.Logs));

        string? shown = null;
        ((LocalSupportDesk)Host.Services.SupportDesk).Viewer = page => shown = page;
        SupportDeskManager.Instance.ShowFAQs();
        Assert.Equal(EndpointManager.HelpPage, shown);
    }

    private string[] ReadSession() => Server.Ledger
        .Run(static data => data.First<string>("select sid || ' ' || enc_key || ' ' || auth_key from session")!).GetAwaiter().GetResult().Split(' ');
}
