using System.Runtime.InteropServices;
using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>Shows the notifications of one list as they fall due. It ends after the last one, or when the list is deleted.</summary>
/// <param name="show">Returns false if the desktop can't show notifications.</param>
public sealed class NoticeCourier(string list, Func<DeviceNotice, bool> show)
{
    public const string LOG_FILE = "notices.log";

    private static readonly TimeSpan s_Pause = TimeSpan.FromSeconds(1);

    private readonly HashSet<DeviceNotice> m_Shown = [];

    /// <summary>The body of the background process.</summary>
    public static void Run(string list, string appName)
    {
        // Closing the terminal that started the game must not end it.
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, static signal => signal.Cancel = true);
        var courier = new NoticeCourier(list, notice => DesktopNotifier.Show(appName, notice));
        do
            Thread.Sleep(s_Pause);
        while (courier.Deliver(DateTime.UtcNow));
    }

    /// <returns>Whether there is more to wait for.</returns>
    public bool Deliver(DateTime now)
    {
        List<DeviceNotice> pending;
        try
        {
            pending = [.. File.ReadAllLines(list).Select(static line => JsonSerializer.Deserialize<DeviceNotice>(line)!).Except(m_Shown)];
        }
        catch (Exception problem) when (problem is IOException or JsonException)
        {
            // The game may be writing to it right now.
            return problem is IOException && File.Exists(list);
        }

        // After the computer has slept, old reminders are useless.
        DeviceNotice[] due = [.. pending.Where(notice => notice.Utc <= now).OrderBy(static notice => notice.Utc)];
        m_Shown.UnionWith(due);
        if (due is [.., var latest] && !show(latest))
            File.WriteAllText(Path.Combine(Path.GetDirectoryName(list)!, LOG_FILE), $"{now:u} This desktop shows no notifications.\n");
        else if (pending.Count > due.Length)
            return true;
        File.Delete(list);
        return false;
    }
}
