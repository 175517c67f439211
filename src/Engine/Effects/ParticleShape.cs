namespace Ironvale.Engine;

/// <inheritdoc cref="ParticleShapeKind"/>
public sealed class ParticleShape
{
    /// <summary>In radians. Steps of it spread any number of places over a circle.</summary>
    private const float GOLDEN_ANGLE = 2.39996f;

    public ParticleShapeKind Kind;

    /// <summary>The half-angle of a cone, in degrees.</summary>
    public float Angle = 25;

    /// <summary>The radius of a cone or sphere, or half the length of an edge.</summary>
    public float Radius = 1;

    /// <summary>Metres along z from the system to the shape. Those that bounce do so at the height of the system.</summary>
    public float Lift;

    /// <summary>The size of a box.</summary>
    public Vector3 Size = Vector3.One;

    /// <summary>Picks a random position and unit direction in local space.</summary>
    /// <param name="random">The source of chance.</param>
    /// <param name="number">How many were picked before; those on a crown keep away from each other.</param>
    public (Vector3 Place, Vector3 Way) Pick(Rng random, int number)
    {
        switch (Kind)
        {
            case ParticleShapeKind.Cone:
                float round = random.Float(0, MathF.Tau), out01 = MathF.Sqrt(random.Float(0, 1)), lean = float.DegreesToRadians(Angle) * out01;
                var side = new Vector3(MathF.Cos(round), MathF.Sin(round), 0);
                return (side * Radius * out01, side * MathF.Sin(lean) + Vector3.UnitZ * MathF.Cos(lean));
            case ParticleShapeKind.Sphere:
                Vector3 inside = random.InSphere();
                return (inside * Radius, inside.LengthSquared() > 1e-6f ? Vector3.Normalize(inside) : Vector3.UnitY);
            case ParticleShapeKind.Box:
                return (new Vector3(random.Float(-.5f, .5f), random.Float(-.5f, .5f), random.Float(-.5f, .5f)) * Size, Vector3.UnitZ);
            case ParticleShapeKind.Edge:
                return (new Vector3(random.Float(-Radius, Radius), 0, 0), Vector3.UnitZ);
            case ParticleShapeKind.Ring:
                Vector3 outwards = Outwards(random.Float(0, MathF.Tau));
                return (outwards * Radius, outwards);
            case ParticleShapeKind.Crown:
                return (Outwards(number * GOLDEN_ANGLE) * Radius, Vector3.UnitZ);
            default:
                return (Vector3.Zero, Vector3.UnitZ);
        }
    }

    private static Vector3 Outwards(float angle)
    {
        (float sine, float cosine) = MathF.SinCos(angle);
        return new Vector3(cosine, sine, 0);
    }
}
