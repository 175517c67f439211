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

    private readonly FigureLeg[] m_Legs;
    private float m_Share;

    private FigureFeet(FigureLeg[] legs) => m_Legs = legs;

    /// <summary>Metres by which the feet slide with a blow.</summary>
    public Vector3 Slide { get; private set; }

    /// <returns>Null if the figure has no legs.</returns>
    public static FigureFeet? Find(List<SkinnedRenderer> models, FigureBearing? bearing)
    {
        foreach (SkinnedRenderer model in models)
        {
            if (FigureLeg.Find(model, FigureBearing.LEFT_LEG, "bn_shinL01", bearing?.LeftSplay ?? Quaternion.Identity) is { } left
                && FigureLeg.Find(model, FigureBearing.RIGHT_LEG, "bn_shinR01", bearing?.RightSplay ?? Quaternion.Identity) is { } right)
                return new FigureFeet([left, right]);
        }

        return null;
    }

    /// <param name="sway">Metres by which a blow throws the figure off its place.</param>
    /// <param name="heading">Radians from north to where it looks without that turn.</param>
    /// <param name="turn">By how many radians it is drawn turned to the right.</param>
    /// <param name="scale">Factor of its drawn size.</param>
    public void Update(bool stands, Vector3 sway, float heading, float turn, float scale)
    {
        float step = SPEED * Time.Step;
        m_Share += Math.Clamp((stands ? 1 : 0) - m_Share, -step, step);
        Vector3 left = sway * m_Share;
        if (left.Length() is var length && length > BALANCE * scale)
            left *= BALANCE * scale / length;
        Slide = sway - left;
        if (m_Share <= 0)
            return;
        Vector3 back = m_Legs[0].ToModel(-left, turn) / scale;
        float side = MathF.Sin(heading + turn - ViewerPose.Heading);
        foreach (FigureLeg leg in m_Legs)
            leg.Plant(back, side * side, m_Share);
    }
}
