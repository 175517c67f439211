/*
 * Checks how a list of notices on disk is delivered as time passes. Each test gets its own folder
 * with four notices, due one to four hours after noon; Deliver is called with made-up times, and
 * its result tells whether the courier still has work. A callback notes the titles in place of a
 * desktop.
 */
using System.Diagnostics;
using System.Text.Json;

namespace Ironvale.Engine.Tests;

public sealed class NoticeCourierTests : IDisposable
{
    private static readonly DateTime s_Noon = new(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);

    private readonly DirectoryInfo m_Folder = Directory.CreateTempSubdirectory("ironvale-notices-");
    private readonly List<string> m_Shown = [];

    public NoticeCourierTests() => File.WriteAllLines(
        List, Enumerable.Range(1, 4).Select(static hour => JsonSerializer.Serialize(new DeviceNotice("", $"{hour}", "", s_Noon.AddHours(hour), "", 0))));

    private string List => Path.Combine(m_Folder.FullName, "list.jsonl");

    public void Dispose() => m_Folder.Delete(recursive: true);

    [Fact]
    public void Each_notice_is_shown_once_and_overdue_ones_give_way_to_the_latest()
    {
        NoticeCourier courier = MakeCourier(hasDesktop: true);

        // Nothing is due at .5 and 1.5. At 3, notices 2 and 3 are both due and only the later one
        // is shown; at 4 the last one goes out, so the result is false and the list is deleted.
        Assert.Equal([true, true, true, true, false], new[] { .5, 1, 1.5, 3, 4 }.Select(hours => courier.Deliver(s_Noon.AddHours(hours))).ToArray());
        Assert.Equal(["1", "3", "4"], m_Shown);
        Assert.Empty(m_Folder.GetFiles());
    }

    [Fact]
    public void Cancelling_ends_the_courier()
    {
        new DesktopNotices(m_Folder.FullName, static list => new ProcessStartInfo(list)).CancelAll();

        // The first notice is due at this hour, so it is the cancelling that keeps it from being
        // shown.
        Assert.False(MakeCourier(hasDesktop: true).Deliver(s_Noon.AddHours(1)));
        Assert.Empty(m_Shown);
    }

    [Fact]
    public void A_desktop_without_notifications_costs_one_log_line()
    {
        Assert.False(MakeCourier(hasDesktop: false).Deliver(s_Noon.AddHours(1)));
        Assert.Single(File.ReadAllLines(Assert.Single(m_Folder.GetFiles()).FullName));
    }

    private NoticeCourier MakeCourier(bool hasDesktop) => new(List, notice =>
    {
        m_Shown.Add(notice.Title);
        return hasDesktop;
    });
}
