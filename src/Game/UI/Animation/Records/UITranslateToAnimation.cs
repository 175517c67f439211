namespace Ironvale.Game;

/// <summary>Lets something fly along an arc. Heights and apexes are shares of the way; each flight draws its own.</summary>
public sealed class UITranslateToAnimation : UICustomAnimation
{
    /// <summary>Pixels in a second, for records whose duration follows from the way.</summary>
    [Authored] public float Speed { get; set; } = -1;

    [Authored] public float MinArcHeight { get; set; }
    [Authored] public float MaxArcHeight { get; set; }
    [Authored] public float MinArcApexPosition { get; set; } = .5f;
    [Authored] public float MaxArcApexPosition { get; set; }
    [Authored] public Curve MovementCurve { get; set; } = Curve.Linear;

    /// <summary>Either the duration or the speed counts.</summary>
    protected override void WhenEnabled()
    {
        ContentDuration = UIBaseAnimationHandler.ValidateTimeValue(ContentDuration);
        Speed = ContentDuration < -.5f ? MathF.Max(Speed, 0) : -1;
    }
}
