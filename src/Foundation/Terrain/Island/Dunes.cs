namespace Ironvale.Game.Island;

/// <summary>The sand of an island: quiet ground, groups of painted dunes, and a few green patches, on which all its grass grows.</summary>
internal static class Dunes
{
    /// <summary>The growth at which sand turns green, and the metres between the crests of two dunes, which run across the screen.</summary>
    private const float GREEN = .68f, WAVE = 3.4f;

    /// <summary>How well plants grow, from 0 to 1; groves are above the middle.</summary>
    public static float Growth(float x, float z) => Noise.Clouds(x * .22f + 7, -z * .22f, 2);

    public static bool IsGreen(float x, float z) => Growth(x, z) > GREEN;

    /// <summary>Positive inside a green patch, negative outside. Patches taper off towards the sea, and their edge is as ragged as that of the lawn.</summary>
    /// <param name="middle">Noise about a metre wide, from 0 to 1.</param>
    /// <param name="fine">The same, a hand wide.</param>
    public static float GreenDepth(float x, float z, float coast, float middle, float fine) =>
        Growth(x, z) - GREEN + (middle - .5f) * .45f + (fine - .5f) * .05f - .3f * (1 - Dryness(coast, middle));

    /// <param name="sand">The colour of plain sand.</param>
    /// <param name="coast">Metres beyond the water line, towards which dunes taper off.</param>
    /// <param name="middle">Noise about a metre wide, from 0 to 1.</param>
    public static Vector3 Paint(Vector3 sand, Soil soil, float x, float z, float coast, float middle)
    {
        float dry = Dryness(coast, middle);
        if (dry <= 0)
            return sand;
        float growth = Growth(x, z), bend = Noise.At(x * .1f + 50, z * .1f);

        // Bent any more, crests would close into rings.
        float wave = Vector2.Dot(new Vector2(x, z), GameView.Away) / WAVE + bend * 1.8f, crestline = MathF.Floor(wave), share = wave - crestline;
        float across = x * GameView.Away.Y - z * GameView.Away.X, part = Maths.Smooth(.3f, .6f, Noise.At(across * .19f, crestline * 5.7f));
        float high = Maths.Smooth(.47f, .36f, growth + (middle - .5f) * .12f) * dry * part;
        float lee = Maths.Smooth(0, .03f, share) * Maths.Smooth(.34f * high + .04f, .03f, share), crest = Maths.Smooth(.6f, 1, share);
        sand = Vector3.Lerp(sand, soil.WetSand, .5f * high * lee) * (1 + .09f * high * crest);
        return SandMarks.Paint(sand, x, z, dry);
    }

    private static float Dryness(float coast, float middle) => Maths.Smooth(-2, -3.6f, coast + (middle - .5f) * 1.4f);
}
