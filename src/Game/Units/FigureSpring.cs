namespace Ironvale.Game;

/// <summary>Moves something to its goal as fast as a spring can without swinging, alike at every frame rate.</summary>
/// <param name="stiffness">After one part in this many of a second, a pushed spring is farthest from its goal.</param>
internal struct FigureSpring(float stiffness)
{
    public Vector3 Place { get; private set; }

    /// <summary>Per second.</summary>
    private Vector3 m_Speed;

    /// <param name="reach">The farthest place, if it rests at its goal.</param>
    public void Push(Vector3 reach) => m_Speed = reach * (stiffness * MathF.E);

    /// <summary>Solves the critically damped spring for the frame's time.</summary>
    public void Update(Vector3 goal)
    {
        const float REST = .001f;
        Vector3 way = Place - goal;
        if (way.LengthSquared() + m_Speed.LengthSquared() < REST * REST)
        {
            (Place, m_Speed) = (goal, Vector3.Zero);
            return;
        }

        Vector3 pull = m_Speed + way * stiffness;
        float left = MathF.Exp(-stiffness * Time.Step);
        Place = goal + (way + pull * Time.Step) * left;
        m_Speed = (m_Speed - pull * (stiffness * Time.Step)) * left;
    }
}
