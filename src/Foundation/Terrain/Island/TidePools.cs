namespace Ironvale.Game.Island;

/// <summary>Large pools that the tide has left on wide beaches, each within a ring of wet sand. One can walk through them.</summary>
internal sealed class TidePools
{
    /// <summary>Metres between two fields of the beach, each with one pool where there is room for it.</summary>
    private const float STEP = 12;

    /// <summary>Metres of wet sand around a pool, in two steps.</summary>
    private const float WET = .62f, SOAKED = .24f;

    /// <summary>Metres from its rim to where the sand no longer shows through the water.</summary>
    private const float DEEP = .3f;

    /// <summary>Metres from a pool to the water line, and to the lawn.</summary>
    private const float TO_SEA = 1.9f, TO_LAWN = .35f;

    /// <summary>In how many places of its field a pool is tried, the first ones in full size, and at how many points of its rim.</summary>
    private const int TRIES = 24, POINTS = 8;

    private const int SIDE = (int)(GroundPainter.WIDTH / STEP);

    private static readonly Vector2 s_Radii = new(2.5f, 1.3f);
    private static readonly Vector3 s_Water = Soil.Read("509FA0");

    private readonly Puddle?[] m_All;

    /// <param name="exist">False for an island without pools.</param>
    public TidePools(IslandShape shape, bool exist) => m_All =
        [.. Enumerable.Range(0, SIDE * SIDE).Select(field => exist ? Find(field % SIDE, field / SIDE, shape) : null)];

    public bool Covers(float x, float z) => FromRim(x, z) > -SOAKED;

    public Vector3 Paint(Vector3 sand, Soil soil, float x, float z, float wear)
    {
        float depth = FromRim(x, z) + (wear - .5f) * .12f;
        if (depth < -WET)
            return sand;
        sand = Vector3.Lerp(sand, soil.WetSand, .4f * Maths.Smooth(-WET, -WET + .05f, depth) + .4f * Maths.Smooth(-SOAKED, -SOAKED + .04f, depth));
        return Vector3.Lerp(sand, s_Water, .5f * Maths.Smooth(-.02f, .02f, depth) + .35f * Maths.Smooth(DEEP, DEEP + .06f, depth));
    }

    private static Puddle? Find(int column, int row, IslandShape shape) => Enumerable.Range(0, TRIES)
        .Select(attempt => Make(column, row, attempt)).Where(pool => HasRoom(pool, shape)).Cast<Puddle?>().FirstOrDefault();

    private static Puddle Make(int column, int row, int attempt)
    {
        const float SMALLEST = .55f;
        float size = float.Lerp(1, SMALLEST, attempt / (TRIES - 1f));
        int dice = row * TRIES + attempt;
        Vector2 radii = s_Radii * size, room = new Vector2(STEP / 2) - radii * Puddle.WIDEST - new Vector2(WET);
        var aside = new Vector2(ModelMaths.Chance(column, dice + 31), ModelMaths.Chance(column, dice + 37)) * 2 - Vector2.One;
        Vector2 middle = new Vector2(GroundPainter.WEST, GroundPainter.SOUTH) + new Vector2(column + .5f, row + .5f) * STEP + aside * room;
        return new Puddle(middle, radii, MathF.Tau * ModelMaths.Chance(column, row + 43));
    }

    private static bool HasRoom(Puddle pool, IslandShape shape) => Enumerable.Range(0, POINTS).All(i =>
    {
        (float sin, float cos) = MathF.SinCos(i * MathF.Tau / POINTS);
        Vector2 rim = pool.Middle + new Vector2(cos, sin) * (pool.Radii + new Vector2(TO_LAWN));
        return shape.Coast(rim.X, rim.Y) < -TO_SEA && GroundPainter.IsSand(shape, rim.X, rim.Y, TO_LAWN);
    });

    /// <summary>Positive inside a pool.</summary>
    private float FromRim(float x, float z)
    {
        int column = (int)((x - GroundPainter.WEST) / STEP), row = (int)((z - GroundPainter.SOUTH) / STEP);
        Puddle? pool = column is >= 0 and < SIDE && row is >= 0 and < SIDE ? m_All[row * SIDE + column] : null;
        return pool?.FromRim(new Vector2(x, z)) ?? float.MinValue;
    }
}
