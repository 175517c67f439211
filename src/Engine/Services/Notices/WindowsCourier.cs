using System.Diagnostics;
using System.Reflection;

namespace Ironvale.Engine;

/// <summary>
/// Shows notifications from a script of the system's own shell. Windows locks the files of a running program, so a <see cref="NoticeCourier"/>
/// would keep the player from updating or deleting the game until the last notification.
/// </summary>
public static class WindowsCourier
{
    /// <param name="list">The list of pending notifications.</param>
    public static ProcessStartInfo Describe(string list)
    {
        using Stream script = Assembly.GetExecutingAssembly().GetManifestResourceStream("WindowsCourier.ps1")!;
        return new ProcessStartInfo("powershell", ["-NoProfile", "-NonInteractive", "-Command", new StreamReader(script).ReadToEnd()])
        {
            Environment = { ["NOTICES"] = list },
        };
    }
}
