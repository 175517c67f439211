namespace Ironvale.Game;

/// <summary>A sheen that runs over an image.</summary>
public sealed class UISheenAnimation : UIMaterialAnimation
{
    /// <summary>The opacity of texts during the animation.</summary>
    [Authored] public Curve TextAnimationCurve { get; set; } = Curve.Constant(1);
}
