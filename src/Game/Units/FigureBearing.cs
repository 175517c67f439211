namespace Ironvale.Game;

/// <summary>What tells the members of a squad apart who do the same: who each of them is, and how they are built and stand.</summary>
internal readonly struct FigureBearing(int id)
{
    public const string LEFT_LEG = "bn_legL01", RIGHT_LEG = "bn_legR01";

    /// <summary>The difference between the tallest and the shortest, and between the stoutest and the thinnest, as fractions of their size.</summary>
    private const float HEIGHTS = .08f, GIRTHS = .12f;

    /// <summary>Those of the average, as fractions of what the model is.</summary>
    private const float HEIGHT = .88f, GIRTH = .95f, SHADE = .92f;

    /// <summary>The difference between the palest and the darkest clothes, as a fraction of their brightness.</summary>
    private const float SHADES = .14f;

    /// <summary>
    /// How many tones of skin and colours of hair Brask/Surface.glsl knows, and the black one, which goes with dark skin: a paler beard would look
    /// like a muzzle there.
    /// </summary>
    private const int TONES = 4, HAIRS = 5, BLACK_HAIR = 3;

    /// <summary>The share of those who have a beard if their card allows it, and what tells the shader so.</summary>
    private const float BEARDS = .4f;
    private const int BEARDED = 8;

    /// <summary>The share of those who look as on their card, the tallest: at least one of three neighbours.</summary>
    private const float MODELS = .39f;

    /// <summary>Degrees between the extremes.</summary>
    private const float TWIST = 18, SPLAY = 14, NOD = 18;

    /// <summary>Their multiples are spread evenly, so neighbours in a squad differ most, and differently in each respect.</summary>
    private const double GOLDEN_RATIO = .618034, PLASTIC_RATIO = .754878, THIRD_RATIO = .569840;

    private readonly float m_First = Spread(id, GOLDEN_RATIO), m_Second = Spread(id, PLASTIC_RATIO), m_Third = Spread(id, THIRD_RATIO);

    /// <summary>By which fraction of a clip it is ahead of the others.</summary>
    public float Phase => m_First;

    /// <summary>Factors of its size and of its width.</summary>
    public float Size => HEIGHT + (m_First - .5f) * HEIGHTS;

    /// <inheritdoc cref="Size"/>
    public float Girth => GIRTH + (m_Second - .5f) * GIRTHS;

    /// <summary>Factor of its brightness.</summary>
    public float Shade => SHADE + (m_Third - .5f) * SHADES;

    private int Tone => (int)(m_First / (1 - MODELS) * TONES);

    private int Hair => Tone < TONES / 2 ? (int)(m_Second * HAIRS) : BLACK_HAIR;

    /// <summary>Radians by which the head leans to one side.</summary>
    public float HeadRoll => float.DegreesToRadians((m_Third - .5f) * NOD);

    /// <summary>By how much the toes of each foot turn outwards.</summary>
    public Quaternion LeftSplay => Turn(m_Second * -SPLAY);

    /// <inheritdoc cref="LeftSplay"/>
    public Quaternion RightSplay => Turn(m_Third * SPLAY);

    /// <summary>Radians by which it is drawn turned to the right.</summary>
    public float Twist => float.DegreesToRadians((m_Second - .5f) * TWIST);

    /// <summary>Returns the colour of a model with this person's skin and hair: see "tinted" in Brask/Surface.glsl.</summary>
    public Color Personalize(float brightness) => m_First >= 1 - MODELS
        ? new Color(brightness, brightness, brightness)
        : new Color(brightness, -1 - Tone, -1 - Hair - (m_Third < BEARDS ? BEARDED : 0));

    /// <summary>Arms and bodies stay as they are, as shots start where those hold the weapons.</summary>
    public void Apply(Animator animator)
    {
        animator.Phase = Phase;
        animator.Bend(LEFT_LEG, LeftSplay);
        animator.Bend(RIGHT_LEG, RightSplay);
    }

    /// <summary>Returns 0 to 1, also for units with negative numbers, as those of a battle are.</summary>
    private static float Spread(int id, double ratio) => (float)(id * ratio - Math.Floor(id * ratio));

    private static Quaternion Turn(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(degrees));
}
