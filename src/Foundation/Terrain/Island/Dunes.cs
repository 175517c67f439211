namespace Ironvale.Game.Island;

/// <summary>The sand of an island: quiet ground, groups of painted dunes, and a few green patches, on which all its grass grows.</summary>
internal static class Dunes
{
    /// <summary>The growth at which sand turns green, and the metres between the crests of two dunes, which run across the screen.</summary>
    private const float GREEN = .68f, WAVE = 3.4f;

    /// <summary>How well plants grow, from 0 to 1; groves are above the middle.</summary>
    public static float Growth(float x, float z) => Noise.Clouds(x * .22f + 7, -z * .22f, 2);

    public static bool IsGreen(float x, float z) => Growth(x, z) > GREEN;

    /// <param name="sand">The colour of plain sand.</param>
    /// <param name="coast">Metres beyond the water line. Both dunes and green patches taper off towards it.</param>
    /// <param name="middle">Noise about a metre wide, from 0 to 1.</param>
    public static Vector3 Paint(Vector3 sand, Soil soil, float x, float z, float coast, float middle)
    {
        float dry = Maths.Smooth(-2, -3.6f, coast + (middle - .5f) * 1.4f);
        if (dry <= 0)
            return sand;
        float growth = Growth(x, z), bend = Noise.At(x * .21f + 50, z * .21f);
        float wave = Vector2.Dot(new Vector2(x, z), GameView.Away) / WAVE + bend * 2.6f, share = wave - MathF.Floor(wave);
        float high = Maths.Smooth(.47f, .36f, growth + (middle - .5f) * .12f) * dry;
        float lee = Maths.Smooth(0, .03f, share) * Maths.Smooth(.34f * high + .04f, .03f, share), crest = Maths.Smooth(.6f, 1, share);
        sand = Vector3.Lerp(sand, soil.WetSand, .42f * high * lee) * (1 + .07f * high * crest);
        float green = growth - GREEN + (middle - .5f) * .16f - .3f * (1 - dry);
        return Vector3.Lerp(sand * (1 - .1f * Maths.Smooth(-.05f, -.02f, green)), soil.LightGrass, Maths.Smooth(-.01f, .005f, green));
    }
}
