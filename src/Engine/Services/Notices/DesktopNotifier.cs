using System.Diagnostics;
using System.Security;

namespace Ironvale.Engine;

/// <summary>Shows one notification with the tools of macOS or Linux.</summary>
internal static class DesktopNotifier
{
    private static readonly TimeSpan s_Timeout = TimeSpan.FromSeconds(30);

    /// <returns>False if no tool could show it.</returns>
    public static bool Show(string appName, DeviceNotice notice) =>
        ListCommands(appName, notice).Any(static command => DesktopTool.Run(command, s_Timeout) == 0);

    private static ProcessStartInfo[] ListCommands(string appName, DeviceNotice notice)
    {
        if (OperatingSystem.IsMacOS())
        {
            const string DISPLAY = "display notification (item 2 of argv) with title (item 1 of argv)";
            return [new("osascript", ["-e", "on run argv", "-e", DISPLAY, "-e", "end run", "--", notice.Title, notice.Text])];
        }

        // Linux desktops read the text as markup. Not all of them install notify-send.
        const string SERVICE = "org.freedesktop.Notifications";
        string text = SecurityElement.Escape(notice.Text);
        return
        [
            new("notify-send", ["--app-name", appName, "--", notice.Title, text]),
            new("gdbus",
            [
                "call", "--session", "--dest", SERVICE, "--object-path", "/org/freedesktop/Notifications", "--method", SERVICE + ".Notify",
                Quote(appName), "0", Quote(""), Quote(notice.Title), Quote(text), "[]", "{}", "10000",
            ]),
        ];
    }

    private static string Quote(string text) => $"\"{text.Replace("\\", "\\\\").Replace("\"", "\\\"")}\"";
}
