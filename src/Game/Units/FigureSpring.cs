namespace Ironvale.Game;

/// <summary>Moves something to its goal as a damped spring does, alike at every frame rate.</summary>
/// <param name="stiffness">Without a swing, a pushed spring is farthest from its goal after one part in this many of a second.</param>
/// <param name="swing">Radians per second at which it swings past its goal. By default, it returns as fast as it can without doing so.</param>
internal struct FigureSpring(float stiffness, float swing = 0)
{
    public Vector3 Place { get; private set; }

    /// <summary>Per second.</summary>
    private Vector3 m_Speed;

    /// <summary>The square of its natural frequency.</summary>
    private readonly float Pull => stiffness * stiffness + swing * swing;

    /// <param name="reach">The farthest place, if it rests at its goal.</param>
    public void Push(Vector3 reach)
    {
        float seconds = swing > 0 ? MathF.Atan(swing / stiffness) / swing : 1 / stiffness;
        m_Speed = reach * (MathF.Sqrt(Pull) * MathF.Exp(stiffness * seconds));
    }

    /// <summary>Solves the spring for the frame's time.</summary>
    public void Update(Vector3 goal)
    {
        const float REST = .001f;
        Vector3 way = Place - goal;
        if (way.LengthSquared() + m_Speed.LengthSquared() < REST * REST)
        {
            (Place, m_Speed) = (goal, Vector3.Zero);
            return;
        }

        float left = MathF.Exp(-stiffness * Time.Step), across = MathF.Cos(swing * Time.Step);
        float ahead = swing > 0 ? MathF.Sin(swing * Time.Step) / swing : Time.Step;
        Place = goal + (way * (across + stiffness * ahead) + m_Speed * ahead) * left;
        m_Speed = (m_Speed * (across - stiffness * ahead) - way * (Pull * ahead)) * left;
    }
}
