using System.Diagnostics;

namespace Ironvale.Engine;

/// <summary>Renders each frame and copies between textures. Does nothing when headless.</summary>
public static class Graphics
{
    /// <summary>While loading, this many times as long is spent on loading as on drawing and waiting for the display, if that is fast.</summary>
    private const int LOADING_SHARE = 8;

    /// <summary>After this time, a still image is drawn again, in case the window has been resized or covered, and so is the loading bar.</summary>
    private static readonly TimeSpan s_LongestPause = TimeSpan.FromMilliseconds(200);

    private static long s_LastDrawn;
    private static float s_Scale = 1;
    private static Material? s_Copy;

    /// <summary>The world's render resolution as a fraction of the window's; lower is faster. The UI stays at full resolution.</summary>
    public static float Scale
    {
        get => s_Scale;
        set => s_Scale = Math.Clamp(value, .25f, 2);
    }

    /// <summary>
    /// How many pixels are drawn for each one of the world's width and height, and then averaged. 2 makes thin lines and small figures much
    /// clearer, for four times the work.
    /// </summary>
    public static int Supersampling { get; set; } = 1;

    /// <summary>Whether non-static renderers cast shadows.</summary>
    public static bool MovingShadows { get; set; } = true;

    /// <summary>Moving casters on these layers are drawn a frame after the others, which spreads their cost.</summary>
    public static int LateCasterMask { get; set; }

    /// <summary>Width and height of the moving casters' shadow maps.</summary>
    public static int MovingShadowSize { get; set; } = 1024;

    /// <summary>Whether the world's edges are smoothed on their way to the window.</summary>
    public static bool AntiAliasing { get; set; } = true;

    /// <summary>Turn off while the UI covers the whole window, to save rendering the world.</summary>
    public static bool ShowsWorld { get; set; } = true;

    /// <summary>Turn on while nothing on the screen moves, to save drawing the same frame again.</summary>
    public static bool IsStill { get; set; }

    /// <summary>Draw calls and triangles of the last frame.</summary>
    public static (int Calls, int Triangles) Drawn { get; private set; }

    /// <summary>How long the last frame took to draw, up to its display.</summary>
    public static TimeSpan DrawTime { get; private set; }

    private static (int Calls, int Triangles) Drawing { get; set; }

    /// <summary>Sets the render target; null selects the window.</summary>
    public static void SetTarget(RenderTexture? target)
    {
        if (!Window.IsOpen)
            return;
        Batch.Flush();
        GpuTarget.Use(target);
    }

    /// <summary>Clears the current target.</summary>
    public static void Clear(Color color)
    {
        if (!Window.IsOpen)
            return;
        Batch.Flush();
        GpuState.Clear(color);
    }

    /// <summary>Draws a texture over the whole of a target.</summary>
    /// <param name="from">Bound as _MainTex.</param>
    /// <param name="to">Null selects the window.</param>
    /// <param name="material">Null makes a plain copy.</param>
    /// <param name="pass">The shader pass; null draws all passes in order.</param>
    public static void Blit(Texture from, RenderTexture? to, Material? material = null, int? pass = null)
    {
        if (!Window.IsOpen)
            return;
        SetTarget(to);
        Batch.UseScreen(to);
        var place = new Rect(0, 0, to?.Width ?? Display.Width, to?.Height ?? Display.Height);
        Batch.Add(place, new Rect(0, 0, 1, 1), Color.White, from, material ?? (s_Copy ??= new Material("Engine/Copy")));
        Batch.Flush(pass);
    }

    internal static void Count(int triangles) => Drawing = (Drawing.Calls + 1, Drawing.Triangles + triangles);

    internal static void DrawFrame()
    {
        if (!Window.IsOpen || IsSkipped())
        {
            FrameStats.EndWork();
            return;
        }

        long start = Stopwatch.GetTimestamp();
        Drawing = default;
        GpuState.Start();
        SetTarget(null);
        GpuState.Clear(ShowsWorld && Camera.IsWindowCovered ? null : Color.Black);
        WorldRenderer.Draw();
        SetTarget(null);
        Batch.UseScreen();
        Stage.DrawScreen();
        Batch.Flush();
        Drawn = Drawing;
        Display.SaveCaptures();
        FrameStats.EndWork();
        Window.Present();
        long end = Stopwatch.GetTimestamp();
        GpuWatch.EndFrame(s_LastDrawn, start, end);
        s_LastDrawn = end;
        DrawTime = Stopwatch.GetElapsedTime(start, s_LastDrawn);
    }

    /// <summary>Loading takes many frames; it is over sooner if only some of them wait for the display.</summary>
    private static bool IsSkipped()
    {
        TimeSpan pause = Host.IsLoadingUrgent ? DrawTime * LOADING_SHARE
            : IsStill ? s_LongestPause
            : TimeSpan.Zero;
        if (Display.IsCapturing || Stopwatch.GetElapsedTime(s_LastDrawn) > (pause < s_LongestPause ? pause : s_LongestPause))
            return false;
        Sun.Current?.ForgetMoving();

        // Much of the work is done by other threads.
        Thread.Yield();
        return true;
    }

    internal static void Reset()
    {
        ShowsWorld = true;
        IsStill = false;
        Supersampling = 1;
        s_Copy = null;
        Lightmaps.List = [];
        WorldRenderer.Reset();
        RenderTexture.DropSpare();
        Shader.Reset();
        Display.Reset();
        if (Window.IsOpen)
            Window.Close();
    }
}
