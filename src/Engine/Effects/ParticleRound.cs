namespace Ironvale.Engine;

/// <summary>A way around the system's z axis that particles repeat for as long as they live, each from a moment and a direction of its own.</summary>
public sealed class ParticleRound
{
    /// <summary>Steps from one particle to the next, which spread them over the circle, the round, and their distances and heights.</summary>
    private const float NEXT_TURN = .618034f, NEXT_MOMENT = .414214f, NEARER = .732051f, HIGHER = 1.302776f;

    /// <summary>More than any system has at once.</summary>
    private const int CYCLE = 61;

    /// <summary>How long one round takes.</summary>
    public float Seconds = 2;

    /// <summary>Degrees per second.</summary>
    public float Turn;

    /// <summary>Over one round, from 0 to 1: the distance from the axis, which follows the system's scale, and metres above the system.</summary>
    public Curve Out = Curve.Constant(1), Up = Curve.Constant(0);

    /// <summary>The share by which some are nearer to the axis than others, and higher or lower.</summary>
    public float Variety = .3f;

    /// <summary>Into how many even places on the circle they go; with 0, they are all over it.</summary>
    public int Places;

    /// <param name="number">Of the particle.</param>
    /// <param name="seconds">That it has been on its round.</param>
    internal Vector3 PlaceOf(int number, float seconds)
    {
        float moment = MomentOf(number, seconds), distance = Out.Evaluate(moment) * (1 - Variety * (number * NEARER % 1));
        float start = Places > 0 ? number % Places / (float)Places : number * NEXT_TURN % 1;
        (float sine, float cosine) = MathF.SinCos(start * MathF.Tau + float.DegreesToRadians(Turn * seconds));
        return new Vector3(cosine * distance, sine * distance, Up.Evaluate(moment) * (1 + Variety * (number * HIGHER % 2 - 1)));
    }

    /// <summary>Steps that grow keep it independent of the direction: even ones would make the particles follow each other in rows.</summary>
    private float MomentOf(int number, float seconds) => (number % CYCLE * (number % CYCLE) * NEXT_MOMENT + seconds / Seconds) % 1;
}
