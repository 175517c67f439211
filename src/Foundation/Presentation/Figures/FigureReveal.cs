namespace Ironvale.Game;

/// <summary>Turns somebody who would be seen only from behind a little towards the viewer.</summary>
public sealed class FigureReveal
{
    /// <summary>Fraction of the remaining turn that is covered in 1/30 s.</summary>
    private const float SPEED = .2f;

    /// <summary>Radians by which a figure has to look farther to the other side before it shows its other shoulder.</summary>
    private const float LOYALTY = .3f;

    /// <summary>Radians to the right.</summary>
    public float Turn { get; private set; }

    /// <summary>Whether the viewer sees more of its right side.</summary>
    public bool ShowsRight { get; private set; }

    /// <summary>Covers a part of the way to a turn, in radians.</summary>
    public static float Approach(float turn, float wanted)
    {
        const float ARRIVED = .002f;
        float left = MathF.IEEERemainder(wanted - turn, MathF.Tau);
        return MathF.Abs(left) > ARRIVED ? turn + left * Time.Ease(SPEED) : wanted;
    }

    /// <param name="heading">Radians from north to where it would look.</param>
    /// <param name="most">The farthest turn, in radians.</param>
    public void Update(float heading, float most)
    {
        float fromView = MathF.IEEERemainder(heading - ViewerPose.Away, MathF.Tau);
        if (ShowsRight ? fromView < ViewerPose.RIGHT - LOYALTY : fromView > ViewerPose.RIGHT + LOYALTY)
            ShowsRight = !ShowsRight;
        float turn = ViewerPose.GetReveal(fromView, most);
        Turn = Approach(Turn, ShowsRight ? turn : -turn);
    }
}
