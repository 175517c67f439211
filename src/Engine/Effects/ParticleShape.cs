namespace Ironvale.Engine;

/// <inheritdoc cref="ParticleShapeKind"/>
public sealed class ParticleShape
{
    public ParticleShapeKind Kind;

    /// <summary>The half-angle of a cone, in degrees.</summary>
    public float Angle = 25;

    /// <summary>The radius of a cone or sphere, or half the length of an edge.</summary>
    public float Radius = 1;

    /// <summary>The size of a box.</summary>
    public Vector3 Size = Vector3.One;

    /// <summary>Picks a random position and unit direction in local space.</summary>
    public (Vector3 Place, Vector3 Way) Pick(Rng random)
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
            case ParticleShapeKind.Ring or ParticleShapeKind.Crown:
                (float sine, float cosine) = MathF.SinCos(random.Float(0, MathF.Tau));
                var outwards = new Vector3(cosine, sine, 0);
                return (outwards * Radius, Kind == ParticleShapeKind.Ring ? outwards : Vector3.UnitZ);
            default:
                return (Vector3.Zero, Vector3.UnitZ);
        }
    }
}
