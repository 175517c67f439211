namespace Ironvale.ContentBuild.Blasts;

/// <summary>
/// A small cloud: a few balls with flat facets, smaller ones around a large one. As it wears away, it stays crisp where the sun shines on it, dissolves on the
/// other side, and tears into wisps.
/// </summary>
/// <param name="Radius">Of the large ball.</param>
/// <param name="Heat">How hot it is, in the unit of <see cref="BlastForm"/>.</param>
/// <param name="Way">Where it flies. Fire glows on its back, while its front is smoke already.</param>
/// <param name="Worn">How much of it has worn away, from 0 to 1.</param>
/// <param name="Seed">Chooses the places and facets of its balls.</param>
internal readonly record struct FacetedPuff(Vector2 Middle, float Radius, float Heat, Vector2 Way, float Worn, int Seed)
{
    /// <summary>The depth at its outline, which the shader knows as well, and how steeply it rises from there. That it falls outside keeps moments from
    /// showing side by side while they are blended.</summary>
    private const float EDGE = .16f, STEEP = 2.6f;

    /// <summary>The number of small balls, and how far their middles are from that of the large one, in its radii.</summary>
    private const int SMALL = 5;
    private const float SEAT = .8f;

    /// <summary>The facets that one sees of a ball.</summary>
    private const int FACETS = 15;

    /// <summary>How much the form of the whole counts against that of each ball, or it would look like gravel.</summary>
    private const float WHOLE = .8f;

    /// <summary>How far its facets differ in heat: by the light less than those of a fireball, and by where they face.</summary>
    private const float SHADED = .9f, MIDDLING = .62f, GLOWING = .8f;

    /// <summary>How much steeper the depth rises on the side of the sun, which keeps that crisp while the shader softens the rest.</summary>
    private const float CRISP = 4;

    /// <summary>How much deeper wisps are torn than all of it, and the side away from the sun, in radii.</summary>
    private const float TORN = .8f, UNDERSIDE = .5f;

    private static readonly Vector3 s_Sun = Vector3.Normalize(new Vector3(-.5f, .72f, .4f));

    /// <summary>Returns how deep a point lies within it, how light it is there, and how hot.</summary>
    public Vector3 LookAt(Vector2 point)
    {
        if (Radius <= 0 || Vector2.Distance(point, Middle) > Radius * 2 + EDGE / STEEP)
            return Vector3.Zero;
        (float depth, float top, float light, float glow) = (float.NegativeInfinity, float.NegativeInfinity, 0, 0);
        for (int i = 0; i <= SMALL; i++)
        {
            (Vector3 seat, float radius) = BallAt(i);
            Vector2 seen = point - Middle - new Vector2(seat.X, seat.Y) * Radius;
            depth = MathF.Max(depth, radius - seen.Length());
            (float height, Vector3 normal) = FacetAt(seen, radius, i);
            if (height + seat.Z * Radius <= top)
                continue;
            Vector3 facing = Vector3.Normalize(normal + seat * WHOLE);
            (top, light, glow) = (height + seat.Z * Radius, .5f + .5f * Vector3.Dot(facing, s_Sun), -Vector2.Dot(new Vector2(facing.X, facing.Y), Way));
        }

        return new Vector3(Maths.Clamp01(EDGE + Wear(depth, point - Middle) * STEEP), light, Heat + GLOWING * glow - SHADED * (light - MIDDLING));
    }

    /// <summary>Returns the depth that is left. Wisps are longer than high, as wind draws them out.</summary>
    private float Wear(float depth, Vector2 point)
    {
        float away = Maths.Clamp01(.5f - .4f * Vector2.Dot(point / Radius, new Vector2(s_Sun.X, s_Sun.Y)));
        Vector2 drawn = point * new Vector2(.9f, 1.9f) + new Vector2(Seed % 17);
        float wisps = Billows.WispAt(drawn, .4f, 1, Seed);
        float left = depth - Radius * (Worn * (TORN * wisps + UNDERSIDE * away) + MathF.Pow(Worn, 4));
        return left > 0 ? left * float.Lerp(CRISP, 1, away) : left;
    }

    private (Vector3 Seat, float Radius) BallAt(int ball)
    {
        if (ball == 0)
            return (new Vector3(0, 0, .2f), Radius);
        (float sin, float cos) = MathF.SinCos((ball + .7f * Chance(ball, 1)) * MathF.Tau / SMALL);
        return (new Vector3(cos, sin * .8f, .5f * Chance(ball, 2)) * SEAT, Radius * float.Lerp(.5f, .78f, Chance(ball, 0)));
    }

    /// <summary>Returns the height and the direction of the facet that one sees there.</summary>
    private (float Height, Vector3 Normal) FacetAt(Vector2 point, float radius, int ball)
    {
        const float GOLDEN = 2.399963f;
        (float Height, Vector3 Normal) seen = (float.PositiveInfinity, default);
        for (int i = 0; i < FACETS; i++)
        {
            float towards = 1 - (i + .5f) / FACETS;
            (float sin, float cos) = MathF.SinCos(i * GOLDEN + MathF.Tau * Chance(ball, 3));
            var normal = new Vector3(new Vector2(cos, sin) * MathF.Sqrt(1 - towards * towards), towards);
            float height = (radius - normal.X * point.X - normal.Y * point.Y) / normal.Z;
            if (height < seen.Height)
                seen = (height, normal);
        }

        return seen;
    }

    private float Chance(int ball, int what) => ModelMaths.Chance(ball * 31 + what, Seed);
}
