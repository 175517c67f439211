namespace Ironvale.Engine;

/// <summary>Draws the picture of each frame and copies pictures into each other. Without a window nothing happens.</summary>
public static class Graphics
{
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

    internal static void DrawFrame()
    {
        if (!Window.IsOpen)
            return;
        GpuState.Start();
        SetTarget(null);
        Clear(Color.Black);
        Batch.UseScreen();
        Overlay?.Invoke();
        Batch.Flush();
        Display.SaveCaptures();
        Window.Present();
    }

    /// <summary>Raised when the cameras are done: whoever listens draws on top of the whole picture.</summary>
    public static event Action? Overlay;

    internal static void Reset()
    {
        Overlay = null;
        RenderTexture.Reset();
        Shader.Reset();
        Display.Reset();
        if (Window.IsOpen)
            Window.Close();
    }
}
