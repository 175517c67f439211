namespace Ironvale.Game;

/// <summary>Measures how fast a figure is seen to travel, which differs from its unit's speed while it makes way for others.</summary>
internal sealed class FigureTravel
{
    /// <summary>Metres per second below which nobody needs to lift a foot.</summary>
    private const float STANDING = .3f;

    /// <summary>Fraction of a change of speed that is noticed in 1/30 s.</summary>
    private const float ATTENTION = .35f;

    /// <summary>From hip to sole, in the model's size.</summary>
    private const float LEG = .42f;

    /// <summary>How much slower and faster than their clip people walk.</summary>
    private const float SLOWEST = .45f, FASTEST = 1.5f;

    /// <summary>Moments of a clip that are compared.</summary>
    private const int SAMPLES = 16;

    private static readonly NameHash s_Move = "Move";

    /// <summary>Metres per second at which the boots of the walking clip don't slide, in the model's size.</summary>
    private readonly float m_ClipSpeed;
    private Vector3? m_Before;
    private float m_Speed;

    public FigureTravel(Animator? animator)
    {
        AnimatorState? move = animator?.Layers.FirstOrDefault()?.States.FirstOrDefault(static state => state.Hash == s_Move.Value);
        if (move?.Clip is not { } clip || clip.Joints.FirstOrDefault(static joint => joint.Name == FigureBearing.LEFT_LEG) is not { } leg)
            return;
        float[] reach = [.. Enumerable.Range(0, SAMPLES).Select(i => Vector3.Transform(-Vector3.UnitY, leg.At(i / (float)SAMPLES).Turn).Z)];
        m_ClipSpeed = 2 * LEG * (reach.Max() - reach.Min()) / clip.Length;
    }

    public bool Stands => m_Speed < STANDING;

    /// <summary>Returns the factor of the walking clip's speed at which boots don't slide.</summary>
    /// <param name="scale">Factor of the drawn size.</param>
    public float GetStepRate(float scale) => m_ClipSpeed > 0 ? Math.Clamp(m_Speed / (m_ClipSpeed * scale), SLOWEST, FASTEST) : 1;

    /// <param name="place">Where the figure is drawn.</param>
    public void Update(Vector3 place)
    {
        place.Y = 0;
        if (Time.Step <= 0)
            return;
        float speed = Vector3.Distance(m_Before ?? place, place) / Time.Step;
        m_Speed += (speed - m_Speed) * Time.Ease(ATTENTION);
        m_Before = place;
    }
}
