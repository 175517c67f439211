/*
 * Holds two curves, one for each axis, both constantly 0 unless authored.
 */
namespace Ironvale.Game;

/// <summary>Moves something about its place.</summary>
public sealed class UIJitterAnimation : UICustomAnimation
{
    [Authored] public Curve XPosCurve { get; set; } = Curve.Constant(0);
    [Authored] public Curve YPosCurve { get; set; } = Curve.Constant(0);
}
