using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>
/// One metre of ground each, flat at y = 0: grass, dirt, paving, and the rims between them.
/// <c>Ground_DirtEdgeN_Ironvale_Model01</c> has the dirt in the north; a corner 25 has a quarter of it, a corner 75 all but a quarter.
/// </summary>
internal sealed class GroundTiles : IModelSource
{
    private const int FIELDS = 4;

    /// <summary>How far the inner ground reaches into a tile, by a place on it from −1 (west, south) to 1 (east, north).</summary>
    private static readonly (string Name, Func<float, float, bool> IsInside)[] s_Rims =
    [
        ("EdgeN", (_, z) => z > -.3f),
        ("EdgeE", (x, _) => x > -.3f),
        ("EdgeS", (_, z) => z < .3f),
        ("EdgeW", (x, _) => x < .3f),
        ("Corner25NE", (x, z) => x > -.3f && z > -.3f),
        ("Corner25SE", (x, z) => x > -.3f && z < .3f),
        ("Corner25SW", (x, z) => x < .3f && z < .3f),
        ("Corner25NW", (x, z) => x < .3f && z > -.3f),
        ("Corner75NE", (x, z) => x > -.3f || z > -.3f),
        ("Corner75SE", (x, z) => x > -.3f || z < .3f),
        ("Corner75SW", (x, z) => x < .3f || z < .3f),
        ("Corner75NW", (x, z) => x < .3f || z > -.3f),
        ("CornersNE_SW", (x, z) => x * z > -.1f),
        ("CornersNW_SE", (x, z) => x * z < .1f),
    ];

    public IEnumerable<ModelRecipe> Models => Soil.All.SelectMany(Of);

    private static IEnumerable<ModelRecipe> Of(Soil soil)
    {
        Vector3[] grass = [soil.Grass, soil.LightGrass, soil.DarkGrass], dirt = [soil.Dirt, soil.Dirt * 1.04f, soil.DarkDirt];
        for (int i = 1; i <= 3; i++)
        {
            int seed = i;
            yield return Tile($"Ground_Grass_{soil.Name}_Model{i:00}", m => Field(m, grass, seed));
            yield return Tile($"Ground_Dirt_{soil.Name}_Model{i:00}", m => Field(m, dirt, seed + 10));
        }

        for (int i = 1; i <= 2; i++)
        {
            int seed = i;
            yield return Tile($"Ground_Paving_{soil.Name}_Model{i:00}", m => Paving(m, soil, seed, (_, _) => true));
        }

        foreach ((string name, Func<float, float, bool> isInside) in s_Rims)
        {
            yield return Tile($"Ground_Dirt{name}_{soil.Name}_Model01", m => Rim(m, soil, isInside));
            yield return Tile($"Ground_Paving{name}_{soil.Name}_Model01", m => Paving(m, soil, name.Length, isInside));
        }
    }

    private static ModelRecipe Tile(string name, Action<MeshBuilder> build) => new(name, m =>
    {
        m.PaintHeight = 0;
        build(m);
    }) { Facing = ModelFacing.Backward, NeverTurns = true };

    /// <summary>Two large facets, now and then of another tone.</summary>
    private static void Field(MeshBuilder m, Vector3[] tones, int seed)
    {
        Vector3 a = V(-.5f, 0, .5f), b = V(.5f, 0, .5f), c = V(.5f, 0, -.5f), d = V(-.5f, 0, -.5f);
        Vector3 one = Mix(tones[0], tones[1], seed % 3 * .25f), other = Mix(tones[0], tones[2], seed % 3 * .22f);
        m.Triangle(a, b, c, one);
        m.Triangle(a, c, d, other);
    }

    /// <summary>Dirt that frays into the grass, field by field, with a darker line where they meet.</summary>
    private static void Rim(MeshBuilder m, Soil soil, Func<float, float, bool> isInside)
    {
        Field(m, [soil.Grass, soil.LightGrass, soil.DarkGrass], 1);
        EachInside(isInside, (x, z, size, atRim) =>
        {
            float half = size / 2;
            Vector3 colour = atRim ? Mix(soil.Dirt, soil.DarkDirt, .5f) : soil.Dirt;
            m.Quad(V(x - half, .004f, z + half), V(x + half, .004f, z + half), V(x + half, .004f, z - half), V(x - half, .004f, z - half), colour);
        });
    }

    /// <summary>Slabs with open joints on dirt; Skarn lays them larger and darker.</summary>
    private static void Paving(MeshBuilder m, Soil soil, int seed, Func<float, float, bool> isInside)
    {
        Field(m, [soil.Dirt, soil.Dirt, soil.DarkDirt], seed);
        EachInside(isInside, (x, z, size, _) =>
        {
            using (m.At(x, 0, z))
                m.Prism(Outline.Rectangle(size - .03f, size - .03f), 0, .02f, 0, soil.Paving * .8f, Mix(soil.Paving * .96f, soil.Paving * 1.06f, Chance((int)(x * 40), (int)(z * 40) + seed)));
        }, fields: 2);
    }

    private static void EachInside(Func<float, float, bool> isInside, Action<float, float, float, bool> visit, int fields = FIELDS)
    {
        float size = 1f / fields;
        bool Inside(int column, int row)
        {
            float x = (column + .5f) * size * 2 - 1, south = (row + .5f) * size * 2 - 1;
            return isInside(Math.Clamp(x, -1, 1), -Math.Clamp(south, -1, 1));
        }

        for (int i = 0; i < fields * fields; i++)
        {
            int column = i % fields, row = i / fields;
            if (!Inside(column, row))
                continue;

            bool atRim = !Inside(Math.Max(column - 1, 0), row) || !Inside(Math.Min(column + 1, fields - 1), row)
                || !Inside(column, Math.Max(row - 1, 0)) || !Inside(column, Math.Min(row + 1, fields - 1));
            visit((column + .5f) * size - .5f, (row + .5f) * size - .5f, size, atRim);
        }
    }
}
