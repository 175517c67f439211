namespace Ironvale.Game.Island;

/// <summary>Gives the lamps of a building their halos, and lets them flicker a little, each in its own time.</summary>
public sealed class Lamps : Behaviour
{
    /// <summary>Share of the brightness that comes and goes.</summary>
    private const float FLICKER = .22f;

    private GlowRenderer m_Glow = null!;
    private float m_Strength;

    /// <param name="building">The object that shows its model.</param>
    /// <param name="strength">Out of doors that depends on the time of the day.</param>
    public static void Light(SceneObject building, float strength)
    {
        Lamps lamps = building.Add<Lamps>();
        lamps.m_Glow = building.Add<GlowRenderer>();
        lamps.m_Glow.Strength = lamps.m_Strength = strength;
    }

    protected override void EachFrame()
    {
        float time = (float)Time.Now + Id % 97 * .7f;
        m_Glow.Strength = m_Strength * (1 - FLICKER * (.5f + .5f * MathF.Sin(time * 2.3f) * MathF.Sin(time * 5.1f)));
    }
}
