using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>A second connection to the X server that listens only for mouse button presses.</summary>
internal sealed unsafe partial class X11Presses
{
    private const string X11 = "libX11.so.6", INPUT = "libXi.so.6";
    private const int ALL_MASTERS = 1, RAW_PRESS = 15, LEFT = 1, FIRST_WHEEL = 4, LAST_WHEEL = 7;

    private readonly nint m_Display;

    private X11Presses(nint display) => m_Display = display;

    /// <summary>Returns null if the required X extension is missing.</summary>
    public static X11Presses? Open()
    {
        try
        {
            int major = 2, minor = 2;
            nint display = OpenDisplay(0);
            if (display == 0 || QueryVersion(display, ref major, ref minor) != 0)
                return null;
            int wanted = 1 << RAW_PRESS;
            var mask = new EventMask { Device = ALL_MASTERS, Length = sizeof(int), Mask = &wanted };
            SelectEvents(display, DefaultRootWindow(display), &mask, 1);
            Flush(display);
            return new X11Presses(display);
        }
        catch (DllNotFoundException)
        {
            return null;
        }
    }

    /// <summary>Whether the left button was pressed since the last call, and how often a wheel was turned, which X reports as presses.</summary>
    public (bool HasClick, int WheelTurns) Take()
    {
        bool hasClick = false;
        int turns = 0;
        while (Pending(m_Display) > 0)
        {
            Event next;
            NextEvent(m_Display, &next);
            if (GetEventData(m_Display, &next) == 0)
                continue;
            hasClick |= next.Data->Button == LEFT;
            turns += next.Data->Button is >= FIRST_WHEEL and <= LAST_WHEEL ? 1 : 0;
            FreeEventData(m_Display, &next);
        }

        return (hasClick, turns);
    }

    [LibraryImport(X11, EntryPoint = "XOpenDisplay")]
    private static partial nint OpenDisplay(nint name);

    [LibraryImport(X11, EntryPoint = "XDefaultRootWindow")]
    private static partial nint DefaultRootWindow(nint display);

    [LibraryImport(X11, EntryPoint = "XFlush")]
    private static partial int Flush(nint display);

    [LibraryImport(X11, EntryPoint = "XPending")]
    private static partial int Pending(nint display);

    [LibraryImport(X11, EntryPoint = "XNextEvent")]
    private static partial int NextEvent(nint display, Event* next);

    [LibraryImport(X11, EntryPoint = "XGetEventData")]
    private static partial int GetEventData(nint display, Event* next);

    [LibraryImport(X11, EntryPoint = "XFreeEventData")]
    private static partial void FreeEventData(nint display, Event* next);

    [LibraryImport(INPUT, EntryPoint = "XIQueryVersion")]
    private static partial int QueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport(INPUT, EntryPoint = "XISelectEvents")]
    private static partial int SelectEvents(nint display, nint window, EventMask* masks, int count);

    [StructLayout(LayoutKind.Sequential)]
    private struct EventMask
    {
        public int Device;
        public int Length;
        public int* Mask;
    }

    /// <summary>Sized for the largest X event.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Event
    {
        [FieldOffset(48)]
        public RawPress* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct RawPress
    {
        [FieldOffset(56)]
        public int Button;
    }
}
