namespace Ironvale.Game;

/// <summary>
/// Keeps both feet of people on the ground while they stand, whatever clips, blows and hits do to their bodies. Only who is seen to travel lifts
/// them.
/// </summary>
internal sealed class FigureFeet
{
    /// <summary>Part of the way from a step to a stand, or back, in a second.</summary>
    private const float SPEED = 9;

    /// <summary>Metres that the body sways over the feet at most, in the model's size. Farther, they slide along.</summary>
    private const float BALANCE = .13f;

    /// <summary>Who is seen from the side, by so much, may keep either foot ahead.</summary>
    private const float SIDEWAYS = .3f;

    /// <summary>
    /// Metres by which the hips rise, in the model's size, and the part that they also rise of what is left of a crouch. Clips bend knees, and from above
    /// short legs would seem to sit.
    /// </summary>
    private const float UPRIGHT = .06f, STRETCH = .7f;

    /// <summary>Across the view.</summary>
    private static readonly Vector3 s_Beside = new(FigureBody.View.Z, 0, -FigureBody.View.X);

    private readonly Transform m_Hips;
    private readonly FigureLeg[] m_Legs;

    /// <summary>On which side of the other each foot stands for the viewer, 1 or -1, and in between while it changes.</summary>
    private float m_Side, m_WantedSide;
    private float m_Share;

    private FigureFeet(Transform hips, FigureLeg[] legs) => (m_Hips, m_Legs) = (hips, legs);

    /// <summary>Metres by which the feet slide with a blow.</summary>
    public Vector3 Slide { get; private set; }

    /// <returns>Null if the figure has no legs.</returns>
    public static FigureFeet? Find(List<SkinnedRenderer> models, FigureBearing? bearing)
    {
        foreach (SkinnedRenderer model in models)
        {
            if (FigureLeg.Find(model, FigureBearing.LEFT_LEG, "bn_shinL01", bearing?.LeftSplay ?? Quaternion.Identity) is { } left
                && FigureLeg.Find(model, FigureBearing.RIGHT_LEG, "bn_shinR01", bearing?.RightSplay ?? Quaternion.Identity) is { } right
                && left.Hips is { } hips)
                return new FigureFeet(hips, [left, right]);
        }

        return null;
    }

    /// <param name="sway">Metres by which a blow throws the figure off its place.</param>
    /// <param name="turn">By how many radians it is drawn turned to the right.</param>
    /// <param name="scale">Factor of its drawn size.</param>
    /// <param name="step">Metres by which the foot on the right is off its place, in the model's space.</param>
    public void Update(bool stands, Vector3 sway, float turn, float scale, Vector3 step)
    {
        float change = SPEED * Time.Step;
        m_Share += Math.Clamp((stands ? 1 : 0) - m_Share, -change, change);
        Vector3 left = sway * m_Share;
        if (left.Length() is var length && length > BALANCE * scale)
            left *= BALANCE * scale / length;
        Slide = sway - left;
        if (m_Share <= 0)
            return;
        Vector3 back = m_Legs[0].ToModel(-left, turn) / scale;
        Vector3 beside = GetBeside(turn);
        float crouch = MathF.Max((m_Legs[0].Bend + m_Legs[1].Bend) / 2 - UPRIGHT, 0);
        m_Hips.LocalPosition += Vector3.UnitY * ((UPRIGHT + crouch * STRETCH) * m_Share);
        m_Legs[0].Plant(back, beside, m_Share);
        m_Legs[1].Plant(back + step, beside, m_Share);
    }

    /// <summary>The viewer sees the boots beside each other, wherever the figure looks: one behind the other, they would seem to be a single one.</summary>
    private Vector3 GetBeside(float turn)
    {
        Vector3 beside = m_Legs[0].ToModel(s_Beside, turn);
        if (m_WantedSide == 0 || MathF.Abs(beside.X) > SIDEWAYS)
            m_WantedSide = MathF.CopySign(1, beside.X);
        float step = m_Side == 0 ? 1 : 2 * SPEED * Time.Step;
        m_Side += Math.Clamp(m_WantedSide - m_Side, -step, step);
        return beside * m_Side;
    }
}
