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

    private static readonly (string Name, Flora Flora)[] s_Regions =
        [("", Flora.Ironvale), ("_Blossom", s_Blossom), ("_Chalk", Flora.Chalk), ("_Autumn", Flora.Autumn)];

    public IEnumerable<ModelRecipe> Models =>
    [
        .. s_Regions.Select(static region => new ModelRecipe($"Map_Prop_Tree{region.Name}", m => Tree(m, region.Flora))),

        // Pines grow there instead.
        .. s_Regions.Where(static region => region.Flora != Flora.Chalk)
            .Select(static region => new ModelRecipe($"Map_Prop_TallTree{region.Name}", m => TallTree(m, region.Flora))),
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

    /// <summary>Without a trunk, only green lumps look like trees.</summary>
    private static void Tree(MeshBuilder m, Flora flora)
    {
        float trunk = flora == s_Flora ? 0 : .13f;
        Crown(m, V(0, .14f + trunk, 0), V(.19f, .17f, .19f), flora.LeafDark, flora.LeafLight, 4);
        if (trunk > 0)
            m.Rod(V(0, 0, 0), V(0, .14f + trunk, 0), .04f, flora.Trunk, 3);
    }

    private static void TallTree(MeshBuilder m, Flora flora)
    {
        Crown(m, V(0, .12f, 0), V(.17f, .16f, .17f), flora.OtherLeafDark, flora.OtherLeafLight, 8);
        Crown(m, V(.08f, .25f, .02f), V(.12f, .13f, .12f), flora.OtherLeafDark, flora.OtherLeafLight, 9);
    }

    private static void Crown(MeshBuilder m, Vector3 centre, Vector3 radii, Vector3 dark, Vector3 light, int seed) =>
        SoftShapes.Lump(m, centre, radii, dark * .85f, light * 1.14f, seed, .14f, 0, edges: .25f);

    private static void Pine(MeshBuilder m)
    {
        const int SIDES = 6;
        Vector3 low = s_Flora.OtherLeafDark * .8f, high = s_Flora.OtherLeafLight * .85f;
        m.Lathe([(.17f, .04f), (.09f, .2f), (.13f, .2f), (0, .46f)], SIDES, low, high, Mix(low, high, .6f));
    }

    /// <summary>Heads without stalks, which nobody would see.</summary>
    private static void Flowers(MeshBuilder m)
    {
        Vector3[] colours = [Hex(0xFFF3D6), Hex(0xFFC53D), Hex(0xF2836B)];
        for (int i = 0; i < 6; i++)
        {
            Vector3 head = Around(i * 137, .05f + .03f * i, .07f), east = V(.04f, 0, 0), north = V(0, 0, .04f);
            m.Quad(head - north, head - east, head + north, head + east, colours[i % colours.Length]);
        }
    }

    private static void Fern(MeshBuilder m)
    {
        for (int leaf = 0; leaf < 6; leaf++)
        {
            using (m.At(0, 0, 0, leaf * 60))
                m.Triangle(V(-.05f, .02f, .02f), V(0, .17f, .2f), V(.05f, .02f, .02f), s_Flora.LeafLight * (.8f + .25f * (leaf % 2)), plain: true);
        }
    }

    private static void Log(MeshBuilder m) => m.Rod(V(-.16f, .05f, 0), V(.16f, .06f, .05f), .05f, s_Flora.Trunk * 1.25f, 5);

    private static void Palm(MeshBuilder m)
    {
        m.Rod(V(0, 0, 0), V(.06f, .42f, 0), .034f, s_Flora.Trunk, 4, .026f, 0);
        for (int leaf = 0; leaf < 5; leaf++)
        {
            using (m.At(.06f, .42f, 0, leaf * 72))
            {
                m.Triangle(V(0, .03f, 0), V(-.07f, .04f, .18f), V(.07f, .04f, .18f), s_Flora.LeafLight, plain: true);
                m.Triangle(V(-.07f, .04f, .18f), V(0, -.07f, .38f), V(.07f, .04f, .18f), s_Flora.LeafDark * 1.5f, plain: true);
            }
        }
    }

    /// <summary>It rocks on the waves, with a lamp on top.</summary>
    private static void Buoy(MeshBuilder m, Vector3 paint, Vector3 lamp)
    {
        m.Lathe([(.2f, -.06f), (.23f, .07f), (.15f, .13f), (.09f, .4f), (0, .42f)], 8, paint * .8f, paint, Hex(0xF6EFDD), paint * 1.1f);
        using (m.Glowing(.9f))
            m.Ball(V(0, .5f, 0), .12f, lamp, 6, 4);
        m.SwayFrom(0, static p => MathF.Max(p.Y, 0) * .12f);
    }

    /// <summary>A boat with its wake built in, because effects don't shrink with it.</summary>
    private static void Boat(MeshBuilder m, string model)
    {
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
            float share = i / (flakes - 1f), radius = size * (1 - .72f * share) * (.8f + .4f * Chance(i, flakes));
            Vector2 place = Vector2.Lerp(from, to, share) + V(Chance(i, 3) - .5f, Chance(i, 7) - .5f) * size * .7f;
            var middle = V(place.X, SURFACE - .002f * i, place.Y);
            for (int k = 0; k < CORNERS; k++)
                m.Triangle(middle, middle + Rim(k + 1), middle + Rim(k), Mix(foam, water, share), plain: true);

            Vector3 Rim(int corner) => Around(corner * 360f / CORNERS, radius * (.8f + .4f * Chance(corner % CORNERS, i))) * V(1, 1, 1.5f);
        }
    }

    private static void Peaks(MeshBuilder m)
    {
        Peak(m, V(0, 0), .52f, .95f, 1);
        Peak(m, V(.42f, .2f), .36f, .58f, 5);
        Peak(m, V(-.4f, .16f), .32f, .5f, 9);
    }

    /// <summary>A rough cone in two bands of rock and a cap of snow.</summary>
    private static void Peak(MeshBuilder m, Vector2 foot, float radius, float height, int seed)
    {
        const int SIDES = 7;
        (float Low, float High, Vector3 Colour)[] bands =
            [(-.2f, .38f, s_Flora.Rock * .74f), (.38f, .66f, s_Flora.Rock * .98f), (.66f, .99f, Hex(0xF2F5FA))];
        for (int i = 0; i < SIDES; i++)
        {
            foreach ((float low, float high, Vector3 colour) in bands)
                m.Quad(At(i, low), At(i + 1, low), At(i + 1, high), At(i, high), colour * (.92f + .16f * Chance(i, seed)));
        }

        Vector3 At(int corner, float up)
        {
            float reach = radius * (1 - up) * (1 + (Chance(corner % SIDES + seed, (int)(up * 9)) - .5f) * .42f);
            return V(foot.X, 0, foot.Y) + Around(-corner * 360f / SIDES, reach, height * up);
        }
    }
}
