namespace Ironvale.Game.Island;

/// <summary>
/// Where buildings have burnt down: a worn patch of the ground's own earth, with a little soot in the middle. Grass has begun to cover it from the rim,
/// so that many of them leave a calm field. It is painted, as it stays to the end of a battle and costs nothing there.
/// </summary>
internal static class Scorch
{
    /// <summary>How far it reaches, in halves of the plot, and by how much of that its rim is frayed in large tongues.</summary>
    private const float REACH = 1.06f, FRAYED = .44f;

    /// <summary>The least width in metres of what burns: what is left of a gun would hide all of a smaller spot.</summary>
    private const float LEAST = 2.9f;

    /// <summary>The most of the ground that is bare earth and soot, and how much of both tufts of grass hide.</summary>
    private const float BARE = .78f, SOOTY = .36f, TUFTS = .5f;

    private static readonly Vector3 s_Soot = new(.27f, .245f, .235f);

    public static Vector3 Paint(Vector3 below, Soil soil, Plot[] ruins, float x, float z, float fine)
    {
        if (ruins.Length == 0)
            return below;
        float depth = 1 - ruins.Min(ruin => GetDistance(ruin, x, z)) / REACH;
        if (depth < -FRAYED / 2)
            return below;
        depth += (Noise.Clouds(x * .8f + 31, z * .8f, 2) - .5f) * FRAYED;
        float grass = TUFTS * Maths.Smooth(.5f, .7f, fine) * Maths.Smooth(.8f, .3f, depth);
        Vector3 color = Vector3.Lerp(below, soil.Dirt * .92f, BARE * (1 - grass) * Maths.Smooth(0, .22f, depth));
        return Vector3.Lerp(color, s_Soot, SOOTY * (1 - grass) * Maths.Smooth(.1f, .75f, depth));
    }

    /// <summary>Returns 1 at the rim of a round spot in the plot, and 0 in its middle.</summary>
    private static float GetDistance(Plot ruin, float x, float z) =>
        new Vector2((x - ruin.X) / MathF.Max(ruin.Width, LEAST), (z - ruin.Z) / MathF.Max(ruin.Depth, LEAST)).Length() * 2;
}
