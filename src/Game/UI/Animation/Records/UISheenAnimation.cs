namespace Ironvale.Game;

/// <summary>A gleam runs over a picture.</summary>
public sealed class UISheenAnimation : UIMaterialAnimation
{
    /// <summary>Opacity of texts meanwhile.</summary>
    [Authored] public Curve TextAnimationCurve { get; set; } = Curve.Constant(1);
}
