using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>The program's window: size and state.</summary>
internal static class Window
{
    /// <summary>Parts of Raylib's log when it can't open a window: no OpenGL, an older version, no suitable pixel format, no screen.</summary>
    private static readonly string[] s_Failures = ["Error: 65542 ", "Error: 65543 ", "Error: 65545 ", "GLFW: Failed to initialize"];

    private static (int Width, int Height) s_SizeBefore;

    public static bool IsOpen { get; private set; }

    /// <summary>Incremented for each new window; GPU resources are valid for one generation only.</summary>
    public static int Generation { get; private set; }

    /// <summary>In physical pixels, regardless of display scaling.</summary>
    public static int Width => Raylib.GetRenderWidth();

    public static int Height => Raylib.GetRenderHeight();

    public static bool IsMinimised => Raylib.IsWindowMinimized();

    public static bool IsCloseRequested => Raylib.WindowShouldClose();

    public static bool IsFullScreen => Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);

    public static unsafe void Open(HostOptions options)
    {
        NativeHeap.Keep();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow);
        Raylib.SetTraceLogCallback(&ReadLogWhileOpening);
        Raylib.InitWindow(options.Width, options.Height, options.Title);
        Raylib.SetTraceLogCallback(null);
        Raylib.SetWindowMinSize(Display.MIN_WIDTH, Display.MIN_HEIGHT);
        Raylib.SetExitKey(KeyboardKey.Null);

        // With display scaling, Raylib divides the mouse position by a factor that becomes wrong when the window is resized.
        Raylib.SetMouseScale(1, 1);
        IsOpen = true;
        Generation++;
    }

    /// <summary>Without a window, Raylib logs why and then crashes. So the process must end inside this call.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void ReadLogWhileOpening(int level, sbyte* format, sbyte* arguments)
    {
        string text = Logging.GetLogMessage((nint)format, (nint)arguments);
        Log.Warning(text);
        if (!s_Failures.Any(text.Contains))
            return;

        // They name the language of the message.
        Prefs.FinishLoad();
        Host.Options.WhenNoWindow();
        Environment.Exit(1);
    }

    public static void Close()
    {
        IsOpen = false;
        Raylib.CloseWindow();
    }

    /// <summary>Quick clicks are counted first: those that arrive in between would be taken for clicks at the pointer's former place.</summary>
    public static void Poll()
    {
        WindowInput.Instance.CountMissed();
        Raylib.PollInputEvents();
    }

    public static void ToggleFullScreen()
    {
        if (!IsFullScreen)
            s_SizeBefore = (Width, Height);
        Raylib.ToggleBorderlessWindowed();

        // Raylib would keep it in front of the programs that the player switches to.
        Raylib.ClearWindowState(ConfigFlags.TopmostWindow);

        // Raylib restores the size without display scaling, which is right only on macOS.
        if (!IsFullScreen && !OperatingSystem.IsMacOS())
            Raylib.SetWindowSize(s_SizeBefore.Width, s_SizeBefore.Height);
    }

    /// <param name="refreshes">For how many refreshes of the display each frame is shown; 0 without vertical sync.</param>
    public static void SetSwapInterval(int refreshes) => OpenGl.SetSwapInterval(refreshes);

    /// <summary>Sleeps, but wakes up on time.</summary>
    public static void Wait(double seconds) => Raylib.WaitTime(seconds);

    /// <summary>Returns the refresh rate of the monitor that shows the window; 0 if unknown.</summary>
    public static int MeasureRefreshRate() => Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor());

    /// <summary>Returns the DPI of the monitor that shows the window.</summary>
    public static float MeasureDpi()
    {
        int monitor = Raylib.GetCurrentMonitor();
        int millimetres = Raylib.GetMonitorPhysicalWidth(monitor);
        return millimetres <= 0 ? 0 : Raylib.GetMonitorWidth(monitor) * 25.4f / millimetres;
    }

    /// <summary>Saves the back buffer as a PNG file.</summary>
    public static void Save(string file)
    {
        Raylib_cs.Image image = Read();
        Raylib.ExportImage(image, file);
        Raylib.UnloadImage(image);
    }

    /// <summary>Copies the back buffer; the caller unloads the image.</summary>
    public static unsafe Raylib_cs.Image Read()
    {
        int width = Width, height = Height;
        return new Raylib_cs.Image
        {
            Data = Rlgl.ReadScreenPixels(width, height),
            Width = width,
            Height = height,
            Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        };
    }

    public static void Present() => Raylib.SwapScreenBuffer();
}
