namespace Ironvale.Game;

/// <summary>Animates a rotation.</summary>
public sealed class UIRotationAnimation : UICustomAnimation
{
    /// <summary>Degrees.</summary>
    [Authored] public Curve ZRotationCurve { get; set; } = Curve.Constant(0);
}
