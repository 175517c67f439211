/*
 * Sets for how many display refreshes each frame stays visible, for the context that is current on
 * the calling thread. SetSwapInterval first switches Raylib's vertical sync flag, then passes the
 * count to WGL, CGL or GLX, depending on the system. Where the lookup of the WGL or GLX function
 * gives null, the count is dropped and Raylib's setting stays.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>Raylib can only switch vertical sync on and off, so longer intervals are set through each system's own interface.</summary>
internal static unsafe partial class OpenGl
{
    private const int MAC_SWAP_INTERVAL = 222;

    /// <param name="refreshes">For how many refreshes of the display each frame is shown; 0 without vertical sync.</param>
    public static void SetSwapInterval(int refreshes)
    {
        if (refreshes == 0)
        {
            Raylib.ClearWindowState(ConfigFlags.VSyncHint);
            return;
        }

        // Raylib turns this flag into an interval of 1, so it comes first; set after the system's
        // own call, it could undo a longer interval.
        Raylib.SetWindowState(ConfigFlags.VSyncHint);
        if (OperatingSystem.IsWindows())
            SetOnWindows(refreshes);
        else if (OperatingSystem.IsMacOS())
            SetOnMac(GetMacContext(), MAC_SWAP_INTERVAL, &refreshes);
        else
            SetOnX11(refreshes);
    }

    private static void SetOnWindows(int refreshes)
    {
        var set = (delegate* unmanaged<int, int>)Find("wglSwapIntervalEXT");
        if (set != null)
            set(refreshes);
    }

    /// <summary>
    /// GLX sets the interval for a drawable, so this needs the current display and drawable. The
    /// display is 0 when no GLX context is current, and then nothing happens.
    /// </summary>
    private static void SetOnX11(int refreshes)
    {
        var set = (delegate* unmanaged<nint, nint, int, void>)Find("glXSwapIntervalEXT");
        if (set != null && GetX11Display() is not 0 and var display)
            set(display, GetX11Drawable(), refreshes);
    }

    [LibraryImport(LIBRARY, EntryPoint = "wglGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FindOnWindows(string name);

    [LibraryImport(LIBRARY, EntryPoint = "glXGetProcAddressARB", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FindOnX11(string name);

    [LibraryImport(LIBRARY, EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint GetX11Display();

    [LibraryImport(LIBRARY, EntryPoint = "glXGetCurrentDrawable")]
    private static partial nint GetX11Drawable();

    [LibraryImport(LIBRARY, EntryPoint = "CGLGetCurrentContext")]
    private static partial nint GetMacContext();

    [LibraryImport(LIBRARY, EntryPoint = "CGLSetParameter")]
    private static partial int SetOnMac(nint context, int name, int* value);
}
