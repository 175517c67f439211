namespace Ironvale.Game;

/// <summary>Animates a scale.</summary>
public sealed class UIScaleAnimation : UICustomAnimation
{
    [Authored] public Curve XScaleCurve { get; set; } = Curve.Constant(1);
    [Authored] public Curve YScaleCurve { get; set; } = Curve.Constant(1);

    /// <summary>Not applied: UI elements have no depth.</summary>
    [Authored] public Curve ZScaleCurve { get; set; } = Curve.Constant(1);
}
