using System.ComponentModel;
using System.Diagnostics;
using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>Writes notifications to a file, and starts a <see cref="NoticeCourier"/> for it in a process that outlives the game.</summary>
/// <param name="folder">Holds the lists of pending notifications.</param>
/// <param name="courier">The program and its arguments; the path of the list is appended.</param>
public sealed class DesktopNotices(string folder, IReadOnlyList<string> courier) : IDeviceNotices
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

    /// <summary>It gets its own streams. If it inherited the game's, processes reading the game's output would wait for it too.</summary>
    private void StartCourier(string list) => Process.Start(new ProcessStartInfo(courier[0], [.. courier.Skip(1), list])
    {
        CreateNoWindow = true,
        RedirectStandardInput = true,
        RedirectStandardOutput = true,
        RedirectStandardError = true,
    })?.Dispose();
}
