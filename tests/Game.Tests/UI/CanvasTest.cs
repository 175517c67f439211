namespace Ironvale.Game.Tests;

/// <summary>A canvas of one unit to a pixel, 1000 × 600, and a pointer.</summary>
public abstract class CanvasTest : GameTest
{
    protected CanvasTest()
    {
        Display.Resize(1000, 600);
        SceneObject root = World.CreateRect("Canvas");
        root.Add<Canvas>();
        Root = (RectTransform)root.Transform;
    }

    protected RectTransform Root { get; }

    /// <summary>A rectangle by its lower left corner in the parent.</summary>
    protected static RectTransform Box(Transform parent, string name, float x, float y, float width, float height)
    {
        var rect = (RectTransform)World.CreateRect(name, parent).Transform;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.Zero;
        rect.SizeDelta = new Vector2(width, height);
        rect.AnchoredPosition = new Vector2(x, y);
        return rect;
    }

    protected static void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++)
            Host.Step(FRAME);
    }

    /// <summary>Lets the engine see all orders.</summary>
    protected static void Play(Action<ScriptedInput> orders)
    {
        Frames();
        orders(Input.Inject);
        while (Input.Inject.IsBusy)
            Frames();
    }
}
