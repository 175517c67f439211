using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>
/// Detects clicks that start and end between two frames, such as touchpad taps. Polling the window misses them, but the operating system
/// counts every press.
/// </summary>
internal sealed partial class QuickClicks
{
    private const string MAC_GRAPHICS = "/System/Library/Frameworks/CoreGraphics.framework/CoreGraphics";
    private const int MAC_LEFT_DOWN = 1;
    private const int WINDOWS_LEFT = 1, WINDOWS_RIGHT = 2, WINDOWS_SWAPPED = 23;

    private readonly X11Presses? m_X11 = OperatingSystem.IsLinux() ? X11Presses.Open() : null;
    private uint m_Count;

    /// <summary>Whether the primary button was pressed anywhere on the screen since the last call.</summary>
    public bool Take()
    {
        if (OperatingSystem.IsWindows())
            return (GetAsyncKeyState(GetSystemMetrics(WINDOWS_SWAPPED) == 0 ? WINDOWS_LEFT : WINDOWS_RIGHT) & 1) != 0;
        if (!OperatingSystem.IsMacOS())
            return m_X11?.Take() ?? false;
        uint before = m_Count;
        m_Count = CountEvents(0, MAC_LEFT_DOWN);
        return m_Count != before;
    }

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32")]
    private static partial int GetSystemMetrics(int what);

    [LibraryImport(MAC_GRAPHICS, EntryPoint = "CGEventSourceCounterForEventType")]
    private static partial uint CountEvents(int source, uint kind);
}
