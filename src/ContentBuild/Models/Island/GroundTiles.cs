using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>
/// Paving for one metre of ground each; grass and dirt are painted below it. <c>Paving_Ironvale_Model01</c> is full,
/// <c>Paving_Ironvale_EdgeN</c> has its slabs in the north, a corner 25 has a quarter of them, a corner 75 all but a quarter.
/// </summary>
internal sealed class GroundTiles : IModelSource
{
    /// <summary>How far the corners of slabs may be worn off, as a share of their half width: within the paving, and at its rim.</summary>
    private const float WORN = .1f, WORN_RIM = .42f;

    /// <summary>Large slabs: many joints would compete with the buildings on them.</summary>
    private static readonly (Vector2 Middle, Vector2 Size)[][] s_Patterns = [[Slab(0, 0)], [Slab(0, -1), Slab(0, 1)], [Slab(-1, 0), Slab(1, 0)]];

    private static readonly (Vector2 Middle, Vector2 Size)[] s_Quarters = [Slab(-1, -1), Slab(1, -1), Slab(-1, 1), Slab(1, 1)];

    /// <summary>Where the slabs are, as a function of a position from −1 (west, south) to 1 (east, north).</summary>
    private static readonly (string Name, Func<float, float, bool> IsPaved)[] s_Rims =
    [
        ("EdgeN", (_, z) => z > 0),
        ("EdgeE", (x, _) => x > 0),
        ("EdgeS", (_, z) => z < 0),
        ("EdgeW", (x, _) => x < 0),
        ("Corner25NE", (x, z) => x > 0 && z > 0),
        ("Corner25SE", (x, z) => x > 0 && z < 0),
        ("Corner25SW", (x, z) => x < 0 && z < 0),
        ("Corner25NW", (x, z) => x < 0 && z > 0),
        ("Corner75NE", (x, z) => x > 0 || z > 0),
        ("Corner75SE", (x, z) => x > 0 || z < 0),
        ("Corner75SW", (x, z) => x < 0 || z < 0),
        ("Corner75NW", (x, z) => x < 0 || z > 0),
        ("CornersNE_SW", (x, z) => x * z > 0),
        ("CornersNW_SE", (x, z) => x * z < 0),
    ];

    public IEnumerable<ModelRecipe> Models => [.. Of("Ironvale", Hex(0x8F8D83)), .. Of("Skarn", Hex(0x959094))];

    private static IEnumerable<ModelRecipe> Of(string side, Vector3 colour)
    {
        foreach ((int i, (Vector2, Vector2)[] pattern) in s_Patterns.Index())
            yield return Tile($"Paving_{side}_Model{i + 1:00}", m => Pave(m, colour, i, pattern, WORN));
        foreach ((string name, Func<float, float, bool> isPaved) in s_Rims)
            yield return Tile($"Paving_{side}_{name}", m =>
                Pave(m, colour, name.Length + name[^1], s_Quarters.Where(slab => isPaved(slab.Middle.X, -slab.Middle.Y)), WORN_RIM));
    }

    private static ModelRecipe Tile(string name, Action<MeshBuilder> build) => new(name, build) { Facing = ModelFacing.Backward, NeverTurns = true };

    /// <summary>A quarter of the tile or, where a side is 0, a half across its middle.</summary>
    private static (Vector2 Middle, Vector2 Size) Slab(int x, int z) => (V(x, z) * .25f, V(x == 0 ? 1 : .5f, z == 0 ? 1 : .5f));

    /// <summary>Slabs on a dark bed, almost of one tone, so that the buildings stand out.</summary>
    private static void Pave(MeshBuilder m, Vector3 colour, int seed, IEnumerable<(Vector2 Middle, Vector2 Size)> slabs, float worn)
    {
        const float JOINT = .04f;
        m.PaintHeight = 0;
        foreach ((int i, (Vector2 middle, Vector2 size)) in slabs.Index())
        {
            Vector2[] Shape(float joint) =>
                [.. Outline.Rectangle(size.X + joint, size.Y + joint).Select((corner, k) => corner * (1 - worn * Chance(i * 4 + k, seed)))];

            // The bed comes first, because tiles are baked without a depth buffer.
            using (m.At(middle.X, 0, middle.Y))
            {
                m.Prism(Shape(JOINT), 0, .01f, 0, colour * .92f, colour * .92f);
                m.Prism(Shape(-JOINT), 0, .025f, 0, colour * .7f, Mix(colour * .98f, colour * 1.02f, Chance(i, seed)));
            }
        }
    }
}
