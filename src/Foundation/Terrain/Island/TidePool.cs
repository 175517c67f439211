namespace Ironvale.Game.Island;

/// <summary>
/// A small, shallow pool that the tide has left where a beach is so wide that it would look empty.
/// </summary>
internal sealed class TidePool
{
    /// <summary>How many places are tried.</summary>
    private const int TRIES = 800;

    /// <summary>Half the size of the largest pool, by what share others are smaller, and by how much noise moves its rim, in metres.</summary>
    private const float LONG = 2.1f, WIDE = 1.1f, SMALLER = .4f, RAGGED = 1.3f;

    /// <summary>Metres of wet sand around a pool.</summary>
    private const float DAMP = .6f;

    /// <summary>Metres of empty sand around a pool, to the water line and to the lawn, whose edge wavers.</summary>
    private const float EMPTY = .7f, DRY = 1.2f, SANDY = .2f;

    private static readonly Vector3 s_Water = Soil.Read("4AA6B0"), s_Pebble = Soil.Read("8A8078");

    private readonly Puddle? m_Pool;

    /// <param name="floors">Drawings are left dry.</param>
    public TidePool(IslandShape shape, FloorData[] floors)
    {
        for (int i = 0; i < TRIES && m_Pool == null; i++)
        {
            var share = new Vector2(ModelMaths.Chance(i, 700), ModelMaths.Chance(i, 750));
            Vector2 middle = Turn(GroundPainter.WEST + share.X * GroundPainter.WIDTH, GroundPainter.SOUTH + share.Y * GroundPainter.WIDTH);
            Vector2 radii = new Vector2(LONG, WIDE) * (1 - SMALLER * ModelMaths.Chance(i, 760));
            var pool = new Puddle(middle, radii, MathF.Tau * ModelMaths.Chance(i, 770));
            m_Pool = IsOnBeach(shape, pool) && !floors.Any(floor => IsDrawn(floor, TurnBack(middle))) ? pool : null;
        }
    }

    /// <summary>Whether a position lies in the pool or on its damp rim.</summary>
    public bool Covers(float x, float z) => m_Pool is { } pool && pool.FromRim(Turn(x, z)) > -DAMP;

    /// <param name="middle">Noise about a metre wide, from 0 to 1.</param>
    public Vector3 Paint(Vector3 sand, Soil soil, float x, float z, float middle)
    {
        Vector2 place = Turn(x, z);
        if (m_Pool is not { } pool || Vector2.Distance(place, pool.Middle) > LONG * 2)
            return sand;
        float depth = pool.FromRim(place) + (middle - .5f) * RAGGED;
        if (depth < -DAMP)
            return sand;
        Vector3 wet = soil.WetSand * float.Lerp(.96f, .84f, Maths.Smooth(-DAMP, 0, depth));
        Vector3 ground = Vector3.Lerp(sand, wet, Maths.Smooth(-DAMP, -DAMP + .12f, depth));
        if (Noise.At(x * 4.3f + 17, z * 4.3f) > .84f)
            ground = s_Pebble;
        return StillWater.Paint(ground, s_Water, x, z, depth);
    }

    /// <summary>Converts a ground position to metres across the screen and up.</summary>
    private static Vector2 Turn(float x, float z) =>
        new(x * GameView.Away.Y - z * GameView.Away.X, x * GameView.Away.X + z * GameView.Away.Y);

    private static Vector2 TurnBack(Vector2 place) =>
        new(place.X * GameView.Away.Y + place.Y * GameView.Away.X, place.Y * GameView.Away.Y - place.X * GameView.Away.X);

    private static bool IsDrawn(FloorData floor, Vector2 place) => floor.Pattern == nameof(FloorPattern.Drawing)
        && place.X > floor.Area[0] - LONG && place.Y > floor.Area[1] - LONG && place.X < floor.Area[2] + LONG && place.Y < floor.Area[3] + LONG;

    private static bool IsOnBeach(IslandShape shape, Puddle pool)
    {
        const int SIDES = 8;
        for (int i = 0; i <= SIDES; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / SIDES);
            Vector2 place = TurnBack(pool.Middle + (i == 0 ? Vector2.Zero : new Vector2(cos, sin) * (pool.Radii + new Vector2(EMPTY))));
            if (shape.Coast(place.X, place.Y) > -DRY || !GroundPainter.IsSand(shape, place.X, place.Y, SANDY))
                return false;
        }

        return true;
    }
}
