/*
 * Supplies the recipes for the map's small scenery. Models pairs each name with a builder method;
 * trees, tall trees and bushes are repeated for each region's flora, while the rest take their
 * plant and rock colours from s_Flora or have fixed ones. The builders add shapes straight to the
 * MeshBuilder they are given and keep no state between calls. Variation comes from Chance with an
 * index and a seed, so closed outlines wrap their index to get the same value at both ends.
 */
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>The plants, peaks and boats of the world map, with few faces: there a tree is a lump as high as a window.</summary>
internal sealed class MapProps : IModelSource
{
    private static readonly Flora s_Flora = Flora.Ironvale;

    /// <summary>Pale lumps would look like stones.</summary>
    private static readonly Flora s_Blossom = Flora.Blossom with
    {
        LeafDark = Hex(0xB03F70), LeafLight = Hex(0xF58DB4), OtherLeafDark = Hex(0xA04A86), OtherLeafLight = Hex(0xEFA3CF),
    };

    /// <summary>
    /// The name is a suffix on the model's name, so the empty one gives plain Map_Prop_Tree.
    /// </summary>
    private static readonly (string Name, Flora Flora)[] s_Regions =
        [("", Flora.Ironvale), ("_Blossom", s_Blossom), ("_Chalk", Flora.Chalk), ("_Autumn", Flora.Autumn)];

    /// <summary>
    /// Chalk is left out of the tall trees, so there is no Map_Prop_TallTree_Chalk and nothing
    /// should ask for it.
    /// </summary>
    public IEnumerable<ModelRecipe> Models =>
    [
        .. s_Regions.Select(static region => new ModelRecipe($"Map_Prop_Tree{region.Name}", m => Tree(m, region.Flora))),

        // Pines grow there instead.
        .. s_Regions.Where(static region => region.Flora != Flora.Chalk)
            .Select(static region => new ModelRecipe($"Map_Prop_TallTree{region.Name}", m => TallTree(m, region.Flora))),
        .. s_Regions.Select(static region => new ModelRecipe($"Map_Prop_Bush{region.Name}", m => Bush(m, region.Flora))),
        new("Map_Prop_Pine", Pine),
        new("Map_Prop_Palm", Palm),
        new("Map_Prop_Flowers", Flowers),
        new("Map_Prop_Fern", Fern),
        new("Map_Prop_Log", Log),
        new("Map_Prop_Rock", static m =>
            SoftShapes.Lump(m, V(0, .04f, 0), V(.13f, .12f, .11f), s_Flora.Rock * .6f, s_Flora.Rock * 1.15f, 5, .2f, 0, edges: .6f)),
        new("Map_Prop_Peak", Peaks),
        new("Map_Prop_Buoy", m => Buoy(m, Palette.LightTeal, Hex(0xBFFFF2))),
        new("Map_Prop_Buoy_Next", m => Buoy(m, Hex(0xFFB81E), Hex(0xFFE9A0))),
        new("Map_Prop_Tug", m => Boat(m, "Sea_Tug_Model01")),
        new("Map_Prop_Kettle", m => Boat(m, "Sea_Kettle_Model01")),
    ];

    private static void Tree(MeshBuilder m, Flora flora) => Tree(m, flora.Trunk, flora.LeafDark, flora.LeafLight, .15f, .12f, 3);

    /// <summary>Narrower and higher than the other one.</summary>
    private static void TallTree(MeshBuilder m, Flora flora) => Tree(m, flora.Trunk, flora.OtherLeafDark, flora.OtherLeafLight, .115f, .2f, 23);

    /// <summary>Built like the trees of the islands: masses of leaves around a trunk, and one on top.</summary>
    /// <param name="width">The radius of most masses.</param>
    /// <param name="height">How much higher the one on top is than the others.</param>
    private static void Tree(MeshBuilder m, Vector3 trunk, Vector3 dark, Vector3 light, float width, float height, int seed)
    {
        // Three masses stand a third of a turn apart, each shifted a little by Chance. The tree
        // uses seed, seed + 1 and seed + 2, so the seeds 3 and 23 of the two kinds share no
        // values.
        const int AROUND = 3;
        Vector3 middle = V(0, .2f, 0);
        m.Rod(V(0, 0, 0), middle, .035f, trunk, 3);
        (Vector3 Place, float Radius)[] masses =
        [
            .. Enumerable.Range(0, AROUND).Select(i =>
                (middle + Around(i * 360f / AROUND + 40 * Chance(i, seed), width * .85f, .05f * Chance(i, seed + 1)), width * (.85f + .3f * Chance(i, seed + 2)))),
            (middle + V(0, height, 0), width),
        ];
        // The length is the distance from middle / 2 to the top of the highest mass. For the plain
        // tree that mass ends at .2 + .12 + .15 = .47, and .47 - .1 = .37, which is what the sum
        // gives.
        SoftShapes.Crown(m, masses, dark * .7f, light * .94f, middle / 2, middle.Y / 2 + height + width, seed);
    }

    private static void Bush(MeshBuilder m, Flora flora)
    {
        Vector3 colour = Mix(flora.Bush, flora.LeafDark, .25f);
        SoftShapes.Crown(m, [(V(-.03f, .05f, 0), .11f), (V(.09f, .03f, .04f), .08f)], colour * .7f, colour * 1.15f, Vector3.Zero, .18f, 5);
    }

    /// <summary>Three skirts of branches, whose tips hang down and catch the light.</summary>
    private static void Pine(MeshBuilder m)
    {
        // Each skirt is a cone of ten triangles, whose rim alternates between five tips and five
        // notches. The skirts start at heights .05, .18 and .31 and are .22 high, so each begins
        // .09 below the top of the one under it and no trunk is needed.
        const int SKIRTS = 3, TIPS = 5;
        Vector3 dark = s_Flora.OtherLeafDark * .62f, light = s_Flora.OtherLeafLight * .85f;
        for (int skirt = 0; skirt < SKIRTS; skirt++)
        {
            float reach = .19f - .045f * skirt, low = .05f + .13f * skirt;
            Vector3 top = V(0, low + .22f, 0);
            for (int i = 0; i < 2 * TIPS; i++)
            {
                // The share of light runs from .25 on the lowest skirt to .9 on the highest, and
                // every other triangle gets .25 more, which makes the branches stand out.
                Vector3 colour = Mix(dark, light, .25f + .2f * skirt + .25f * (i % 2));
                m.Triangle(top, Rim(i + 1), Rim(i), colour, plain: true);
            }

            // Even corners are tips at full reach; odd ones are drawn in to .68 of it and lie .05
            // higher. Corner 10 is a full turn on from corner 0 and also even, so the rim closes.
            Vector3 Rim(int i) =>
                Around(i * 180f / TIPS + 25 * skirt, reach * (i % 2 == 0 ? 1 : .68f), low + (i % 2 == 0 ? 0 : .05f));
        }
    }

    /// <summary>Heads without stalks, which nobody would see.</summary>
    private static void Flowers(MeshBuilder m)
    {
        Vector3[] colours = [Hex(0xFFF3D6), Hex(0xFFC53D), Hex(0xF2836B)];
        for (int i = 0; i < 6; i++)
        {
            // A turn of 137 degrees per head keeps the six apart: they land at 0, 137, 274, 51,
            // 188 and 325 degrees, while the distance from the middle grows from .05 to .2.
            Vector3 head = Around(i * 137, .05f + .03f * i, .07f), east = V(.04f, 0, 0), north = V(0, 0, .04f);
            m.Quad(head - north, head - east, head + north, head + east, colours[i % colours.Length]);
        }
    }

    private static void Fern(MeshBuilder m)
    {
        const int LEAVES = 9;
        for (int leaf = 0; leaf < LEAVES; leaf++)
        {
            // The length serves as both height and reach of the tip, so long and short leaves rise
            // at the same angle.
            float length = .1f + .07f * Chance(leaf, 6);
            using (m.At(0, 0, 0, leaf * 360f / LEAVES))
                m.Triangle(V(-.025f, .02f, .01f), V(0, length, length), V(.025f, .02f, .01f), s_Flora.LeafLight * (.75f + .3f * (leaf % 2)), plain: true);
        }
    }

    private static void Log(MeshBuilder m) => m.Rod(V(-.16f, .05f, 0), V(.16f, .06f, .05f), .05f, s_Flora.Trunk * 1.25f, 5);

    /// <summary>Leaves folded along their middle, one half in the light.</summary>
    private static void Palm(MeshBuilder m)
    {
        const int LEAVES = 7;
        m.Rod(V(0, 0, 0), V(.06f, .42f, 0), .034f, s_Flora.Trunk, 4, .026f, 0);
        for (int leaf = 0; leaf < LEAVES; leaf++)
        {
            // The leaves turn about the upper end of the trunk, so this place must change together
            // with the end of the rod above.
            using (m.At(.06f, .42f, 0, leaf * 360f / LEAVES))
            {
                // The tip hangs .14 below the root, and both triangles share the edge between
                // them, which is the fold.
                Vector3 root = V(0, .04f, 0), tip = V(0, -.1f, .3f + .06f * Chance(leaf, 2));
                m.Triangle(root, V(-.065f, .02f, .16f), tip, s_Flora.LeafLight * .8f, plain: true);
                m.Triangle(root, tip, V(.065f, .02f, .16f), s_Flora.LeafLight * 1.1f, plain: true);
            }
        }
    }

    /// <summary>It rocks on the waves, with a lamp on top.</summary>
    private static void Buoy(MeshBuilder m, Vector3 paint, Vector3 lamp)
    {
        m.Lathe([(.2f, -.06f), (.23f, .07f), (.15f, .13f), (.09f, .4f), (0, .42f)], 8, paint * .8f, paint, Hex(0xF6EFDD), paint * 1.1f);
        using (m.Glowing(.9f))
            m.Ball(V(0, .5f, 0), .12f, lamp, 6, 4);
        // Starting at corner 0 takes in the whole buoy. The weight is zero up to the waterline and
        // grows with height, to .06 at the middle of the lamp, so the foot stays put while the top
        // swings.
        m.SwayFrom(0, static p => MathF.Max(p.Y, 0) * .12f);
    }

    /// <summary>A boat with its wake built in, because effects don't shrink with it.</summary>
    private static void Boat(MeshBuilder m, string model)
    {
        // The boat is drawn at the size the catalogue gives it, and the wake is measured to fit:
        // one broad trail straight behind, and two thin ones that spread from half a metre to one
        // and a half on either side.
        ModelCatalogue.Find(model).Build(m);
        Trail(m, V(0, -.9f), V(0, -6.2f), .5f, 15);
        foreach (int side in BothSides)
            Trail(m, V(side * .5f, .55f), V(side * 1.5f, -3.4f), .2f, 9);
    }

    /// <summary>Flakes of foam that grow smaller and take on the colour of the water.</summary>
    public static void Trail(MeshBuilder m, Vector2 from, Vector2 to, float size, int flakes)
    {
        const float SURFACE = .08f;
        const int CORNERS = 7;
        Vector3 foam = Hex(0xE6F3F2), water = Hex(0x3F97A4);
        for (int i = 0; i < flakes; i++)
        {
            // The share runs from 0 at the first flake to 1 at the last, so there must be at least
            // two flakes; one would divide zero by zero. Before the random part, the radius falls
            // to .28 of size, for instance from .5 to .14.
            float share = i / (flakes - 1f), radius = size * (1 - .72f * share) * (.8f + .4f * Chance(i, flakes));
            Vector2 place = Vector2.Lerp(from, to, share) + V(Chance(i, 3) - .5f, Chance(i, 7) - .5f) * size * .7f;
            // Each flake lies .002 below the one before, because flakes overlap and would flicker
            // at equal height. The last of 15 is at .08 - .028 = .052, still above the water.
            var middle = V(place.X, SURFACE - .002f * i, place.Y);
            for (int k = 0; k < CORNERS; k++)
                m.Triangle(middle, middle + Rim(k + 1), middle + Rim(k), Mix(foam, water, share), plain: true);

            // The remainder gives corner 7 the same radius as corner 0, so the flake closes. The
            // factor stretches it along z, the way the boat travels.
            Vector3 Rim(int corner) => Around(corner * 360f / CORNERS, radius * (.8f + .4f * Chance(corner % CORNERS, i))) * V(1, 1, 1.5f);
        }
    }

    private static void Peaks(MeshBuilder m)
    {
        Peak(m, V(0, 0), .52f, .95f, 1);
        Peak(m, V(.42f, .2f), .36f, .58f, 5);
        Peak(m, V(-.4f, .16f), .32f, .5f, 9);
    }

    /// <summary>Ridges and gullies that get steeper towards a cap of snow, which reaches down between the rocks.</summary>
    private static void Peak(MeshBuilder m, Vector2 foot, float radius, float height, int seed)
    {
        const int SIDES = 12, SNOW = 3;
        // Shares of the height. The first is below the ground, to leave no gap where the land is
        // uneven, and six levels make five bands: three of rock and two of snow.
        float[] levels = [-.2f, .12f, .34f, .58f, .78f, .97f];
        Vector3 low = s_Flora.Rock * .82f, high = s_Flora.Rock * 1.16f, snow = Hex(0xF2F5FA);
        for (int i = 0; i < SIDES; i++)
        {
            for (int level = 0; level < levels.Length - 1; level++)
            {
                Vector3 colour = level < SNOW ? Mix(low, high, level / (SNOW - 1f)) * (.94f + .12f * Chance(i, seed + level)) : snow;
                m.Quad(At(i, level), At(i + 1, level), At(i + 1, level + 1), At(i, level + 1), colour);
            }
        }

        Vector3 At(int corner, int level)
        {
            // Corner 12 becomes corner 0, so the last side meets the first exactly.
            corner %= SIDES;
            // Even corners stand out as ridges and odd ones lie back as gullies. The lowest and
            // highest levels get no random height, so the foot stays buried and the summit keeps
            // its height.
            bool isRidge = corner % 2 == 0, isInner = level > 0 && level < levels.Length - 1;
            float up = levels[level] + (isInner ? .14f * (Chance(corner, seed + level) - .5f) : 0);
            // The power needs up to stay below 1, which the last level of .97 does. It gives about
            // 1.24 times the radius at -.2 but only .015 at .97, so the open top is too small to
            // notice.
            float reach = radius * MathF.Pow(1 - up, 1.2f) * (isRidge ? 1.09f : .87f) * (.9f + .2f * Chance(corner + SIDES * level, seed));
            return V(foot.X, 0, foot.Y) + Around(-corner * 360f / SIDES, reach, height * up);
        }
    }
}
