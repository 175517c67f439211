using System.Runtime.InteropServices;

namespace Ironvale.Game.Island;

/// <summary>
/// Paints an island's ground texture: grass in three tones, worn near buildings, sand along the shore, dirt on roads and
/// around buildings, and what is left of those that were destroyed. Alpha stores ambient occlusion.
/// </summary>
internal sealed class GroundPainter(IslandShape shape, Soil soil)
{
    public const float WIDTH = 72;
    public const float WEST = -30, SOUTH = -34;

    /// <summary>Distance up to which a building affects the ground.</summary>
    private const float REACH = 3.2f;

    /// <summary>How much of the sky a building hides from the ground at its foot.</summary>
    private const float CONTACT_SHADOW = .66f;

    /// <summary>How far the wind covers yards and the court of a headquarters with sand on the beach.</summary>
    private const float SAND_ON_YARDS = .5f, SAND_ON_COURT = .2f;

    /// <summary>By how much a road narrows with each metre on sand, where it soon ends.</summary>
    private const float ROAD_NARROWS = .6f;

    /// <summary>Where the sand of the shore ends, in metres from the water line.</summary>
    private const float INLAND = -3.3f;

    private const int SIZE = 2048;
    private const int TILE = GroundTile.SIDE;
    private const int COLUMNS = SIZE / TILE;

    private static readonly Vector3 s_SeaFloor = new(.35f, .39f, .35f);

    /// <summary>Hash of the plan that each tile in the texture was painted for.</summary>
    private readonly int?[] m_Stamps = new int?[COLUMNS * COLUMNS];

    /// <summary>Painted in this run; null once taken.</summary>
    private List<GroundTile>? m_Painted = [];

    public Texture Texture { get; } = new(SIZE, SIZE, TextureFormat.Rgba, "Ground") { Readable = false };

    /// <summary>Whether a floor leaves room for buildings.</summary>
    public bool ReservesPlots { get; } = Array.Exists(soil.Floors, static floor => floor.ReservesPlots);

    /// <summary>Converts a ground position to texture coordinates.</summary>
    public static Vector2 PlaceOf(float x, float z) => new((x - WEST) / WIDTH, (z - SOUTH) / WIDTH);

    /// <summary>Whether no sand of the shore comes within <paramref name="reach"/> metres of a position.</summary>
    public static bool IsSoil(IslandShape shape, float x, float z, float reach)
    {
        const float WAVERING = .55f;
        return ShoreAt(shape, shape.Coast(x, z), x, z) < INLAND - WAVERING - reach;
    }

    /// <summary>Whether a position is so many metres within the sand of the shore.</summary>
    public static bool IsSand(IslandShape shape, float x, float z, float reach) => ShoreAt(shape, shape.Coast(x, z), x, z) > INLAND + reach;

    /// <summary>Paints the tiles that differ from the texture. May run on any thread, but not concurrently.</summary>
    public GroundTile[] Paint(GroundPlan plan)
    {
        var tiles = new GroundTile?[COLUMNS * COLUMNS];
        plan = plan.IsBattlefield ? plan : plan with { Plots = Quarters.Join(plan.Plots) };
        Parallel.For(0, tiles.Length, Workers.Options, i => tiles[i] = PaintTile(plan, i));
        return [.. tiles.OfType<GroundTile>()];
    }

    /// <summary>Starts with what earlier runs have painted.</summary>
    public void Load(IslandData island) => Show(GroundFile.Read(island));

    /// <summary>Returns what wasn't loaded but painted; afterwards, nothing more is collected.</summary>
    public IReadOnlyList<GroundTile> TakePainted()
    {
        IReadOnlyList<GroundTile> tiles = m_Painted ?? [];
        m_Painted = null;
        return tiles;
    }

    /// <summary>Uploads painted tiles to the texture. Those of a player who has left meanwhile are painted again the next time.</summary>
    public void Put(GroundTile[] tiles)
    {
        Show(tiles);
        m_Painted?.AddRange(tiles);
    }

    private void Show(GroundTile[] tiles)
    {
        foreach (GroundTile tile in tiles)
        {
            Texture.SetPixels(tile.Index % COLUMNS * TILE, tile.Index / COLUMNS * TILE, TILE, TILE, tile.Pixels.Span);
            m_Stamps[tile.Index] = tile.Stamp;
        }

        Texture.Apply();
    }

    /// <returns>Null if the tile is unchanged.</returns>
    private GroundTile? PaintTile(GroundPlan plan, int index)
    {
        const float METRES = WIDTH / SIZE;
        int column = index % COLUMNS, row = index / COLUMNS;
        float west = WEST + column * TILE * METRES, south = SOUTH + row * TILE * METRES;
        GroundPlan near = plan.Near(new Vector2(west, south) + new Vector2(TILE * METRES / 2), REACH + TILE * METRES);
        int stamp = near.Stamp();
        if (m_Stamps[index] == stamp)
            return null;
        byte[] bytes = new byte[GroundTile.BYTES];
        Span<uint> pixels = MemoryMarshal.Cast<byte, uint>(bytes.AsSpan());
        for (int i = 0; i < pixels.Length; i++)
        {
            float x = west + (i % TILE + .5f) * METRES, z = south + (i / TILE + .5f) * METRES, coast = shape.Coast(x, z);
            pixels[i] = (coast > 5 ? new Color(s_SeaFloor.X, s_SeaFloor.Y, s_SeaFloor.Z) : PaintPoint(x, z, coast, near)).Packed;
        }

        return new GroundTile(index, stamp, bytes);
    }

    /// <summary>Metres beyond the water line; landing beaches count as shore, too.</summary>
    private static float ShoreAt(IslandShape shape, float coast, float x, float z) => MathF.Max(coast + .3f, -2.6f - shape.LandingDistance(x, z));

    private Color PaintPoint(float x, float z, float coast, GroundPlan near)
    {
        float y = -z, middle = Noise.Clouds(x * .7f, y * .7f + 9, 3), fine = Noise.At(x * 5, y * 5), grain = Noise.At(x * 13 + 3, y * 13);
        float shore = ShoreAt(shape, coast, x, z) + (middle - .5f) * 2.4f + (fine - .5f) * .25f;
        float sandy = Maths.Smooth(INLAND, INLAND + .08f, shore);
        Vector3 color = sandy < 1 ? PaintMeadow(x, z, near, INLAND - shore, middle, fine) : default;
        if (sandy > 0)
            color = Vector3.Lerp(color, PaintSand(x, z, coast, near, middle, fine, grain), sandy);
        color *= float.Lerp(1, .84f, Maths.Smooth(-3.62f, -3.54f, shore) * (1 - sandy));
        color = PaintFloors(color, x, z, near, 0, middle, onSand: true);

        float road = 99, avenue = 99, building = 99;
        Yard yard = default;
        foreach (Road way in near.Roads)
        {
            road = MathF.Min(road, way.Distance(x, z));
            avenue = way.Width == Avenue.WIDTH ? MathF.Min(avenue, way.Distance(x, z)) : avenue;
        }

        foreach (Plot plot in near.Plots)
        {
            float distance = plot.Distance(x, z, .35f);
            building = MathF.Min(building, plot.IsSmall ? distance + .45f : distance);
            yard.Add(plot.IsSmall ? distance + .9f : distance, plot.Quarter);
        }

        float narrowing = MathF.Max(shore - INLAND, 0) * ROAD_NARROWS;
        road += narrowing;
        Vector3 earth = PaintDirt(color, x, y, road, middle, fine, grain);
        color = Vector3.Lerp(earth, color, SAND_ON_YARDS * sandy * Maths.Smooth(.4f, 1.2f, MathF.Min(building, road + 1)));
        color = Avenue.Paint(yard.Paint(color, soil, x, z, middle), soil.Yard, x, z, avenue + narrowing, middle);
        if (Forecourt.Depth(near, x, z) is var court and > -1)
        {
            float covered = MathF.Max(SAND_ON_COURT * sandy, Maths.Smooth(-1.2f, -.9f, coast));
            color = Vector3.Lerp(Forecourt.Paint(color, soil.Yard, x, z, court, middle), color, covered);
        }

        foreach (Floor floor in soil.Floors)
        {
            if (floor.IsClean && !floor.IsReserved(x, z, near))
                color = floor.Paint(color, x, z, INLAND - shore, middle);
            color = floor.PaintDamage(color, x, z, middle, near);
        }

        color = BrokenPlinth.Paint(color, soil, near.Ruins, x, z, middle, fine);
        float open = (1 - CONTACT_SHADOW * MathF.Exp(-MathF.Max(building, 0) * 2.3f)) * Root.GetOpenness(near.Roots, x, z);
        return new Color(color.X, color.Y, color.Z, open);
    }

    /// <summary>Grass with its paths and floors.</summary>
    private Vector3 PaintMeadow(float x, float z, GroundPlan near, float inland, float middle, float fine)
    {
        Vector3 color = LawnMarks.Paint(PaintGrass(x, -z, middle, fine), soil, x, z, middle, fine);
        if (near.Wear is { } wear)
            color = PaintWear(color, wear.At(x + middle - .5f, z + fine * .4f - .2f), middle, fine);
        return PaintFloors(color, x, z, near, inland, middle, onSand: false);
    }

    /// <summary>Three tones in facets like those of all models, and slanted strokes.</summary>
    private Vector3 PaintGrass(float x, float y, float middle, float fine)
    {
        Vector2 facet = Facets.MiddleOf(x, y);
        float broad = Noise.Clouds(facet.X * .1f + 3, facet.Y * .1f, 2) + (Noise.At(facet.X * 3.7f, facet.Y * 3.7f) - .5f) * .04f;
        Vector3 color = Vector3.Lerp(soil.Grass, soil.LightGrass, .75f * Maths.Smooth(.52f, .64f, broad));
        color = Vector3.Lerp(color, soil.DarkGrass, .6f * Maths.Smooth(.44f, .32f, broad));
        color *= .97f + .06f * Noise.At(facet.X * 3.7f, facet.Y * 3.7f);
        color = Vector3.Lerp(color, Vector3.Lerp(soil.LightGrass, soil.Sand, .16f), .4f * Maths.Smooth(-.02f, .06f, Meadows.Depth(x, -y) + (middle - .5f) * .06f));
        color *= .97f + .06f * Maths.Smooth(.5f, .8f, Noise.At(x * 3.1f + y * .8f, y * 11)) + .02f * fine;
        return color;
    }

    /// <summary>Grass that people walk on: a little drier, with earth showing through in specks.</summary>
    private Vector3 PaintWear(Vector3 color, float wear, float middle, float fine) =>
        Vector3.Lerp(color, soil.Dirt, wear * (.1f + .08f * Maths.Smooth(.5f, .7f, middle)));

    private Vector3 PaintFloors(Vector3 color, float x, float z, GroundPlan near, float inland, float middle, bool onSand)
    {
        foreach (Floor floor in soil.Floors)
        {
            if (floor.OnSand == onSand && !floor.IsClean && !floor.IsReserved(x, z, near))
                color = floor.Paint(color, x, z, inland, middle);
        }

        return color;
    }

    /// <summary>Dunes with ripples in patches, and wet near the water, with seaweed and a bright line where the last tides ended.</summary>
    private Vector3 PaintSand(float x, float z, float coast, GroundPlan near, float middle, float fine, float grain)
    {
        Vector2 facet = Facets.MiddleOf(x, -z);
        Vector3 sand = soil.Sand * (.91f + .03f * grain + .04f * middle + .08f * Noise.At(facet.X * 3.7f, facet.Y * 3.7f));
        float wave = (x * .4f + z * .92f) * 2.1f + middle * 3, ripples = Maths.Smooth(.5f, .62f, Noise.At(x * .27f + 7, z * .27f));
        sand *= 1 - .08f * ripples * Maths.Smooth(.2f, .1f, MathF.Abs(wave - MathF.Floor(wave) - .5f));
        float foot = Root.GetGreenDepth(near.Roots, x, z) + (middle - .5f) * .2f + (fine - .5f) * .05f;
        float green = MathF.Max(Dunes.GreenDepth(x, z, coast, middle, fine), foot);
        sand = soil.Pool.Paint(Dunes.Paint(sand, soil, x, z, coast, middle), soil, x, z, middle);
        sand = PaintGreen(sand, x, z, green, middle, fine);
        sand *= Noise.At(x * 5.1f + 40, z * 5.1f) switch { > .95f => 1.1f, < .05f => .86f, _ => 1 };
        float reached = coast + (middle - .5f) * 1.6f, weed = Noise.At(x * 7.3f + 11, z * 7.3f) + (grain - .5f) * .3f;
        sand = Vector3.Lerp(sand, soil.DarkDirt * .8f, .3f * Maths.Smooth(.2f, .08f, MathF.Abs(reached + 1.8f)) * Maths.Smooth(.5f, .58f, weed));
        float wet = .3f * Maths.Smooth(-1.6f, -1.55f, reached) + .3f * Maths.Smooth(-1, -.95f, reached) + .4f * Maths.Smooth(-.7f, -.3f, reached);
        sand *= 1 + .1f * Maths.Smooth(.07f, .03f, MathF.Abs(reached + 1.63f));
        return wet > 0 ? Vector3.Lerp(sand, PaintWetSand(x, z, reached, fine, grain), wet) : sand;
    }

    /// <summary>Where the waves reach, sand lies in layers with pebbles between them. Steep banks show them, and would look like dough otherwise.</summary>
    private Vector3 PaintWetSand(float x, float z, float reached, float fine, float grain)
    {
        const float LAYERS = 3.2f;
        float layer = reached * LAYERS + fine * .7f, depth = layer - MathF.Floor(layer);
        Vector3 color = soil.WetSand * (.83f + .09f * Maths.Smooth(.5f, .6f, depth) * Maths.Smooth(1, .9f, depth) + .05f * grain);
        float stone = Noise.At(x * 5.7f + 23, z * 5.7f) + (grain - .5f) * .12f;
        color = Vector3.Lerp(color, soil.Sand * .8f, .55f * Maths.Smooth(.87f, .9f, stone));
        return color * (1 - .16f * Maths.Smooth(.82f, .86f, stone) * Maths.Smooth(.9f, .87f, stone) - .1f * Maths.Smooth(.14f, .1f, stone));
    }

    /// <summary>The same grass as inland, which darkens the sand beside it.</summary>
    /// <param name="depth">Positive inside a patch.</param>
    private Vector3 PaintGreen(Vector3 sand, float x, float z, float depth, float middle, float fine)
    {
        const float SHADE = .03f;
        if (depth < -SHADE)
            return sand;
        sand *= 1 - .14f * Maths.Smooth(-SHADE, -SHADE + .008f, depth);
        return Vector3.Lerp(sand, PaintGrass(x, -z, middle, fine), Maths.Smooth(-.006f, .006f, depth));
    }

    /// <summary>Trodden earth with pebbles and a darker line outside.</summary>
    private Vector3 PaintDirt(Vector3 color, float x, float y, float road, float middle, float fine, float grain)
    {
        const float GREEN = .2f;
        float fray = (middle - .5f) * .6f + (fine - .5f) * .2f, rim = road + fray, bare = Maths.Smooth(.04f, -.03f, rim);
        if (rim >= .5f)
            return color;
        Vector3 dirt = Vector3.Lerp(soil.Dirt, soil.DarkDirt, .35f * Maths.Smooth(.4f, .65f, Noise.Clouds(x * .5f, y * .5f + 5, 2))) * (.97f + .06f * grain);
        dirt = rim < -.1f ? Vector3.Lerp(dirt, soil.Road, .55f) : dirt;
        dirt = Vector3.Lerp(dirt, color, GREEN);
        dirt *= Noise.At(x * 6.3f + 70, y * 6.3f) > .88f ? 1.08f : 1;
        return Vector3.Lerp(color * float.Lerp(1, .86f, Maths.Smooth(.2f, .14f, rim) * (1 - bare)), dirt, bare);
    }
}
