using System.Diagnostics;
using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>The program's window: its size, its states and the pace of its pictures.</summary>
internal static class Window
{
    private const double SHORTEST_FRAME = 1 / 60.0;

    /// <summary>The screen's own beat may come this much early without being held back.</summary>
    private const double TOLERANCE = .0015;

    private static readonly Stopwatch s_Frame = new();

    public static bool IsOpen { get; private set; }

    /// <summary>Rises with each window: what lies on the graphics card belongs to one of them.</summary>
    public static int Generation { get; private set; }

    /// <summary>In pixels, whatever the scale of the screen.</summary>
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

        // On a scaled screen Raylib divides the pointer's place by a factor that is wrong as soon as the window is resized.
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

    /// <summary>Dots per inch of the monitor on which the window stands.</summary>
    public static float MeasureDpi()
    {
        int monitor = Raylib.GetCurrentMonitor();
        int millimetres = Raylib.GetMonitorPhysicalWidth(monitor);
        return millimetres <= 0 ? 0 : Raylib.GetMonitorWidth(monitor) * 25.4f / millimetres;
    }

    /// <summary>Writes what is drawn so far as PNG.</summary>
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

    /// <summary>Shows the finished picture, then waits when the machine is faster than the game wants to be.</summary>
    public static void Present()
    {
        Raylib.SwapScreenBuffer();
        double rest = SHORTEST_FRAME - TOLERANCE - s_Frame.Elapsed.TotalSeconds;
        if (rest > 0)
            Raylib.WaitTime(rest);
        s_Frame.Restart();
    }
}
