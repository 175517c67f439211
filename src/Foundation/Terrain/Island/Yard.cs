namespace Ironvale.Game.Island;

/// <summary>
/// The yards around a place. Those of neighbours run together, so that each <see cref="Quarter"/> stands on one quiet surface of its own.
/// </summary>
internal struct Yard
{
    /// <summary>Metres from a building within which it adds to the yard, and those that a yard covers around a single one.</summary>
    private const float REACH = 3.8f, WIDTH = .72f;

    /// <summary>Metres: the length of a slab, and the strip of grass between two quarters.</summary>
    private const float SLAB = 1.9f, JOINT = .04f, VERGE = .2f;

    /// <summary>Metres: the shade on the grass beside a yard, and half the width over which surfaces end.</summary>
    private const float SHADE = .14f, EDGE = .025f;

    private static readonly float s_Least = MathF.Exp(-REACH);

    private float m_Town, m_Works, m_Guns;

    /// <summary>Metres to the rim, negative inside.</summary>
    public readonly float ToRim => -MathF.Log(MathF.Max(m_Town + m_Works + m_Guns, s_Least)) - WIDTH;

    /// <param name="distance">From the building's footprint.</param>
    public void Add(float distance, Quarter quarter)
    {
        if (distance >= REACH)
            return;
        float nearness = MathF.Exp(-distance) - s_Least;
        if (quarter == Quarter.Works)
            m_Works += nearness;
        else if (quarter == Quarter.Guns)
            m_Guns += nearness;
        else
            m_Town += nearness;
    }

    /// <param name="wear">Noise from 0 to 1 that stains the surface.</param>
    public readonly Vector3 Paint(Vector3 below, Soil soil, float x, float z, float wear)
    {
        float most = MathF.Max(m_Works, m_Guns), others = m_Town + MathF.Min(m_Works, m_Guns);
        float inside = MathF.Min(MathF.Log((most + s_Least) / (others + s_Least)) / 2 - VERGE, -ToRim) - (wear - .5f) * .25f;
        if (inside < -SHADE)
            return below;
        Vector3 surface = m_Works > m_Guns ? PaintEarth(soil, wear) : PaintSlabs(soil, x, z, wear);
        return Vector3.Lerp(below * float.Lerp(1, .82f, Maths.Smooth(-SHADE, -SHADE * .6f, inside)), surface, Maths.Smooth(-EDGE, EDGE, inside));
    }

    private static Vector3 PaintEarth(Soil soil, float wear) => soil.Works * (.97f + .06f * wear);

    private static Vector3 PaintSlabs(Soil soil, float x, float z, float wear)
    {
        float row = MathF.Floor(z / SLAB), toRow = z - row * SLAB, along = Maths.Fraction(x / SLAB + row * .5f) * SLAB;
        float joint = MathF.Min(MathF.Min(toRow, SLAB - toRow), MathF.Min(along, SLAB - along));
        return soil.Paving * (.98f + .04f * wear) * float.Lerp(.86f, 1, Maths.Smooth(JOINT * .6f, JOINT, joint));
    }
}
