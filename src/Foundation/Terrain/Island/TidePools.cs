namespace Ironvale.Game.Island;

/// <summary>
/// Shallow pools that the tide has left on wide beaches, which would look empty. They lie across the screen, and people wade through them.
/// </summary>
internal sealed class TidePools
{
    /// <summary>How many places are tried, the share of their size by which the last ones are smaller, and the metres between two pools.</summary>
    private const int TRIES = 800;
    private const float SMALLER = .5f, APART = 7.5f;

    /// <summary>Half the size of the largest pool and by how much noise moves its rim, in metres.</summary>
    private const float LONG = 2.5f, WIDE = 1.2f, RAGGED = .5f;

    /// <summary>Metres: the damp sand around a pool, its bright edge, and how far from it the water is deeper.</summary>
    private const float DAMP = .42f, EDGE = .07f, DEEP = .42f;

    /// <summary>Metres from a pool to the water line, and to the lawn, whose edge wavers.</summary>
    private const float DRY = 1.5f, SANDY = .4f;

    private static readonly Vector3 s_Shallow = Soil.Read("8CC8BE"), s_Deep = Soil.Read("5AAAAE"), s_Sky = Soil.Read("E4F4F0");

    private readonly List<Puddle> m_All = [];

    public TidePools(IslandShape shape)
    {
        for (int i = 0; i < TRIES; i++)
        {
            var share = new Vector2(ModelMaths.Chance(i, 700), ModelMaths.Chance(i, 750));
            Vector2 middle = Turn(GroundPainter.WEST + share.X * GroundPainter.WIDTH, GroundPainter.SOUTH + share.Y * GroundPainter.WIDTH);
            var pool = new Puddle(middle, new Vector2(LONG, WIDE) * (1 - SMALLER * i / TRIES), MathF.Tau * ModelMaths.Chance(i, 770));
            if (m_All.TrueForAll(other => Vector2.Distance(other.Middle, middle) > APART) && IsOnBeach(shape, pool))
                m_All.Add(pool);
        }
    }

    /// <param name="middle">Noise about a metre wide, from 0 to 1.</param>
    public Vector3 Paint(Vector3 sand, Soil soil, float x, float z, float middle)
    {
        Vector2 place = Turn(x, z);
        float depth = float.MinValue;
        foreach (Puddle pool in m_All)
        {
            if (MathF.Abs(place.Y - pool.Middle.Y) < LONG && MathF.Abs(place.X - pool.Middle.X) < LONG * 2)
                depth = MathF.Max(depth, pool.FromRim(place) + (middle - .5f) * RAGGED);
        }

        if (depth < -DAMP)
            return sand;
        Vector3 ground = Vector3.Lerp(sand, soil.WetSand, .55f * Maths.Smooth(-DAMP, -DAMP + .05f, depth));
        Vector3 water = Vector3.Lerp(s_Shallow, s_Deep, Maths.Smooth(DEEP, DEEP + .05f, depth));
        water = Vector3.Lerp(water, s_Sky, .8f * Maths.Smooth(EDGE, EDGE - .03f, depth));
        return Vector3.Lerp(ground, water, .8f * Maths.Smooth(-.02f, .02f, depth));
    }

    /// <summary>Converts a ground position to metres across the screen and up.</summary>
    private static Vector2 Turn(float x, float z) =>
        new(x * GameView.Away.Y - z * GameView.Away.X, x * GameView.Away.X + z * GameView.Away.Y);

    private static Vector2 TurnBack(Vector2 place) =>
        new(place.X * GameView.Away.Y + place.Y * GameView.Away.X, place.Y * GameView.Away.Y - place.X * GameView.Away.X);

    private static bool IsOnBeach(IslandShape shape, Puddle pool)
    {
        const int SIDES = 8;
        for (int i = 0; i <= SIDES; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / SIDES);
            Vector2 place = TurnBack(pool.Middle + (i == 0 ? Vector2.Zero : new Vector2(cos, sin) * pool.Radii));
            if (shape.Coast(place.X, place.Y) > -DRY || !GroundPainter.IsSand(shape, place.X, place.Y, SANDY))
                return false;
        }

        return true;
    }
}
