namespace Ironvale.Game.Island;

/// <summary>
/// The trampled grass where a building has burnt down. It is faint: the burnt ground sinks away with the rubble, and a field of brown plots would
/// look like flower beds.
/// </summary>
internal static class Scorch
{
    /// <summary>Metres: the radius of its corners, and by how much its rim is frayed.</summary>
    private const float CORNER = 1.2f, FRAYED = 2.4f;

    /// <summary>Metres over which it fades out, and by how much it is smaller than the plot.</summary>
    private const float FADING = .7f, SMALLER = .3f;

    /// <summary>How much earth and soot show through the grass.</summary>
    private const float EARTH = .2f, SOOT = .1f;

    public static Vector3 Paint(Vector3 below, Soil soil, Plot[] ruins, float x, float z, float middle, float fine)
    {
        float distance = float.MaxValue;
        foreach (Plot ruin in ruins)
            distance = MathF.Min(distance, ruin.Distance(x, z, MathF.Min(CORNER, ruin.Width / 2)));
        distance += SMALLER + (middle - .5f) * FRAYED + (fine - .5f) * .3f;
        if (distance >= 0)
            return below;
        float trodden = Maths.Smooth(0, -FADING, distance), soot = Maths.Smooth(.48f, .6f, Noise.Clouds(x * .9f + 31, z * .9f, 2));
        return Vector3.Lerp(below, soil.DarkDirt, trodden * (EARTH + SOOT * soot));
    }
}
