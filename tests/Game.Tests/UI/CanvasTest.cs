namespace Ironvale.Game.Tests;

/// <summary>A canvas with simulated pointer input.</summary>
public abstract class CanvasTest : GameTest
{
    protected CanvasTest() => Root = OpenCanvas();

    protected RectTransform Root { get; }
}
