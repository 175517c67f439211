namespace Ironvale.Game.Tests;

/// <summary>A canvas and a hand that clicks on it.</summary>
public abstract class CanvasTest : GameTest
{
    protected CanvasTest() => Root = OpenCanvas();

    protected RectTransform Root { get; }
}
