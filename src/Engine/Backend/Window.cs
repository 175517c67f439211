using System.Diagnostics;
using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>The program's window: size, state and frame pacing.</summary>
internal static class Window
{
    private const double SHORTEST_FRAME = 1 / 60.0;

    /// <summary>Vertical sync may arrive this many seconds early without the frame being delayed.</summary>
    private const double TOLERANCE = .0015;

    private static readonly Stopwatch s_Frame = new();

    public static bool IsOpen { get; private set; }

    /// <summary>Incremented for each new window; GPU resources are valid for one generation only.</summary>
    public static int Generation { get; private set; }

    /// <summary>In physical pixels, regardless of display scaling.</summary>
    public static int Width => Raylib.GetRenderWidth();

    public static int Height => Raylib.GetRenderHeight();

    public static bool IsMinimised => Raylib.IsWindowMinimized();

    public static bool IsCloseRequested => Raylib.WindowShouldClose();

    public static bool IsFullScreen => Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);

    public static void Open(HostOptions options)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(options.Width, options.Height, options.Title);
        Raylib.SetWindowMinSize(Display.MIN_WIDTH, Display.MIN_HEIGHT);
        Raylib.SetExitKey(KeyboardKey.Null);

        // With display scaling, Raylib divides the mouse position by a factor that becomes wrong when the window is resized.
        Raylib.SetMouseScale(1, 1);
        IsOpen = true;
        Generation++;
    }

    public static void Close()
    {
        IsOpen = false;
        Raylib.CloseWindow();
    }

    public static void Poll() => Raylib.PollInputEvents();

    public static void ToggleFullScreen() => Raylib.ToggleBorderlessWindowed();

    public static void SetVerticalSync(bool on)
    {
        if (on)
            Raylib.SetWindowState(ConfigFlags.VSyncHint);
        else
            Raylib.ClearWindowState(ConfigFlags.VSyncHint);
    }

    /// <summary>Returns the DPI of the monitor that shows the window.</summary>
    public static float MeasureDpi()
    {
        int monitor = Raylib.GetCurrentMonitor();
        int millimetres = Raylib.GetMonitorPhysicalWidth(monitor);
        return millimetres <= 0 ? 0 : Raylib.GetMonitorWidth(monitor) * 25.4f / millimetres;
    }

    /// <summary>Saves the back buffer as a PNG file.</summary>
    public static unsafe void Save(string file)
    {
        int width = Width, height = Height;
        var image = new Raylib_cs.Image
        {
            Data = Rlgl.ReadScreenPixels(width, height),
            Width = width,
            Height = height,
            Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        };
        Raylib.ExportImage(image, file);
        Raylib.UnloadImage(image);
    }

    /// <summary>Presents the frame, then sleeps if needed to limit the frame rate.</summary>
    public static void Present()
    {
        Raylib.SwapScreenBuffer();
        double rest = SHORTEST_FRAME - TOLERANCE - s_Frame.Elapsed.TotalSeconds;
        if (rest > 0)
            Raylib.WaitTime(rest);
        s_Frame.Restart();
    }
}
