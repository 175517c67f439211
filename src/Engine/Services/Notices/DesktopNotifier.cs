using System.ComponentModel;
using System.Diagnostics;
using System.Security;

namespace Ironvale.Engine;

/// <summary>Shows one notification with the tools of the system. The texts travel as arguments or variables, never as part of a script.</summary>
internal static class DesktopNotifier
{
    private const string WINDOWS_SCRIPT =
        "Add-Type -AssemblyName System.Windows.Forms, System.Drawing; $icon = New-Object System.Windows.Forms.NotifyIcon; "
        + "$icon.Icon = [System.Drawing.SystemIcons]::Information; $icon.Visible = $true; "
        + "$icon.ShowBalloonTip(10000, $env:NOTICE_TITLE, $env:NOTICE_TEXT, 'None'); Start-Sleep 10; $icon.Dispose()";

    private static readonly TimeSpan s_Timeout = TimeSpan.FromSeconds(30);

    /// <returns>False if no tool could show it.</returns>
    public static bool Show(string appName, DeviceNotice notice) => ListCommands(appName, notice).Any(Succeeds);

    private static ProcessStartInfo[] ListCommands(string appName, DeviceNotice notice)
    {
        if (OperatingSystem.IsWindows())
        {
            return
            [
                new("powershell", ["-NoProfile", "-NonInteractive", "-Command", WINDOWS_SCRIPT])
                {
                    Environment = { ["NOTICE_TITLE"] = notice.Title, ["NOTICE_TEXT"] = notice.Text },
                },
            ];
        }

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

    private static bool Succeeds(ProcessStartInfo command)
    {
        command.CreateNoWindow = command.RedirectStandardOutput = command.RedirectStandardError = true;
        try
        {
            using Process process = Process.Start(command)!;
            if (process.WaitForExit(s_Timeout))
                return process.ExitCode == 0;
            process.Kill();
            return false;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }
}
