/*
 * Turns the shape of the land into a grid mesh and a painted texture, both centred on the origin,
 * so that the mesh's first texture coordinates fit the painting. BuildMesh samples heights at the
 * grid's points, then derives normals and leaves out the deep sea. Paint obtains the pixels
 * through PaintAll, which calls PaintPoint for each pixel; that mixes the region's soil colours by
 * coast, climate and terraces.
 */
using System.Runtime.InteropServices;
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Generates the mesh and the texture of the map's land. May run on any thread.</summary>
internal sealed class MapGround(MapShape shape, MapRegion[] regions)
{
    private const float WIDTH = 52, DEPTH = 39, STEP = .25f;
    /// <summary>
    /// One more than the steps, as both borders have points: 52 / .25 + 1 = 209 columns and 157
    /// rows. Sizes must be multiples of STEP, which the normals take as the distance between
    /// points.
    /// </summary>
    private const int COLUMNS = (int)(WIDTH / STEP) + 1, ROWS = (int)(DEPTH / STEP) + 1;
    private const int PIXELS_PER_METRE = 48;
    private const int PAINT_WIDTH = (int)(WIDTH * PIXELS_PER_METRE), PAINT_HEIGHT = (int)(DEPTH * PIXELS_PER_METRE);

    /// <summary>Ground further from the coast is invisible through the water.</summary>
    private const float SHELF = 1.2f;

    private const float WET = .78f;

    private static readonly Vector3 s_Dry = ModelMaths.Hex(0xD2B26C), s_Rock = ModelMaths.Hex(0xA59D8F);

    /// <summary>
    /// In the order of the regions, since FindRegion's result is used as the index. Colours are
    /// read once here rather than for each pixel.
    /// </summary>
    private readonly Soil[] m_Soils = [.. regions.Select(static region => new Soil(region))];

    public Mesh BuildMesh()
    {
        var mesh = new Mesh
        {
            Name = "Map",
            Vertices = new Vector3[COLUMNS * ROWS],
            Normals = new Vector3[COLUMNS * ROWS],
            Uv = new Vector2[COLUMNS * ROWS],
            Uv2 = new Vector2[COLUMNS * ROWS],
        };
        // Each turn writes only its own elements, so they can run in parallel. Normals need the
        // neighbours' heights and must wait until all are done.
        Parallel.For(0, COLUMNS * ROWS, Workers.Options, i =>
        {
            // Point 210 is column 1 of row 1, hence x = -25.75 and z = -19.25.
            mesh.Uv[i] = new Vector2(i % COLUMNS / (COLUMNS - 1f), i / COLUMNS / (ROWS - 1f));
            float x = (mesh.Uv[i].X - .5f) * WIDTH;
            float z = (mesh.Uv[i].Y - .5f) * DEPTH;
            mesh.Vertices[i] = new Vector3(x, shape.Height(x, z), z);
            mesh.Uv2[i] = new Vector2(shape.Rise(x, z), 0);
        });

        var triangles = new List<int>();
        // Skips the first and last rows, which lack a neighbour. It runs on across the ends of
        // rows, so land must end more than SHELF before the map's border: there, the coast test
        // drops the squares.
        for (int i = COLUMNS; i < COLUMNS * (ROWS - 1) - 1; i++)
        {
            Vector3[] points = mesh.Vertices;
            // The slope between opposite neighbours, times their distance of 2 * STEP. If the east
            // is .5 higher than the west, this gives (-.5, .5, 0), which leans 45 degrees
            // westwards.
            mesh.Normals[i] = Vector3.Normalize(
                new Vector3(points[i - 1].Y - points[i + 1].Y, 2 * STEP, points[i - COLUMNS].Y - points[i + COLUMNS].Y));
            if (shape.Coast(points[i].X + STEP / 2, points[i].Z + STEP / 2) < SHELF)
                triangles.AddRange([i, i + COLUMNS, i + COLUMNS + 1, i, i + COLUMNS + 1, i + 1]);
        }

        mesh.SetTriangles([.. triangles]);
        mesh.Upload();
        return mesh;
    }

    public Texture Paint()
    {
        var texture = new Texture(PAINT_WIDTH, PAINT_HEIGHT, TextureFormat.Rgba, "Map") { Readable = false };
        // Changes with the shape or any region, but not with the constants and formulas of the
        // painting in this class.
        string source = shape.Source + string.Concat(regions.Select(static region => region.Source));
        texture.SetPixels(0, 0, PAINT_WIDTH, PAINT_HEIGHT, DerivedData.Get("map", source, PaintAll));
        return texture;
    }

    private byte[] PaintAll()
    {
        byte[] bytes = new byte[PAINT_WIDTH * PAINT_HEIGHT * sizeof(uint)];
        Parallel.For(0, PAINT_HEIGHT, Workers.Options, row =>
        {
            // A lambda cannot capture a span, so each row casts the shared array anew and writes
            // only its own slice.
            Span<uint> pixels = MemoryMarshal.Cast<byte, uint>(bytes.AsSpan()).Slice(row * PAINT_WIDTH, PAINT_WIDTH);
            for (int column = 0; column < PAINT_WIDTH; column++)
            {
                // Samples the middle of the pixel; row 0 is the southern border, like the mesh's
                // first row.
                Vector3 color = PaintPoint((column + .5f) / PIXELS_PER_METRE - WIDTH / 2, (row + .5f) / PIXELS_PER_METRE - DEPTH / 2);
                pixels[column] = new Color(color.X, color.Y, color.Z).Packed;
            }
        });
        return bytes;
    }

    /// <summary>
    /// The coast's value is positive in the sea and negative on land. Sea returns early, darkening
    /// to .55 at SHELF; on land, grass and sand are coloured apart and blended last.
    /// </summary>
    private Vector3 PaintPoint(float x, float z)
    {
        float coast = shape.Coast(x, z);
        Soil soil = m_Soils[shape.FindRegion(x, z, m_Soils.Length)];
        if (coast > 0)
            return soil.WetSand * float.Lerp(1, .55f, Maths.Clamp01(coast / SHELF));
        float patch = Noise.Clouds(x * 1.3f, z * 1.3f + 9, 3), grain = Noise.At(x * 9, z * 9);
        float climate = MapShape.Climate(x, z) + (patch - .5f) * .14f;
        Vector3 land = PaintGrass(soil, x, z);
        land = Vector3.Lerp(land, s_Dry, Maths.Smooth(.33f, .28f, climate) * .8f);
        land = Vector3.Lerp(land, s_Rock, Maths.Smooth(.69f, .73f, climate) * .8f);
        Vector3 sand = Vector3.Lerp(soil.Sand, soil.WetSand, .1f + Maths.Smooth(-.14f, 0, coast) * .6f);
        // Zero on a terrace and 1 midway between two: a rise of 1.5 gives 1, a rise of 2 gives 0.
        // Cliffs thus begin at .06 of a step and are full from .12 to .88.
        float rise = shape.Rise(x, z) / MapTerraces.STEP, step = 1 - MathF.Abs(2 * Maths.Fraction(rise) - 1);
        Vector3 cliff = Vector3.Lerp(s_Rock, soil.DarkGrass, .3f) * (.8f + .16f * grain);
        land = Vector3.Lerp(land, cliff, Maths.Smooth(.12f, .24f, step));
        sand = Vector3.Lerp(sand, cliff, Maths.Clamp01(rise) * .85f);
        // Noise makes the edge of the beach uneven. Coming from inland, the grass first darkens by
        // up to 12%, then turns to sand between -.45 and -.39.
        float shore = coast + (patch - .5f) * .5f;
        land *= 1 - .12f * Maths.Smooth(-.58f, -.46f, shore);
        return Vector3.Lerp(land, sand, Maths.Smooth(-.45f, -.39f, shore)) * (.97f + .06f * grain);
    }

    /// <summary>Three tones in facets, and slanted strokes, as on the islands themselves.</summary>
    private static Vector3 PaintGrass(Soil soil, float x, float z)
    {
        const float FACETS = 4;
        // Patch and tone are sampled at the facet's middle, so a whole facet has one colour; only
        // the strokes below vary within it.
        Vector2 facet = Facets.MiddleOf(x * FACETS, z * FACETS) / FACETS;
        float patch = Noise.Clouds(facet.X * 1.3f, facet.Y * 1.3f + 9, 3), tone = Noise.At(facet.X * 15, facet.Y * 15);
        Vector3 color = Vector3.Lerp(soil.Grass, soil.LightGrass * 1.08f, Maths.Smooth(.48f, .56f, patch));
        color = Vector3.Lerp(color, soil.DarkGrass, Maths.Smooth(.42f, .36f, patch) * .7f);
        // The noise runs faster along z than along x, which draws the strokes out from west to
        // east; the share of z in its first argument slants them.
        return color * (.95f + .07f * tone + .08f * Maths.Smooth(.5f, .75f, Noise.At(x * 7 + z * 2, z * 22)));
    }

    private sealed class Soil(MapRegion region)
    {
        public Vector3 Grass { get; } = MapRegion.Read(region.m_Grass);

        public Vector3 LightGrass { get; } = MapRegion.Read(region.m_LightGrass);

        public Vector3 DarkGrass { get; } = MapRegion.Read(region.m_DarkGrass);

        public Vector3 Sand { get; } = MapRegion.Read(region.m_Sand);

        public Vector3 WetSand { get; } = MapRegion.Read(region.m_Sand) * WET;
    }
}
