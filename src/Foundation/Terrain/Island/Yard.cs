namespace Ironvale.Game.Island;

/// <summary>
/// The yards around a place. Those of neighbours run together, so that a group of buildings stands on one quiet surface: stores and producers on
/// packed earth, all others on cool slabs.
/// </summary>
internal struct Yard
{
    /// <summary>Metres from a building within which it adds to the yard, and those that a yard covers around a single one.</summary>
    private const float REACH = 3.8f, WIDTH = .72f;

    /// <summary>Metres: the length of a slab, and the kerb between two yards.</summary>
    private const float SLAB = 1.9f, JOINT = .04f, KERB = .07f;

    /// <summary>Metres: the shade on the grass beside a yard, and half the width over which surfaces end.</summary>
    private const float SHADE = .12f, EDGE = .02f;

    private static readonly float s_Least = MathF.Exp(-REACH);

    private float m_Works, m_Others;

    /// <summary>Metres to the rim, negative inside.</summary>
    public readonly float ToRim => -MathF.Log(MathF.Max(m_Works + m_Others, s_Least)) - WIDTH;

    /// <param name="distance">From the building's footprint.</param>
    public void Add(float distance, bool isWorks)
    {
        if (distance >= REACH)
            return;
        float nearness = MathF.Exp(-distance) - s_Least;
        if (isWorks)
            m_Works += nearness;
        else
            m_Others += nearness;
    }

    /// <param name="wear">Noise from 0 to 1 that stains the surface.</param>
    public readonly Vector3 Paint(Vector3 below, Soil soil, float x, float z, float wear)
    {
        float rim = ToRim + (wear - .5f) * .25f;
        if (rim > SHADE)
            return below;
        float toWorks = MathF.Log((m_Others + s_Least) / (m_Works + s_Least)) / 2;
        var surface = Vector3.Lerp(PaintEarth(soil, wear), PaintSlabs(soil, x, z, wear), Maths.Smooth(-EDGE, EDGE, toWorks));
        surface = Vector3.Lerp(surface, soil.Yard * 1.08f, .8f * Maths.Smooth(KERB, KERB * .6f, MathF.Abs(toWorks)));
        return Vector3.Lerp(below * float.Lerp(1, .86f, Maths.Smooth(SHADE, SHADE * .6f, rim)), surface, Maths.Smooth(EDGE, -EDGE, rim));
    }

    private static Vector3 PaintEarth(Soil soil, float wear) => Vector3.Lerp(soil.Dirt, soil.DarkDirt, .8f) * (.86f + .06f * wear);

    private static Vector3 PaintSlabs(Soil soil, float x, float z, float wear)
    {
        float row = MathF.Floor(z / SLAB), toRow = z - row * SLAB, along = Maths.Fraction(x / SLAB + row * .5f) * SLAB;
        float joint = MathF.Min(MathF.Min(toRow, SLAB - toRow), MathF.Min(along, SLAB - along));
        return soil.Paving * (.98f + .04f * wear) * float.Lerp(.955f, 1, Maths.Smooth(JOINT * .6f, JOINT, joint));
    }
}
