/*
 * Two authored curves give an animation's x and y offsets, both zero unless set.
 */
namespace Ironvale.Game;

/// <summary>Shakes something around its position.</summary>
public sealed class UIJitterAnimation : UICustomAnimation
{
    [Authored] public Curve XPosCurve { get; set; } = Curve.Constant(0);
    [Authored] public Curve YPosCurve { get; set; } = Curve.Constant(0);
}
