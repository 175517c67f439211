using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>
/// Tells the player something while the game has no window. The text is also written to the console, the only place on a desktop without any
/// of the known tools.
/// </summary>
public static partial class MessageBox
{
    private const uint ERROR_ICON = 0x10, FOREGROUND = 0x10000;

    /// <summary>Returns once the player has closed it.</summary>
    public static void Show(string title, string text)
    {
        Console.Error.WriteLine(text);
        if (OperatingSystem.IsWindows())
            ShowOnWindows(0, text, title, ERROR_ICON | FOREGROUND);
        else if (OperatingSystem.IsMacOS())
            Run("osascript", "-e", "on run argv", "-e", "display alert (item 1 of argv) message (item 2 of argv) as critical", "-e",
                "end run", "--", title, text);
        else if (!Run("zenity", "--error", "--no-markup", "--title", title, "--text", text) && !Run("kdialog", "--title", title, "--error", text))
            DesktopNotifier.Show(title, new DeviceNotice("", title, text, DateTime.UtcNow, "", 0));
    }

    /// <summary>The exit code is 1 if the player closes the box without its button.</summary>
    private static bool Run(string program, params string[] arguments) => DesktopTool.Run(new(program, arguments), Timeout.InfiniteTimeSpan) is 0 or 1;

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowOnWindows(nint owner, string text, string title, uint style);
}
