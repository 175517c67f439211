namespace Ironvale.Engine;

/// <summary>The window as the game sees it. All sizes are physical pixels, regardless of display scaling.</summary>
public static class Display
{
    public const int MIN_WIDTH = 960;
    public const int MIN_HEIGHT = 540;

    private const float MIN_DPI = 60, MAX_DPI = 600;

    /// <summary>Seconds between monitor queries, which are too slow to make every frame.</summary>
    private const double MONITOR_PAUSE = 5;

    private static readonly List<Action> s_Captures = [];
    private static bool s_VerticalSync = true;
    private static double s_MonitorDue;

    public static int Width { get; private set; } = 1280;

    public static int Height { get; private set; } = 720;

    /// <summary>The monitor's DPI; 0 if unknown or implausible.</summary>
    public static float Dpi { get; private set; }

    /// <summary>The monitor's nominal refresh rate; 0 if unknown.</summary>
    internal static int RefreshRate { get; private set; }

    /// <summary>
    /// Raised early in the frame after a resize, once canvases have their new size. Don't cache pixel values across frames.
    /// </summary>
    public static event Action? Changed;

    public static bool FullScreen
    {
        get => Window.IsOpen && Window.IsFullScreen;
        set
        {
            if (Window.IsOpen && Window.IsFullScreen != value)
                Window.ToggleFullScreen();
        }
    }

    /// <summary>On by default; slow machines may run better without it.</summary>
    public static bool VerticalSync
    {
        get => s_VerticalSync;
        set
        {
            if (s_VerticalSync == value)
                return;
            s_VerticalSync = value;
            if (Window.IsOpen)
                Window.SetSwapInterval(value ? 1 : 0);
        }
    }

    internal static bool IsCapturing => s_Captures.Count > 0;

    /// <summary>Saves the next frame as a PNG screenshot. Does nothing when headless.</summary>
    public static void Capture(string file)
    {
        if (Window.IsOpen)
            s_Captures.Add(() => Window.Save(file));
    }

    /// <summary>Adds a part of the next frame to a contact sheet. Does nothing when headless.</summary>
    public static void Capture(ContactSheet sheet, Rect part)
    {
        if (Window.IsOpen)
            s_Captures.Add(() => sheet.Add(part));
    }

    /// <summary>Simulates a window resize, for headless runs.</summary>
    public static void Resize(int width, int height)
    {
        // Some systems report a zero size for a minimised window, which can't be laid out.
        if (width <= 0 || height <= 0 || (width == Width && height == Height))
            return;
        Width = width;
        Height = height;
        RenderTexture.DropSpare();
        Canvas.FitAll();
        Guard.Raise(Changed);
    }

    /// <summary>Picks up changes of the window since the last frame.</summary>
    internal static void Update()
    {
        if (!Window.IsOpen)
            return;
        if (Time.RealNow >= s_MonitorDue)
            UpdateMonitor();
        Resize(Window.Width, Window.Height);
    }

    private static void UpdateMonitor()
    {
        s_MonitorDue = Time.RealNow + MONITOR_PAUSE;
        float dpi = Window.MeasureDpi();
        Dpi = dpi is >= MIN_DPI and <= MAX_DPI ? dpi : 0;
        RefreshRate = Window.MeasureRefreshRate();
    }

    /// <summary>Called after the frame is rendered and before it is presented.</summary>
    internal static void SaveCaptures()
    {
        s_Captures.ForEach(static capture => capture());
        s_Captures.Clear();
    }

    internal static void Reset()
    {
        Changed = null;
        s_MonitorDue = 0;
        s_Captures.Clear();
    }
}
