using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>
/// Counts the mouse events between two frames, of which the window reports too few: clicks that start and end in between, such as
/// touchpad taps, are missed, and of several turns of the wheel only the last one counts.
/// </summary>
internal sealed unsafe partial class MissedEvents
{
    private const string MAC_GRAPHICS = "/System/Library/Frameworks/CoreGraphics.framework/CoreGraphics";
    private const int MAC_LEFT_DOWN = 1, MAC_WHEEL = 22;
    private const int WINDOWS_LEFT = 1, WINDOWS_RIGHT = 2, WINDOWS_SWAPPED = 23;
    private const int HOOK_MESSAGES = 3, REMOVED = 1, WHEEL_MESSAGE = 0x20A;

    private static int s_WheelMessages;

    private readonly X11Presses? m_X11 = OperatingSystem.IsLinux() ? X11Presses.Open() : null;
    private uint m_MacClicks;
    private uint m_MacWheel;

    /// <summary>Call on the window's thread.</summary>
    public MissedEvents()
    {
        if (OperatingSystem.IsWindows())
            SetHook(HOOK_MESSAGES, &CountWheelMessage, 0, GetThread());
    }

    /// <summary>Whether the primary button was pressed anywhere on the screen since the last update.</summary>
    public bool HasClick { get; private set; }

    /// <summary>How often any wheel was turned since the last update. Windows counts while the window is polled.</summary>
    public int WheelTurns { get => OperatingSystem.IsWindows() ? s_WheelMessages : field; private set; }

    public void Update()
    {
        if (OperatingSystem.IsWindows())
        {
            HasClick = (GetAsyncKeyState(GetSystemMetrics(WINDOWS_SWAPPED) == 0 ? WINDOWS_LEFT : WINDOWS_RIGHT) & 1) != 0;
            s_WheelMessages = 0;
        }
        else if (OperatingSystem.IsMacOS())
        {
            HasClick = CountOnMac(MAC_LEFT_DOWN, ref m_MacClicks) > 0;
            WheelTurns = CountOnMac(MAC_WHEEL, ref m_MacWheel);
        }
        else
        {
            (HasClick, WheelTurns) = m_X11?.Take() ?? default;
        }
    }

    private static int CountOnMac(int kind, ref uint before)
    {
        uint now = CountEvents(0, kind);
        int added = (int)(now - before);
        before = now;
        return added;
    }

    [UnmanagedCallersOnly]
    private static nint CountWheelMessage(int code, nint isRemoved, Message* message)
    {
        if (code >= 0 && isRemoved == REMOVED && message->Kind == WHEEL_MESSAGE)
            s_WheelMessages++;
        return CallNextHook(0, code, isRemoved, message);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowsHookExW")]
    private static partial nint SetHook(int kind, delegate* unmanaged<int, nint, Message*, nint> hook, nint module, int thread);

    [LibraryImport("user32", EntryPoint = "CallNextHookEx")]
    private static partial nint CallNextHook(nint hook, int code, nint isRemoved, Message* message);

    [LibraryImport("kernel32", EntryPoint = "GetCurrentThreadId")]
    private static partial int GetThread();

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32")]
    private static partial int GetSystemMetrics(int what);

    [LibraryImport(MAC_GRAPHICS, EntryPoint = "CGEventSourceCounterForEventType")]
    private static partial uint CountEvents(int source, int kind);

    /// <summary>Only the beginning of the system's structure.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Message
    {
        public nint Window;
        public int Kind;
    }
}
