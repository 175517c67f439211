namespace Ironvale.Game.Island;

/// <summary>The burnt earth of the plots on which destroyed buildings stood: what is left of each lies on a surface of its own.</summary>
internal static class Scorch
{
    /// <summary>Metres: the radius of its corners, by how much its rim is frayed, and the width of the singed strip along it.</summary>
    private const float CORNER = .7f, FRAYED = .5f, SINGED = .22f;

    /// <summary>Half the width in metres over which colours end.</summary>
    private const float EDGE = .03f;

    /// <summary>How far the ground is covered, and how dark the earth is there in its singed strip and in patches of soot.</summary>
    private const float COVERED = .8f, RIM = .84f, SOOT = .8f;

    public static Vector3 Paint(Vector3 below, Soil soil, Plot[] ruins, float x, float z, float middle, float fine)
    {
        float distance = float.MaxValue;
        foreach (Plot ruin in ruins)
            distance = MathF.Min(distance, ruin.Distance(x, z, CORNER));
        distance += (middle - .5f) * FRAYED + (fine - .5f) * .1f;
        if (distance > EDGE)
            return below;
        float soot = Maths.Smooth(.5f, .54f, Noise.Clouds(x * .6f + 31, z * .6f, 2)), inside = Maths.Smooth(-SINGED + EDGE, -SINGED - EDGE, distance);
        Vector3 earth = Vector3.Lerp(soil.Works, soil.DarkDirt, .35f) * float.Lerp(RIM, float.Lerp(1, SOOT, soot), inside);
        return Vector3.Lerp(below, earth, COVERED * Maths.Smooth(EDGE, -EDGE, distance));
    }
}
