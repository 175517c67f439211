namespace Ironvale.Engine;

/// <summary>Draws the picture of each frame and copies pictures into each other. Without a window nothing happens.</summary>
public static class Graphics
{
    private static float s_Scale = 1;
    private static Material? s_Copy;

    /// <summary>Size of the world's picture, as a share of the window's: less is faster. The interface stays sharp.</summary>
    public static float Scale
    {
        get => s_Scale;
        set => s_Scale = Math.Clamp(value, .25f, 2);
    }

    /// <summary>What moves casts shadows, too.</summary>
    public static bool MovingShadows { get; set; } = true;

    /// <summary>Off while something covers the whole window: cameras that look at the world for nothing cost time.</summary>
    public static bool ShowsWorld { get; set; } = true;

    /// <summary>Calls and triangles of the last finished picture.</summary>
    public static (int Calls, int Triangles) Drawn { get; private set; }

    private static (int Calls, int Triangles) Drawing { get; set; }

    /// <summary>Draws into a texture until the next call; none is the window.</summary>
    public static void SetTarget(RenderTexture? target)
    {
        if (!Window.IsOpen)
            return;
        Batch.Flush();
        GpuTarget.Use(target);
    }

    /// <summary>Fills the present target.</summary>
    public static void Clear(Color color)
    {
        if (!Window.IsOpen)
            return;
        Batch.Flush();
        GpuState.Clear(color);
    }

    /// <summary>Draws a picture over the whole of another one.</summary>
    /// <param name="from">Read as _MainTex.</param>
    /// <param name="to">None is the window.</param>
    /// <param name="material">None copies the colours.</param>
    /// <param name="pass">Of the material's shader; none draws all, one over the other.</param>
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
        if (!Window.IsOpen)
        {
            FrameStats.EndWork();
            return;
        }

        Drawing = default;
        GpuState.Start();
        SetTarget(null);
        Clear(Color.Black);
        WorldRenderer.Draw();
        SetTarget(null);
        Batch.UseScreen();
        Stage.DrawScreen();
        Batch.Flush();
        Drawn = Drawing;
        Display.SaveCaptures();
        FrameStats.EndWork();
        Window.Present();
    }

    internal static void Reset()
    {
        ShowsWorld = true;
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
