using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>
/// Paving for one metre of ground each; grass and dirt are painted below it. <c>Paving_Ironvale_Model01</c> is full,
/// <c>Paving_Ironvale_EdgeN</c> has its slabs in the north, a corner 25 has a quarter of them, a corner 75 all but a quarter.
/// </summary>
internal sealed class GroundTiles : IModelSource
{
    private const int SLABS = 2, FULL_KINDS = 2;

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

    public IEnumerable<ModelRecipe> Models => [.. Of("Ironvale", Stone * .9f), .. Of("Skarn", Plinth)];

    private static IEnumerable<ModelRecipe> Of(string side, Vector3 colour)
    {
        for (int i = 1; i <= FULL_KINDS; i++)
        {
            int seed = i;
            yield return Tile($"Paving_{side}_Model{i:00}", m => Pave(m, colour, seed, (_, _) => true));
        }

        foreach ((string name, Func<float, float, bool> isPaved) in s_Rims)
            yield return Tile($"Paving_{side}_{name}", m => Pave(m, colour, name.Length, isPaved));
    }

    private static ModelRecipe Tile(string name, Action<MeshBuilder> build) => new(name, build) { Facing = ModelFacing.Backward, NeverTurns = true };

    /// <summary>Slabs on a dark bed, each of a slightly different stone.</summary>
    private static void Pave(MeshBuilder m, Vector3 colour, int seed, Func<float, float, bool> isPaved)
    {
        const float SIZE = 1f / SLABS;
        m.PaintHeight = 0;
        for (int i = 0; i < SLABS * SLABS; i++)
        {
            float x = (i % SLABS + .5f) * SIZE - .5f, z = (i / SLABS + .5f) * SIZE - .5f;
            if (!isPaved(x, -z))
                continue;

            // The bed comes first, because tiles are baked without a depth buffer.
            using (m.At(x, 0, z))
            {
                m.Prism(Outline.Rectangle(SIZE + .04f, SIZE + .04f), 0, .01f, 0, colour * .62f, colour * .62f);
                m.Prism(Outline.Rectangle(SIZE - .04f, SIZE - .04f), 0, .025f, 0, colour * .7f, Mix(colour * .88f, colour * 1.08f, Chance(i, seed)));
            }
        }
    }
}
