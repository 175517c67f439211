namespace Ironvale.Game;

/// <summary>A flight along an arc. Heights and apexes are fractions of the distance, randomized for each flight.</summary>
public sealed class UITranslateToAnimation : UICustomAnimation
{
    /// <summary>Pixels per second, for animations whose duration depends on the distance.</summary>
    [Authored] public float Speed { get; set; } = -1;

    [Authored] public float MinArcHeight { get; set; }
    [Authored] public float MaxArcHeight { get; set; }
    [Authored] public float MinArcApexPosition { get; set; } = .5f;
    [Authored] public float MaxArcApexPosition { get; set; }

    /// <summary>Ignores the height, and runs vertically at its upper end, where counters stand side by side.</summary>
    [Authored] public bool IsPlumb { get; set; }

    /// <summary>If positive, it ignores the height as well, and arrives from this far below, which suits one of several counters in a row.</summary>
    [Authored] public float Rise { get; set; }

    /// <summary>If positive, it ignores all these, and swings down by about half of this to pass below what stands between.</summary>
    [Authored] public float Dip { get; set; }

    /// <summary>If positive, it ignores all these, and arrives from so far to the right, in canvas units: past the tabs below the counters.</summary>
    [Authored] public float Aside { get; set; }

    /// <summary>How far it may first burst to any side of its way.</summary>
    [Authored] public float Spread { get; set; }

    /// <summary>Turns the upper end of its target to where it flies.</summary>
    [Authored] public bool FacesWay { get; set; }
    [Authored] public Curve MovementCurve { get; set; } = Curve.Linear;

    /// <summary>Only one of duration and speed is used.</summary>
    protected override void WhenEnabled()
    {
        ContentDuration = UIBaseAnimationHandler.ValidateTimeValue(ContentDuration);
        Speed = ContentDuration < -.5f ? MathF.Max(Speed, 0) : -1;
    }
}
