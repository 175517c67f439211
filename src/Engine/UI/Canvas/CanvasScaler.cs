namespace Ironvale.Engine;

/// <summary>Gives the canvas beside it as many units as its screens are made for, whatever the window's size.</summary>
public sealed class CanvasScaler : Behaviour
{
    /// <summary>At least so many units fit in; what the window has more in one direction is room between the groups.</summary>
    [Authored]
    public Vector2 Reference { get; set; } = new(1080, 720);

    /// <summary>Pixels in a unit.</summary>
    public float Factor => MathF.Min(Display.Width / Reference.X, Display.Height / Reference.Y);
}
