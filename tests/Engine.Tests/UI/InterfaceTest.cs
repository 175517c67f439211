/*
 * Opens a canvas for each test and offers helpers to add components and to drag the simulated
 * pointer.
 */
namespace Ironvale.Engine.Tests;

/// <summary>Base class of tests that need a canvas and simulated input.</summary>
public abstract class InterfaceTest : EngineTest
{
    protected InterfaceTest() => Root = OpenCanvas();

    protected RectTransform Root { get; }

    protected static T Add<T>(RectTransform rect) where T : Component, new() => rect.Object.Add<T>();

    protected static void Drag(Vector2 from, Vector2 to, int frames = 5) => Play(hand =>
    {
        hand.Move(from);
        hand.Press();
        // Counting from 1 makes the last move end exactly at "to".
        for (int i = 1; i <= frames; i++)
            hand.Move(Vector2.Lerp(from, to, (float)i / frames));
        hand.Release();
    });
}
