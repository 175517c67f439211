namespace Ironvale.Game.Island;

/// <summary>
/// The plots on which buildings have burnt down, in their outlines: cracked floors in their own colours, black with soot in the middle, and the lowest
/// stones of the walls along the rim. It is painted, as it stays to the end of a battle and costs nothing there.
/// </summary>
internal static class Scorch
{
    /// <summary>Metres: the radius of its corners, by how much the rim of a wide one is frayed, and how far the ground around it is singed.</summary>
    private const float CORNER = .4f, FRAYED = 1.1f, WIDE = 4, SINGED = .55f;

    /// <summary>Metres around the narrowest plots that have burnt, too: what is left of a gun would hide all of its own.</summary>
    private const float YARD = .5f;

    /// <summary>Half the width in metres over which colours end.</summary>
    private const float EDGE = .05f;

    /// <summary>How far it covers the ground, the share of the building's colour in its floor, and that of soot in the middle.</summary>
    private const float COVERED = .9f, TINT = .4f, SOOT = .74f;

    /// <summary>Metres: the length of a slab, and the joints between them.</summary>
    private const float SLAB = .8f, JOINT = .05f;

    /// <summary>The share of slabs that are lost.</summary>
    private const float LOST = .16f;

    /// <summary>Metres: the stones of a foundation, how far within the plot they lie, and how long their shadows are.</summary>
    private const float LENGTH = .56f, BREADTH = .13f, INSET = .26f, SHADOW = .08f;

    /// <summary>The share of the stones that is left.</summary>
    private const float LEFT = .5f;

    private static readonly Vector3 s_Char = new(.235f, .235f, .25f), s_Ash = new(.37f, .37f, .375f), s_Stone = new(.60f, .56f, .50f);

    public static Vector3 Paint(Vector3 below, Soil soil, BurntPlot[] ruins, float x, float z, float fine)
    {
        if (ruins.Length == 0)
            return below;
        BurntPlot burnt = ruins.MinBy(ruin => ruin.Plot.Distance(x, z, CORNER));
        Plot ruin = burnt.Plot.Widen(YARD * Maths.Smooth(WIDE, 2, burnt.Plot.Width));
        float inside = -ruin.Distance(x, z, CORNER);
        float rim = (Noise.Clouds(x * 1.1f + 31, z * 1.1f, 3) - .46f) * FRAYED * MathF.Min(ruin.Width / WIDE, 1) - inside;
        if (rim > SINGED)
            return below;
        below *= float.Lerp(1, .84f, Maths.Smooth(SINGED, 0, rim));
        Vector3 floor = PaintFloor(below, soil, burnt.Paint, x, z, inside / (ruin.Width / 2), fine);
        Vector3 color = Vector3.Lerp(below, floor, COVERED * Maths.Smooth(EDGE, -EDGE, rim));
        color *= IsStone(ruin, x - SHADOW, z - SHADOW / 2) ? .72f : 1;
        return IsStone(ruin, x, z) ? Vector3.Lerp(s_Stone, s_Char, .15f + .4f * Noise.At(x * 1.9f, z * 1.9f)) : color;
    }

    /// <summary>Slabs with cracks between them, of which some are lost, and soot that grows towards the middle.</summary>
    /// <param name="depth">From 0 at the rim to 1 in the middle.</param>
    private static Vector3 PaintFloor(Vector3 below, Soil soil, Vector3 paint, float x, float z, float depth, float fine)
    {
        float row = MathF.Floor(z / SLAB), along = x / SLAB + row * .5f, column = MathF.Floor(along);
        float toJoint = SLAB * MathF.Min(.5f - MathF.Abs(z / SLAB - row - .5f), .5f - MathF.Abs(along - column - .5f));
        float tone = ModelMaths.Chance((int)column, (int)row), clouds = Noise.Clouds(x * .9f + 7, z * .9f, 2);
        if (tone < LOST)
            return Vector3.Lerp(below, soil.DarkDirt, .5f) * (.8f + .1f * clouds);
        Vector3 slab = Vector3.Lerp(s_Stone, paint, TINT) * (.86f + .16f * tone + .06f * fine);
        float crack = MathF.Abs(Noise.Clouds(x * 1.2f + 50, z * 1.2f, 2) - .5f);
        slab *= float.Lerp(.7f, 1, Maths.Smooth(.008f, .02f, crack) * Maths.Smooth(JOINT * .5f, JOINT, toJoint));
        float soot = Maths.Smooth(.1f, .5f, depth + 1.5f * (clouds - .5f));
        return Vector3.Lerp(slab, Vector3.Lerp(s_Char, s_Ash, tone), .12f + SOOT * soot);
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
