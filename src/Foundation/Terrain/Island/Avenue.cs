namespace Ironvale.Game.Island;

/// <summary>The main way of a base, paved with the stone of the headquarters' court, to which it leads the eye.</summary>
internal static class Avenue
{
    /// <summary>Half its width in metres, by which it is told from footpaths.</summary>
    public const float WIDTH = .72f;

    /// <summary>Metres: the dark band at its sides, and the length of a slab.</summary>
    private const float BAND = .13f, SLAB = 1.2f, JOINT = .035f;

    /// <summary>Metres: the shade on the ground beside it, and half the width over which colours change.</summary>
    private const float SHADE = .1f, EDGE = .03f;

    /// <param name="toRim">Metres to its side, negative on the avenue.</param>
    /// <param name="wear">Noise from 0 to 1 that stains the surface.</param>
    public static Vector3 Paint(Vector3 below, Vector3 stone, float x, float z, float toRim, float wear)
    {
        if (toRim > SHADE)
            return below;
        float place = (x + z) / SLAB, joint = MathF.Abs(place - MathF.Round(place)) * SLAB;
        stone *= (1.04f + .08f * (wear - .5f)) * float.Lerp(.92f, 1, Maths.Smooth(JOINT * .6f, JOINT, joint));
        stone *= float.Lerp(.78f, 1, Maths.Smooth(EDGE, -EDGE, toRim + BAND));
        return Vector3.Lerp(below * float.Lerp(1, .84f, Maths.Smooth(SHADE, SHADE * .5f, toRim)), stone, Maths.Smooth(EDGE, -EDGE, toRim));
    }
}
