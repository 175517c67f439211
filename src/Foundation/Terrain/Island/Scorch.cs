namespace Ironvale.Game.Island;

/// <summary>
/// Where buildings have burnt down: soot on the ground's own grass and sand, in an irregular spot that is smaller than the plot, darkest in the middle.
/// Grass shows through at its rim. It is painted, as it stays to the end of a battle and costs nothing there.
/// </summary>
internal static class Scorch
{
    /// <summary>How far it reaches, in halves of the plot, and by how much of that its rim is frayed in large tongues and in single tufts.</summary>
    private const float REACH = .98f, FRAYED = .85f, TUFTS = .3f;

    /// <summary>The least width in metres of what burns: what is left of a gun would hide all of a smaller spot.</summary>
    private const float LEAST = 2.9f;

    /// <summary>Where the dry rim, the burnt ground and the black middle begin, as shares of the way inwards.</summary>
    private const float DRY = 0, BURNT = .12f, BLACK = .36f;

    private static readonly Vector3 s_Soot = new(.27f, .245f, .235f);

    public static Vector3 Paint(Vector3 below, Soil soil, Plot[] ruins, float x, float z, float fine)
    {
        if (ruins.Length == 0)
            return below;
        float depth = 1 - ruins.Min(ruin => GetDistance(ruin, x, z)) / REACH;
        if (depth < -FRAYED / 2)
            return below;
        depth += (Noise.Clouds(x * .8f + 31, z * .8f, 2) - .5f) * FRAYED + (fine - .5f) * TUFTS * Maths.Smooth(.5f, .1f, depth);
        Vector3 color = Vector3.Lerp(below, Vector3.Lerp(below, soil.Dirt, .5f) * .9f, Maths.Smooth(DRY, DRY + .06f, depth));
        color = Vector3.Lerp(color, Vector3.Lerp(below * .62f, s_Soot, .4f), Maths.Smooth(BURNT, BURNT + .1f, depth));
        return Vector3.Lerp(color, s_Soot, .82f * Maths.Smooth(BLACK, BLACK + .22f, depth));
    }

    /// <summary>Returns 1 at the rim of a round spot in the plot, and 0 in its middle.</summary>
    private static float GetDistance(Plot ruin, float x, float z) =>
        new Vector2((x - ruin.X) / MathF.Max(ruin.Width, LEAST), (z - ruin.Z) / MathF.Max(ruin.Depth, LEAST)).Length() * 2;
}
