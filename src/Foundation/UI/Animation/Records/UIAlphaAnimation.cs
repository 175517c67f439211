namespace Ironvale.Game;

/// <summary>Fades something in or out.</summary>
public sealed class UIAlphaAnimation : UICustomAnimation
{
    [Authored] public Curve AlphaCurve { get; set; } = Curve.Linear;
}
