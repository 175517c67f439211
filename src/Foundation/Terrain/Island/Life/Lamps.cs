namespace Ironvale.Game.Island;

/// <summary>Adds halos to a building's lamps and makes each flicker independently.</summary>
public sealed class Lamps : Behaviour
{
    /// <summary>Fraction of the brightness that flickers.</summary>
    private const float FLICKER = .22f;

    private GlowRenderer m_Glow = null!;
    private float m_Strength;

    /// <param name="building">The object that renders the model.</param>
    /// <param name="strength">Halo strength; outdoors it depends on the time of day.</param>
    public static void Light(SceneObject building, float strength)
    {
        Lamps lamps = building.Add<Lamps>();
        lamps.m_Glow = building.Add<GlowRenderer>();
        lamps.m_Glow.Strength = lamps.m_Strength = strength;
    }

    public void Dim(float factor) => m_Strength *= factor;

    protected override void EachFrame()
    {
        double time = Time.Now + Id % 97 * .7;
        m_Glow.Strength = m_Strength * (1 - FLICKER * (.5f + .5f * (float)(Math.Sin(time * 2.3) * Math.Sin(time * 5.1))));
    }
}
