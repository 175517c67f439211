namespace Ironvale.Game.Island;

/// <summary>
/// The plots on which buildings have burnt down, in their outlines: ash and soot on cracked earth through which the ground shows, and the lowest stones
/// of the walls along the rim. It is painted, as it stays to the end of a battle and costs nothing there.
/// </summary>
internal static class Scorch
{
    /// <summary>Metres: the radius of its corners, by how much the rim of a wide one is frayed, and how far the ground around it is singed.</summary>
    private const float CORNER = .4f, FRAYED = 1.1f, WIDE = 4, SINGED = .55f;

    /// <summary>Half the width in metres over which colours end.</summary>
    private const float EDGE = .05f;

    /// <summary>How far it covers the ground, and how much of the ground around it shows in patches.</summary>
    private const float COVERED = .86f, BARE = .6f;

    /// <summary>Metres: the stones of a foundation, how far within the plot they lie, and how long their shadows are.</summary>
    private const float LENGTH = .56f, BREADTH = .13f, INSET = .26f, SHADOW = .08f;

    /// <summary>The share of the stones that is left.</summary>
    private const float LEFT = .5f;

    private static readonly Vector3 s_Char = new(.235f, .235f, .25f), s_Ash = new(.37f, .37f, .375f), s_Stone = new(.60f, .56f, .50f);

    public static Vector3 Paint(Vector3 below, Soil soil, Plot[] ruins, float x, float z, float fine)
    {
        if (ruins.Length == 0)
            return below;
        Plot ruin = ruins.MinBy(ruin => ruin.Distance(x, z, CORNER));
        float rim = ruin.Distance(x, z, CORNER) + (Noise.Clouds(x * 1.1f + 31, z * 1.1f, 3) - .46f) * FRAYED * MathF.Min(ruin.Width / WIDE, 1);
        if (rim > SINGED)
            return below;
        below *= float.Lerp(1, .78f, Maths.Smooth(SINGED, 0, rim));
        Vector3 color = Vector3.Lerp(below, PaintAsh(below, soil, x, z, rim, fine), COVERED * Maths.Smooth(EDGE, -EDGE, rim));
        color *= IsStone(ruin, x - SHADOW, z - SHADOW / 2) ? .72f : 1;
        return IsStone(ruin, x, z) ? Vector3.Lerp(s_Stone, s_Char, .25f + .5f * Noise.At(x * 1.9f, z * 1.9f)) : color;
    }

    /// <summary>Facets as in the grass, with cracks between them, and less soot towards the rim.</summary>
    private static Vector3 PaintAsh(Vector3 below, Soil soil, float x, float z, float rim, float fine)
    {
        Vector2 facet = Facets.MiddleOf(x * 1.3f, -z * 1.3f);
        float tone = Noise.At(facet.X * 3.7f, facet.Y * 3.7f), clouds = Noise.Clouds(x * .9f + 7, z * .9f, 2);
        Vector3 earth = Vector3.Lerp(s_Char, soil.DarkDirt * .7f, .16f + .2f * tone);
        earth = Vector3.Lerp(earth, s_Ash, .7f * Maths.Smooth(.52f, .6f, clouds + .06f * (tone - .5f)));
        earth *= .94f + .1f * fine;
        float crack = MathF.Abs(Noise.Clouds(x * 1.2f + 50, z * 1.2f, 2) - .5f);
        earth *= float.Lerp(.66f, 1, Maths.Smooth(.008f, .02f, crack));
        float bare = Maths.Smooth(.46f, .42f, clouds + .12f * Maths.Smooth(-.2f, -1.1f, rim));
        return Vector3.Lerp(earth, below, BARE * bare);
    }

    /// <summary>Whether a stone of the walls lies at a place.</summary>
    private static bool IsStone(Plot ruin, float x, float z)
    {
        float east = x - ruin.X, north = z - ruin.Z, toEast = MathF.Abs(east) - ruin.Width / 2, toNorth = MathF.Abs(north) - ruin.Depth / 2;
        bool isEast = toEast > toNorth;
        float along = (isEast ? north : east) / LENGTH, side = isEast ? MathF.Sign(east) : 2 * MathF.Sign(north);
        int number = (int)MathF.Floor(along), wall = (int)(ruin.X * 7 + ruin.Z * 31 + side * 5);
        float askew = .1f * (ModelMaths.Chance(number, wall + 1) - .5f), size = .6f + .4f * ModelMaths.Chance(number, wall + 2);
        return ModelMaths.Chance(number, wall) < LEFT && MathF.Abs(MathF.Max(toEast, toNorth) + INSET + askew) < BREADTH * size
            && MathF.Abs(along - number - .5f) < .46f * size;
    }
}
