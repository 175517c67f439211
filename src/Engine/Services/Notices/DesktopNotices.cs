using System.ComponentModel;
using System.Diagnostics;
using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>Writes notifications to a file, and starts a courier for it: a process that outlives the game and shows them.</summary>
/// <param name="folder">Holds the lists of pending notifications.</param>
/// <param name="courier">Describes the courier for the list with this path.</param>
public sealed class DesktopNotices(string folder, Func<string, ProcessStartInfo> courier) : IDeviceNotices
{
    private const string EXTENSION = ".jsonl";

    private string? m_List;

    public void Schedule(DeviceNotice notice) => Try(() =>
    {
        bool isFirst = m_List == null;
        m_List ??= Path.Combine(Directory.CreateDirectory(folder).FullName, $"{Guid.NewGuid():N}{EXTENSION}");
        File.AppendAllLines(m_List, [JsonSerializer.Serialize(notice)]);
        if (isFirst)
            StartCourier(m_List);
    });

    /// <summary>A courier ends when its list is gone.</summary>
    public void CancelAll() => Try(() =>
    {
        m_List = null;
        foreach (string list in Directory.Exists(folder) ? Directory.GetFiles(folder, "*" + EXTENSION) : [])
            File.Delete(list);
    });

    private static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or Win32Exception)
        {
            Log.Warning($"Desktop notifications are not available: {problem.Message}");
        }
    }

    private void StartCourier(string list)
    {
        ProcessStartInfo start = courier(list);

        // Otherwise, processes that read the game's output would wait for the courier too.
        start.RedirectStandardInput = start.RedirectStandardOutput = start.RedirectStandardError = true;
        start.CreateNoWindow = true;

        // Windows locks the folder in which a process works.
        start.WorkingDirectory = Path.GetPathRoot(list);
        Process.Start(start)?.Dispose();
    }
}
