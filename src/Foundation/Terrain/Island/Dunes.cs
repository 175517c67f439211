namespace Ironvale.Game.Island;

/// <summary>The sand of an island: quiet ground, groups of painted dunes, and a few green patches, on which all its grass grows.</summary>
internal static class Dunes
{
    /// <summary>The growth at which sand turns green, and the metres between the crests of two dunes, which run across the screen.</summary>
    private const float GREEN = .68f, WAVE = 5;

    /// <summary>Metres from one end of a dune to the other.</summary>
    private const float LENGTH = 9.5f;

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
        sand = PaintBanks(sand, soil, x, z, middle);
        float dry = Dryness(coast, middle);
        if (dry <= 0)
            return sand;
        float high = Maths.Smooth(.47f, .36f, Growth(x, z) + (middle - .5f) * .12f) * dry;
        if (high <= 0)
            return SandMarks.Paint(sand, x, z, dry);

        // Each row across the screen consists of crescents, which taper off to both ends.
        float row = Vector2.Dot(new Vector2(x, z), GameView.Away) / WAVE + Noise.At(x * .1f + 50, z * .1f) * 1.8f, nearest = MathF.Floor(row + .5f);
        float along = (x * GameView.Away.Y - z * GameView.Away.X) / LENGTH + nearest * .37f, number = MathF.Floor(along);
        float aside = 2 * (along - number) - 1, arch = 1 - aside * aside;
        high *= Maths.Smooth(.1f, .8f, arch) * Maths.Smooth(.25f, .5f, ModelMaths.Chance((int)number + 90, (int)nearest + 90));
        float behind = row - nearest - .34f * (arch - .6f) - .1f * (middle - .5f);
        float lee = Maths.Smooth(0, .04f, behind) * Maths.Smooth(.26f * high + .05f, .04f, behind);
        float crest = Maths.Smooth(-.4f, 0, behind) * Maths.Smooth(.04f, 0, behind);
        sand = Vector3.Lerp(sand, soil.WetSand, .6f * high * lee) * (1 + .1f * high * crest);
        return SandMarks.Paint(sand, x, z, dry);
    }

    /// <summary>Wide banks of dry sand, with damp sand between them and a bright line at their foot.</summary>
    private static Vector3 PaintBanks(Vector3 sand, Soil soil, float x, float z, float middle)
    {
        float bank = Noise.Clouds(x * .12f + 61, z * .16f + 5, 2) + (middle - .5f) * .05f - .5f;
        sand = Vector3.Lerp(sand, soil.WetSand, .42f * Maths.Smooth(.006f, -.006f, bank));
        return sand * (1 + .07f * Maths.Smooth(.03f, .008f, MathF.Abs(bank - .02f)));
    }

    private static float Dryness(float coast, float middle) => Maths.Smooth(-2, -3.6f, coast + (middle - .5f) * 1.4f);
}
