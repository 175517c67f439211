namespace Ironvale.Game.Island;

/// <summary>Drifts of clover with small flowers on the grass of an island, so that wide lawns don't look empty from near.</summary>
internal static class LawnMarks
{
    /// <summary>Where clover grows: more of it in some regions than in others.</summary>
    private const float LEAST = .65f, UNEVEN = .5f;

    /// <summary>Metres between leaves and between flowers, and the most flowers for each place that has room for one.</summary>
    private const float LEAF = .17f, FLOWER = .3f, BLOOM = .2f;

    /// <summary>How clearly they stand out.</summary>
    private const float CLOVER_SEEN = .36f, FLOWERS_SEEN = .75f;

    private static readonly Vector3 s_Petal = Soil.Read("FFF4DC"), s_Heart = Soil.Read("F2C24E");

    /// <param name="middle">Noise about a metre wide, from 0 to 1.</param>
    /// <param name="fine">The same, a hand wide.</param>
    public static Vector3 Paint(Vector3 grass, Soil soil, float x, float z, float middle, float fine)
    {
        float depth = middle - LEAST + UNEVEN * (Noise.At(x * .17f + 20, z * .17f + 80) - .5f) + (fine - .5f) * .06f;
        if (depth <= 0)
            return grass;
        float leaf = Maths.Smooth(.5f, .3f, GetDistance(x, z, LEAF, out float shade));
        grass = Vector3.Lerp(grass, soil.DarkGrass * (.9f + (.1f + .12f * shade) * leaf), CLOVER_SEEN * Maths.Smooth(0, .012f, depth));
        float flower = GetDistance(x, z, FLOWER, out float chance);
        if (chance > BLOOM * Maths.Smooth(0, .08f, depth))
            return grass;
        return Vector3.Lerp(grass, flower < .07f ? s_Heart : s_Petal, FLOWERS_SEEN * Maths.Smooth(.21f, .14f, flower));
    }

    /// <summary>Returns how far the nearest of many scattered points is, as a share of the distance between them.</summary>
    /// <param name="chance">Random for each point.</param>
    private static float GetDistance(float x, float z, float apart, out float chance)
    {
        int column = (int)MathF.Floor(x / apart), row = (int)MathF.Floor(z / apart);
        chance = ModelMaths.Chance(column + 5000, row + 5000);
        var point = new Vector2(.25f + .5f * ModelMaths.Chance(column + 5011, row + 5000), .25f + .5f * ModelMaths.Chance(column + 5023, row + 5000));
        return Vector2.Distance(new Vector2(x / apart - column, z / apart - row), point);
    }
}
