/*
 * Builds the meshes of scenery set by hand on two islands, in the colours of each island's Flora.
 * Models pairs a name, made of the island and the kind, with a callback that appends rods, blobs
 * and triangles to the MeshBuilder it is given. Shapes are laid out around an origin at ground or
 * water level and start below it, so that no gap shows underneath. Pine and Reed end with
 * SwayFrom, which moves corners from a given index on, so still parts must be added first.
 */
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>
/// Hand-placed scenery, unlike the <see cref="IslandPlants"/> that the game scatters: <c>Isle_Ironvale_Pine</c>, <c>Isle_Skarn_Cliff</c>
/// and so on, and the clouds over unexplored islands.
/// </summary>
internal sealed class IslandEdges : IModelSource
{
    public IEnumerable<ModelRecipe> Models => [.. Kinds("Isle_Ironvale", Flora.Ironvale), .. Kinds("Isle_Skarn", Flora.Skarn)];

    private static IEnumerable<ModelRecipe> Kinds(string island, Flora flora) =>
    [
        new(island + "_Pine", m => Pine(m, flora)),
        new(island + "_Stump", m => Stump(m, flora)),
        new(island + "_Reed", m => Reed(m, flora)),
        new(island + "_Cliff", m => Cliff(m, flora)),
        new(island + "_SeaRock", m => SeaRock(m, flora)),
    ];

    /// <summary>Three tilted tiers of needles.</summary>
    private static void Pine(MeshBuilder m, Flora flora)
    {
        m.Rod(V(0, -.2f, 0), V(0, .9f, 0), .11f, flora.Trunk, 6);
        int leaves = m.Corners.Count;
        for (int i = 0; i < 3; i++)
        {
            // Tiers start at .55, 1.10 and 1.65 and are .86 tall, so each tip is hidden in the
            // next tier: the first ends at 1.41.
            float y = .55f + i * .55f, radius = .78f - i * .20f;
            using (m.At(.04f * i, y, -.03f * i, i * 40))
                m.Lathe([(radius * .55f, .06f), (radius, 0), (radius * .45f, .48f), (0, .86f)], 7, flora.OtherLeafDark * .8f,
                    Mix(flora.OtherLeafDark, flora.OtherLeafLight, .3f + i * .2f), Mix(flora.OtherLeafDark, flora.OtherLeafLight, .5f + i * .25f));
        }

        m.SwayFrom(leaves, p => Math.Clamp(p.Y * .4f, 0, 1));
    }

    private static void Stump(MeshBuilder m, Flora flora)
    {
        m.Drum(0, -.1f, 0, .26f, .42f, flora.Trunk, 7, 0, Mix(flora.Trunk, Hex(0xE0C08A), .6f), .05f);
        m.Rod(V(.12f, .05f, .10f), V(.42f, -.06f, .30f), .09f, flora.Trunk, 5, .04f);
        m.Rod(V(-.14f, .05f, .06f), V(-.40f, -.06f, .22f), .08f, flora.Trunk, 5, .04f);
    }

    /// <summary>For shallow water; its base is below the surface.</summary>
    private static void Reed(MeshBuilder m, Flora flora)
    {
        for (int i = 0; i < 6; i++)
        {
            Vector3 foot = Around(i * 60, .12f + .08f * Chance(i, 3), -.5f), top = foot + V(.10f * Sin(i * 70), .95f + .4f * Chance(i, 5), .08f);
            m.Triangle(foot - V(.035f, 0, 0), foot + V(.035f, 0, .02f), top, Mix(flora.Blade, flora.LightBlade, Chance(i, 7)));
            // The same corners in the opposite order, to give the blade a face on both sides.
            m.Triangle(foot + V(.035f, 0, .02f), foot - V(.035f, 0, 0), top, flora.Blade);
            if (i % 2 == 0)
                m.Rod(top - V(0, .22f, 0), top, .035f, flora.Trunk, 5);
        }

        // The feet at -.5 clamp to 0, so the part under water stays still.
        m.SwayFrom(0, p => Math.Clamp(p.Y, 0, 1));
    }

    /// <summary>A piece of steep coast with grass on top.</summary>
    private static void Cliff(MeshBuilder m, Flora flora)
    {
        foreach ((float x, float height, int seed) in new[] { (-1.0f, 1.5f, 31), (.1f, 2.0f, 37), (1.1f, 1.3f, 41) })
        {
            // The centre is at a quarter of the height, so the 2.0 rock runs from about -1.5 to
            // 2.5 and its foot is buried.
            m.Blob(V(x, height * .25f, 0), V(.85f, height, .75f), flora.Rock * .55f, flora.Rock * 1.1f, seed, .20f);
            m.Blob(V(x, height * 1.16f, -.05f), V(.62f, .16f, .55f), flora.Blade, flora.LightBlade, seed + 1, .14f, 0);
        }
    }

    /// <summary>Two teeth of rock in the surf; the water line is at its origin.</summary>
    private static void SeaRock(MeshBuilder m, Flora flora)
    {
        m.Blob(V(0, -.1f, 0), V(.70f, .80f, .55f), flora.Rock * .45f, flora.Rock * 1.05f, 51, .24f);
        m.Blob(V(.75f, -.2f, .25f), V(.45f, .50f, .40f), flora.Rock * .45f, flora.Rock, 57, .24f, 0);
        // Its top is only about .09 above the water, so just the two larger rocks stand out as
        // teeth.
        m.Blob(V(-.55f, -.25f, .40f), V(.30f, .34f, .28f), flora.Rock * .45f, flora.Rock * .95f, 59, .20f, 0);
    }
}
