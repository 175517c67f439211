namespace Ironvale.Engine;

/// <summary>The window as the game sees it. All sizes are pixels of the finished picture, whatever the scale of the screen.</summary>
public static class Display
{
    public const int MIN_WIDTH = 960;
    public const int MIN_HEIGHT = 540;

    private const float MIN_DPI = 60, MOST_DPI = 600;

    /// <summary>Asking for the monitor takes the window system longer than a frame should.</summary>
    private const double DPI_PAUSE = 5;

    private static readonly List<string> s_Captures = [];
    private static bool s_VerticalSync = true;
    private static double s_DpiDue;

    public static int Width { get; private set; } = 1280;

    public static int Height { get; private set; } = 720;

    /// <summary>Dots per inch of the monitor; 0 when it doesn't say or can't be right.</summary>
    public static float Dpi { get; private set; }

    /// <summary>Raised early in the frame after the size has changed; canvases have theirs by then. Keep no pixel numbers over frames.</summary>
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

    /// <summary>Waits for the screen before each picture; on unless a slow machine does better without.</summary>
    public static bool VerticalSync
    {
        get => s_VerticalSync;
        set
        {
            if (s_VerticalSync == value)
                return;
            s_VerticalSync = value;
            if (Window.IsOpen)
                Window.SetVerticalSync(value);
        }
    }

    /// <summary>Saves the next finished picture as PNG. Without a window nothing is saved.</summary>
    public static void Capture(string file)
    {
        if (Window.IsOpen)
            s_Captures.Add(file);
    }

    /// <summary>Takes another size, as if the player had pulled at the window. For runs without one.</summary>
    public static void Resize(int width, int height)
    {
        // Some systems take all size from a minimised window, and nothing can be laid out on none.
        if (width <= 0 || height <= 0 || (width == Width && height == Height))
            return;
        (Width, Height) = (width, height);
        RenderTexture.DropSpare();
        Canvas.FitAll();
        Guard.Raise(Changed);
    }

    /// <summary>Looks what has become of the window since the last frame.</summary>
    internal static void Update()
    {
        if (!Window.IsOpen)
            return;
        if (Time.RealNow >= s_DpiDue)
            UpdateDpi();
        Resize(Window.Width, Window.Height);
    }

    private static void UpdateDpi()
    {
        s_DpiDue = Time.RealNow + DPI_PAUSE;
        float dpi = Window.MeasureDpi();
        Dpi = dpi is >= MIN_DPI and <= MOST_DPI ? dpi : 0;
    }

    /// <summary>The picture is finished but not shown yet.</summary>
    internal static void SaveCaptures()
    {
        foreach (string file in s_Captures)
            Window.Save(file);
        s_Captures.Clear();
    }

    internal static void Reset()
    {
        Changed = null;
        s_DpiDue = 0;
        s_Captures.Clear();
    }
}
