/*
 * Opens a canvas before the body of a test runs and offers helpers that add components to its
 * rectangles and play a drag.
 */
namespace Ironvale.Engine.Tests;

/// <summary>Base class of tests that need a canvas and simulated input.</summary>
public abstract class UiTest : EngineTest
{
    protected UiTest() => Root = OpenCanvas();

    protected RectTransform Root { get; }

    protected static T Add<T>(RectTransform rect) where T : Component, new() => rect.Object.Add<T>();

    protected static void Drag(Vector2 from, Vector2 to, int frames = 5) => Play(input =>
    {
        input.Move(from);
        input.Press();
        // Starts at 1 because the pointer is already at the start; the last step is exactly the
        // end.
        for (int i = 1; i <= frames; i++)
            input.Move(Vector2.Lerp(from, to, (float)i / frames));
        input.Release();
    });
}
