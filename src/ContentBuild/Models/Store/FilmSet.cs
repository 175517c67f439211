/*
 * Builds three separate models for one small scene: the water, the islet with its props, and a
 * crate. Models pairs each name with the method that draws it into a builder. Sea and Islet share
 * no state, yet their heights must agree, as the islet's foot at -.6 lies under the water at
 * SEA_LEVEL.
 */
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Store;

/// <summary>
/// The scenery of the film that stands in for video ads: a soup kitchen on an islet, whose top is at height 0. Its x is mirrored in the scene.
/// </summary>
internal sealed class FilmSet : IModelSource
{
    private const float SEA_LEVEL = -.4f;

    public IEnumerable<ModelRecipe> Models =>
    [
        new("Film_Sea_Model01", Sea), new("Film_Islet_Model01", Islet),
        new("Film_Crate_Model01", m => Crate(m, 0, 0, 0, .85f, 20, Plank)),
    ];

    private static void Sea(MeshBuilder m)
    {
        m.PaintHeight = 0;
        (float Radius, int Colour)[] rings = [(60, 0x1E86A6), (8.2f, 0x2499B2), (6.4f, 0x35B3BC), (5.2f, 0x5CCFC6), (4.5f, 0xE8FAF4)];
        using (m.At(0, 0, 1.2f))
        {
            // Each smaller ring is .01 taller, so the tops step from -.44 up to SEA_LEVEL and no
            // ring is hidden by a wider one.
            foreach ((int index, (float radius, int colour)) in rings.Index())
                m.Drum(0, SEA_LEVEL - .2f, 0, radius, .16f + index * .01f, Hex(colour), sides: 40, bevel: 0);
        }
    }

    private static void Islet(MeshBuilder m)
    {
        m.PaintHeight = 0;
        m.Drum(0, -.6f, 1.2f, 4.3f, .4f, Sand * .92f, sides: 22, bevel: .16f);
        m.Drum(0, -.3f, 1.2f, 3.9f, .3f, Sand, sides: 22, bevel: .14f);
        m.Drum(.2f, -.1f, 2.9f, 2, .14f, Hex(0x7FAE45), sides: 14, bevel: .04f);
        m.PaintHeight = 2;
        using (m.At(1.7f, 0, 2.7f, 190))
            RoundHut(m, 0, 0, 1, 1.5f, Orange, Teal);
        Flag(m, -1.9f, 0, 2, 2.3f, Teal, Cream);
        Bunting(m, V(.9f, 1.6f, 2.1f), V(-1.9f, 1.9f, 2), 8);
        Cask(m, 3, 0, 1.3f, Wood);
        PickleJar(m, 2.5f, 1.2f, .6f);
        using (m.At(1.5f, 0, -.2f))
        {
            // The profile climbs to the rim at .58, turns inwards and drops to .5, where it closes
            // as the surface of the soup.
            m.Lathe([(.3f, 0), (.44f, .14f), (.46f, .36f), (.4f, .52f), (.46f, .58f), (.38f, .58f), (.38f, .5f), (0, .5f)], 14,
                Copper * .7f, Copper, Copper, Brass, Brass, Copper * .6f, Hex(0xB6D84A), Hex(0xB6D84A));
        }
    }
}
