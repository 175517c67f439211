namespace Ironvale.Game;

/// <summary>Leads a picture through colours.</summary>
public sealed class UIColorAnimation : UICustomAnimation
{
    [Authored] public Gradient ColorGradient { get; set; } = new();

    /// <summary>From time to a place on the gradient; for flashes, how much of the colour is seen.</summary>
    [Authored] public Curve SourceColorCurve { get; set; } = Curve.Linear;
}
