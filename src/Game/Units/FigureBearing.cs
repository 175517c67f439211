namespace Ironvale.Game;

/// <summary>What tells the members of a squad apart who do the same: how each of them is built and stands.</summary>
internal readonly struct FigureBearing(int id)
{
    /// <summary>The difference between the tallest and the shortest, and between the stoutest and the thinnest, as fractions of their size.</summary>
    private const float HEIGHTS = .14f, GIRTHS = .16f;

    /// <summary>The difference between the palest and the darkest clothes, as a fraction of their brightness.</summary>
    private const float SHADES = .16f;

    /// <summary>Degrees between the extremes.</summary>
    private const float TWIST = 18, SPLAY = 14, NOD = 18;

    /// <summary>Their multiples are spread evenly, so neighbours in a squad differ most, and differently in each respect.</summary>
    private const float GOLDEN_RATIO = .618034f, PLASTIC_RATIO = .754878f, THIRD_RATIO = .569840f;

    private readonly float m_First = id * GOLDEN_RATIO % 1, m_Second = id * PLASTIC_RATIO % 1, m_Third = id * THIRD_RATIO % 1;

    /// <summary>By which fraction of a clip it is ahead of the others.</summary>
    public float Phase => m_First;

    /// <summary>Factors of its size and of its width.</summary>
    public float Size => 1 + (m_First - .5f) * HEIGHTS;

    /// <inheritdoc cref="Size"/>
    public float Girth => 1 + (m_Second - .5f) * GIRTHS;

    /// <summary>Factor of its brightness.</summary>
    public float Shade => 1 + (m_Third - .5f) * SHADES;

    /// <summary>Radians by which the head leans to one side.</summary>
    public float HeadRoll => float.DegreesToRadians((m_Third - .5f) * NOD);

    /// <summary>Radians by which it is drawn turned to the right.</summary>
    public float Twist => float.DegreesToRadians((m_Second - .5f) * TWIST);

    /// <summary>Arms and bodies stay as they are, as shots start where those hold the weapons.</summary>
    public void Apply(Animator animator)
    {
        animator.Phase = Phase;
        animator.Bend("bn_legL01", Turn(m_Second * -SPLAY));
        animator.Bend("bn_legR01", Turn(m_Third * SPLAY));
    }

    private static Quaternion Turn(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(degrees));
}
