namespace Ironvale.Engine.Tests;

/// <summary>Helpers for headless UI tests: running frames, creating rectangles and simulating input.</summary>
public static class TestWindow
{
    public const double FRAME = 1 / 30.0;

    /// <summary>A 1000 × 600 canvas with one pixel per unit.</summary>
    public static RectTransform OpenCanvas()
    {
        Display.Resize(1000, 600);
        SceneObject root = World.CreateRect("Canvas");
        root.Add<Canvas>();
        return (RectTransform)root.Transform;
    }

    /// <summary>A rectangle by its lower left corner in the parent.</summary>
    public static RectTransform Box(Transform parent, string name, float x, float y, float width, float height)
    {
        var rect = (RectTransform)World.CreateRect(name, parent).Transform;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.Zero;
        rect.SizeDelta = new Vector2(width, height);
        rect.AnchoredPosition = new Vector2(x, y);
        return rect;
    }

    public static void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++)
            Host.Step(FRAME);
    }

    /// <summary>Runs frames until all input commands have been processed.</summary>
    public static void Play(Action<ScriptedInput> commands)
    {
        Frames();
        commands(Input.Inject);
        while (Input.Inject.IsBusy)
            Frames();
    }
}
