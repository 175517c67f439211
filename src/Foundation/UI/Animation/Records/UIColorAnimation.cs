namespace Ironvale.Game;

/// <summary>Animates an image through a colour gradient.</summary>
public sealed class UIColorAnimation : UICustomAnimation
{
    [Authored] public Gradient ColorGradient { get; set; } = new();

    /// <summary>Maps time to a position on the gradient; for flashes, to the colour's opacity.</summary>
    [Authored] public Curve SourceColorCurve { get; set; } = Curve.Linear;
}
