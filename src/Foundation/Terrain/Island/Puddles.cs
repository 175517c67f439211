namespace Ironvale.Game.Island;

/// <summary>
/// Paints puddles, at most one in each square of a grid. Each is a whole shape with a muddy rim, so one that a building or the shore would cut
/// is left out.
/// </summary>
internal sealed class Puddles
{
    /// <summary>The width of the mud around the water, in metres.</summary>
    private const float RIM = .07f;

    /// <summary>How far noise moves the rim, in metres.</summary>
    private const float RAGGED = .7f;

    /// <summary>The ground beside a puddle on which nothing grows, in metres.</summary>
    private const float BANK = .32f;

    /// <summary>How far from paths and buildings lamps and supplies stand, in metres. None of them shall stand in water.</summary>
    private const float PROPS = .45f;

    /// <summary>The greatest width and depth of a puddle with its banks. The ground is painted in tiles, each of which knows only what is near it.</summary>
    private const float WIDTH = 3.4f, DEPTH = 2.8f;

    /// <summary>Roughly the area of a puddle with its bank in square metres.</summary>
    private const float AREA = 3.4f;

    /// <summary>From the water line, in metres.</summary>
    private const float INLAND = 5.2f;

    /// <summary>The width of the sand behind a landing.</summary>
    private const float DUNES = 1.5f;

    /// <summary>The sky glints in a curved line between these distances from the rim, in metres, on the side that is farthest up the screen.</summary>
    private const float GLINT_FROM = .1f, GLINT_TO = .2f;

    private static readonly Vector2 s_GlintSide = Vector2.Normalize(new Vector2(-.18f, .98f));
    private static readonly Vector3 s_Sky = new(.78f, .9f, .94f);

    private readonly FloorData m_Data;
    private readonly Vector3 m_Water, m_Mud;

    /// <summary>By column and row; null where there is none.</summary>
    private readonly Puddle?[,] m_All;

    public Puddles(FloorData data, IslandShape shape)
    {
        m_Data = data;
        (m_Water, m_Mud) = (Soil.Read(data.Color), Soil.Read(data.Trim));
        m_All = new Puddle?[(int)((data.Area[2] - data.Area[0]) / data.Size[0]), (int)((data.Area[3] - data.Area[1]) / data.Size[1])];
        for (int column = 0; column < m_All.GetLength(0); column++)
        {
            for (int row = 0; row < m_All.GetLength(1); row++)
                m_All[column, row] = Make(column, row) is { } puddle && IsInland(puddle, shape) ? puddle : null;
        }
    }

    public bool Covers(float x, float z, GroundPlan near) => Find(x, z) is { } puddle && puddle.FromRim(new Vector2(x, z)) > -BANK && HasRoom(puddle, near);

    /// <summary>One dark tone through which the ground still shows: anything brighter or with a soft edge seems to float above it.</summary>
    public Vector3 Paint(Vector3 below, float x, float z, float wear, GroundPlan near)
    {
        if (Find(x, z) is not { } puddle)
            return below;
        float fromRim = puddle.FromRim(new Vector2(x, z)) + (wear - .5f) * RAGGED;
        if (fromRim < -RIM || !HasRoom(puddle, near))
            return below;
        Vector3 mud = Vector3.Lerp(below * .8f, m_Mud, .35f), water = Vector3.Lerp(below * .62f, m_Water * .62f, .5f);
        water = Vector3.Lerp(water, s_Sky, .7f * Glint(puddle, new Vector2(x, z)));
        return Vector3.Lerp(Vector3.Lerp(below, mud, Maths.Smooth(-RIM, -RIM + .03f, fromRim)), water, Maths.Smooth(-.02f, .02f, fromRim));
    }

    private static float Glint(Puddle puddle, Vector2 place)
    {
        float fromRim = puddle.FromRim(place), side = Vector2.Dot(Vector2.Normalize(place - puddle.Middle), s_GlintSide);
        return Maths.Smooth(GLINT_FROM, GLINT_FROM + .03f, fromRim) * Maths.Smooth(GLINT_TO, GLINT_TO - .03f, fromRim) * Maths.Smooth(.7f, .82f, side);
    }

    private static float ReachOf(Puddle puddle) => MathF.Max(puddle.Radii.X, puddle.Radii.Y) * Puddle.WIDEST + BANK;

    private static bool HasRoom(Puddle puddle, GroundPlan near)
    {
        (float x, float z, float reach) = (puddle.Middle.X, puddle.Middle.Y, ReachOf(puddle) + PROPS);
        return !Array.Exists(near.Plots, plot => plot.Distance(x, z, 0) < reach) && !Array.Exists(near.Roads, road => road.Distance(x, z) < reach);
    }

    private static bool IsInland(Puddle puddle, IslandShape shape) => shape.Coast(puddle.Middle.X, puddle.Middle.Y) < -INLAND
        && shape.LandingDistance(puddle.Middle.X, puddle.Middle.Y) > ReachOf(puddle) + DUNES;

    private Puddle? Find(float x, float z)
    {
        int column = (int)MathF.Floor((x - m_Data.Area[0]) / m_Data.Size[0]), row = (int)MathF.Floor((z - m_Data.Area[1]) / m_Data.Size[1]);
        return column >= 0 && row >= 0 && column < m_All.GetLength(0) && row < m_All.GetLength(1) ? m_All[column, row] : null;
    }

    private Puddle? Make(int column, int row)
    {
        (float width, float depth) = (m_Data.Size[0], m_Data.Size[1]);
        if (ModelMaths.Chance(column, row + 11) > m_Data.Cover * width * depth / AREA)
            return null;
        float size = .5f + .5f * ModelMaths.Chance(column, row + 3);
        var radii = new Vector2(MathF.Min(width, WIDTH) / 2 - BANK, MathF.Min(depth, DEPTH) / 2 - BANK) * size / Puddle.WIDEST;
        Vector2 room = new Vector2(width, depth) / 2 - radii * Puddle.WIDEST - new Vector2(BANK);
        var aside = new Vector2(ModelMaths.Chance(column, row + 5), ModelMaths.Chance(column, row + 7)) * 2 - Vector2.One;
        Vector2 middle = new Vector2(m_Data.Area[0] + (column + .5f) * width, m_Data.Area[1] + (row + .5f) * depth) + aside * room;
        return new Puddle(middle, radii, MathF.Tau * ModelMaths.Chance(column, row + 13));
    }
}
