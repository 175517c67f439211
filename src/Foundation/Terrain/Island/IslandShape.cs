namespace Ironvale.Game.Island;

/// <summary>The form of an island: flat wherever units walk, a bank down to the sea, and hills and cliffs outside the walkable ground.</summary>
public sealed class IslandShape(int seed, CoastData outline)
{
    public const float WATER = -1.5f;

    /// <summary>The width of the bank between the flat ground and the water line.</summary>
    public const float SLOPE = 2.4f;

    /// <summary>The top of the bank is so gentle that this much of it still counts as flat.</summary>
    private const float BRINK = .3f;
    private const float SHALLOWS = .6f;
    private const float DEEPEST = WATER - 2.6f;
    private const float CORNER_RADIUS = 8;

    /// <summary>Walkable ground around the buildable land and around each landing beach.</summary>
    private const float LAND_MARGIN = 2, BEACH_MARGIN = 2.5f;

    public IReadOnlyList<CoastStroke> Beaches => outline.Beaches;

    /// <summary>Distance to the water line in metres, negative on land.</summary>
    public float Coast(float x, float z)
    {
        float broad = Noise.Clouds(x * .13f + seed * 9, -z * .13f, 3) - .5f, fine = Noise.At(x * .4f, -z * .4f + seed);
        float body = RectDistance(outline.Body, CORNER_RADIUS, x, z) + broad * outline.Wildness + (fine - .5f) * 1.1f;
        float flat = MathF.Min(BuildableDistance(x, z), LandingDistance(x, z)) - SLOPE - fine * .8f;
        float land = SmoothMin(MathF.Min(body, DistanceToAny(outline.Capes, x, z) + fine * 1.4f), flat);
        land = MathF.Max(land, (.5f - fine) * .8f - DistanceToAny(outline.Bays, x, z));
        return MathF.Max(land, outline.WestLimit + Maths.Smooth(-.25f, .25f, broad) * .6f + (1 - fine) * .5f - x);
    }

    /// <summary>Distance to the flat land on which one may build, negative inside.</summary>
    public float BuildableDistance(float x, float z) => RectDistance(outline.Flat, outline.FlatCorner, x, z);

    /// <summary>Distance to the nearest landing beach, negative inside.</summary>
    public float LandingDistance(float x, float z) => DistanceToAny(outline.Beaches, x, z);

    /// <summary>How far a point lies inside the hills and groves; negative where they leave the ground free.</summary>
    public float WildDepth(float x, float z) => MathF.Min(BuildableDistance(x, z) - LAND_MARGIN, LandingDistance(x, z) - BEACH_MARGIN);

    public TerrainKind KindAt(float x, float z) => Coast(x, z) switch
    {
        > SHALLOWS => TerrainKind.Sea,
        > 0 => TerrainKind.Shallows,
        _ when WildDepth(x, z) > 1 => TerrainKind.Wild,
        > BRINK - SLOPE => TerrainKind.Slope,
        _ when WildDepth(x, z) > 0 => TerrainKind.Wild,
        _ => LandingDistance(x, z) < 0 ? TerrainKind.Landing : TerrainKind.Field,
    };

    public float Height(float x, float z)
    {
        float coast = Coast(x, z);
        if (coast > 0)
            return MathF.Max(WATER - coast * .6f, DEEPEST);
        float bank = WATER * MathF.Pow(Maths.Clamp01(1 + coast / SLOPE), 1.6f), wild = WildDepth(x, z);
        if (wild <= 0)
            return bank;
        float cliff = coast < -.8f ? .2f * Maths.Smooth(-4, -1.2f, coast) : float.Lerp(WATER, .2f, coast / -.8f);
        float cliffShare = Maths.Smooth(.5f, .6f, Noise.At(x * .16f + 40, -z * .16f + seed)) * Maths.Smooth(.8f, 1.8f, wild);
        float hill = Maths.Smooth(0, 2.4f, wild) * Maths.Smooth(-1, -3.2f, coast) * Noise.Clouds(x * .25f, -z * .25f, 2) * 1.7f;
        return float.Lerp(bank, cliff, cliffShare) + hill;
    }

    private static float DistanceToAny(CoastStroke[] strokes, float x, float z)
    {
        float distance = float.MaxValue;
        foreach (CoastStroke stroke in strokes)
            distance = MathF.Min(distance, stroke.Distance(x, z));
        return distance;
    }

    private static float RectDistance(float[] rect, float rounding, float x, float z)
    {
        var outside = new Vector2(MathF.Max(rect[0] - x, x - rect[2]), MathF.Max(rect[1] - z, z - rect[3])) + new Vector2(rounding);
        return MathF.Min(MathF.Max(outside.X, outside.Y), 0) + Vector2.Max(outside, Vector2.Zero).Length() - rounding;
    }

    /// <summary>Joins two outlines without a crease.</summary>
    private static float SmoothMin(float a, float b)
    {
        const float BLEND = 2;
        float overlap = MathF.Max(BLEND - MathF.Abs(a - b), 0) / BLEND;
        return MathF.Min(a, b) - overlap * overlap * BLEND / 4;
    }
}
