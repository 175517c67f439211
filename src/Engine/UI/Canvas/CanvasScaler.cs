namespace Ironvale.Engine;

/// <summary>Scales the canvas on the same object to a reference resolution, whatever the window size.</summary>
public sealed class CanvasScaler : Behaviour
{
    /// <summary>At least this many units fit in the window; any surplus on one axis becomes extra space.</summary>
    [Authored]
    public Vector2 Reference { get; set; } = new(1080, 720);

    /// <summary>Pixels per canvas unit.</summary>
    public float Factor => MathF.Min(Display.Width / Reference.X, Display.Height / Reference.Y);
}
