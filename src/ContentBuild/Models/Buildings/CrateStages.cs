using Ironvale.ContentBuild.Models.Cast;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Where crates land: a pier at sunset for Ironvale, the <see cref="DispatchHall"/> for Skarn. The crate stands at the origin.</summary>
internal sealed class CrateStages : IModelSource
{
    private const float FLOOR = -.3f;

    /// <summary>The pier's, which is round enough beside the porter and the crate, and the least width of its worn edges.</summary>
    private const float DETAIL = 1.5f, EDGE = .01f;

    /// <summary>The sea is built small and enlarged by the scene, as long edges would be split into thousands of faces.</summary>
    private const float SEA_SCALE = .05f;

    /// <summary>Where the water meets the sky, and where the sun sinks into it.</summary>
    private const float HORIZON = -19.5f, SEA_LEVEL = -1.25f, SUN = 3.6f;

    /// <summary>From the horizon up.</summary>
    private static readonly Vector3[] s_Sunset = [Hex(0xFFC888), Hex(0xF59A6C), Hex(0xC4747E), Hex(0x74668E), Hex(0x3E5F8A), Hex(0x2A4A70)];

    public IEnumerable<ModelRecipe> Models =>
    [
        new("Showroom_Ironvale_Pier", Harbour) { Facing = ModelFacing.Backward, Detail = DETAIL },
        new("Showroom_Ironvale_Sea", Sea) { Facing = ModelFacing.Backward },
        new("Showroom_Skarn_Hall", DispatchHall.Build) { Facing = ModelFacing.Backward, IsSkarn = true },
        new("Showroom_Skarn_Floor", DispatchHall.Reflection) { Facing = ModelFacing.Backward, IsSkarn = true, Detail = .6f },
        new("Showroom_Skarn_Clerk", CastModels.Closely(Civilians.OfficeClerk)) { Detail = CastModels.CLOSE_DETAIL, Animator = "Civ_Clerk", IsSkarn = true },
        new("Showroom_Ironvale_Porter", CastModels.Closely(Civilians.Porter)) { Detail = CastModels.CLOSE_DETAIL, Animator = "Civ_Porter" },
    ];

    private static void Harbour(MeshBuilder m)
    {
        m.PaintHeight = 0;
        using (m.Worked(EDGE))
        {
            for (int i = 0; i < 20; i++)
                m.Box(0, FLOOR - .1f, 4.6f - i * .44f, 5.9f, .1f, .41f, Wood * (.56f + .05f * (i * 5 % 3)), .015f);
            LandingStage(m);
            foreach (int side in BothSides)
            {
                Railing(m, side);
                LanternPost(m, side);
            }

            Bunting(m, V(-2.6f, 2.45f, -3.3f), V(2.6f, 2.45f, -3.3f), 13);
            Cargo(m);
        }

        Weathering.MarkMaterials(m, isClose: true);
        LampLight.Shine(m, V(.84f, .8f, .86f), (V(-1.9f, 1.6f, -2.6f), 1.4f), (V(1.9f, 1.6f, -2.6f), 1.4f), (V(0, 3, 1), 2.4f));
        CargoCrates.TrimStage(m);
    }

    private static void Cargo(MeshBuilder m)
    {
        Slatted(m, V(2.05f, FLOOR, -2.2f), .78f, 12, Plank);
        Slatted(m, V(2.08f, FLOOR + .66f, -2.2f), .52f, -14, Oilskin * .9f);
        Slatted(m, V(2.28f, FLOOR, -.95f), .44f, 34, Teal);
        Barrel(m, V(-2.12f, FLOOR, -2.1f), .36f, Copper);
        Barrel(m, V(-1.42f, FLOOR, -2.75f), .3f, Teal);
        using (m.At(2.1f, FLOOR + 1.09f, -2.2f, -30, 1.1f))
            Gull(m);
        for (int i = 0; i < 4; i++)
        {
            using (m.At(-2.2f, FLOOR + i * .075f, -.75f, i * 10))
            {
                float edge = .38f - i * .02f;
                m.Lathe([(.17f, 0), (edge - .03f, .012f), (edge, .04f), (edge - .03f, .07f), (.17f, .08f)], 18, Rope * (1 - i % 2 * .1f));
            }
        }
    }

    private static void Barrel(MeshBuilder m, Vector3 foot, float radius, Vector3 colour)
    {
        (float, float)[] profile =
        [
            (.78f, 0), (.84f, .2f), (.88f, .21f), (.93f, .42f), (.9f, .43f), (1, .95f), (1, 1.35f), (.93f, 1.85f), (.96f, 1.86f),
            (.89f, 2.08f), (.85f, 2.09f), (.79f, 2.3f), (.7f, 2.3f), (.7f, 2.2f), (0, 2.2f),
        ];
        Vector3 wood = colour * .95f, hoop = Dark * 1.1f;
        using (m.At(foot.X, foot.Y, foot.Z, 0, radius))
        {
            m.Lathe(profile, 16, wood * .8f, hoop, hoop, hoop, wood, wood * 1.05f, wood, hoop, hoop, hoop, wood, wood * 1.2f, wood * .6f);
        }
    }

    /// <summary>Water, a sinking sun and what lies before it.</summary>
    private static void Sea(MeshBuilder m)
    {
        m.PaintHeight = 0;
        using MeshBuilder.Scope small = m.At(0, 0, 0, 0, SEA_SCALE);
        using (m.Glowing(.3f))
        {
            Grid(m, 44, 30, (x, y) => V((x - .5f) * 64, SEA_LEVEL, HORIZON + (1 - y) * 25), Water);
            Grid(m, 44, 26, (x, y) => V((x - .5f) * 64, SEA_LEVEL + y * 8.4f, HORIZON), Sky);
        }

        using (m.Glowing(.52f))
        {
            m.Rod(V(SUN, -.75f, HORIZON + .15f), V(SUN, -.75f, HORIZON + .2f), 1.16f, Hex(0xFFE2A0), 40, bevel: 0);
            Glints(m);
        }

        m.Pebble(V(-9, -1.4f, -17), V(4.4f, 1.5f, .6f), Hex(0x6A5F80), 2, 18, 10, Hex(0x8E6F86));
        m.Pebble(V(-5.2f, -1.4f, -16.6f), V(2.6f, .8f, .6f), Hex(0x55557A), 2, 18, 10, Hex(0x75668A));
        m.Pebble(V(10.5f, -1.4f, -17), V(3.6f, 1.1f, .6f), Hex(0x6A5F80), 2, 18, 10, Hex(0x9A7484));
        Lighthouse(m);
        Yacht(m, -5.3f, -12.5f, 1.15f, Orange);
        Yacht(m, 7.1f, -14, .95f, Cream);
        Yacht(m, .4f, -17.5f, .55f, Cream * .9f);
    }

    /// <summary>A sheet of quads, coloured by the places of their corners.</summary>
    private static void Grid(MeshBuilder m, int columns, int rows, Func<float, float, Vector3> place, Func<Vector3, Vector3> colour)
    {
        int first = m.Corners.Count;
        for (int i = 0; i < columns * rows; i++)
        {
            float x = (float)(i % columns) / columns, y = (float)(i / columns) / rows, right = x + 1f / columns, top = y + 1f / rows;
            m.Quad(place(x, y), place(right, y), place(right, top), place(x, top), White);
        }

        m.PaintFrom(first, corner => colour(corner.Position / SEA_SCALE));
    }

    private static Vector3 Sky(Vector3 place)
    {
        float height = Math.Clamp((place.Y - SEA_LEVEL) / 5.2f, 0, .999f) * (s_Sunset.Length - 1);
        Vector3 sky = Mix(s_Sunset[(int)height], s_Sunset[(int)height + 1], height % 1);
        float distance = V((place.X - SUN) * .8f, place.Y + .75f, 0).Length();
        return Mix(sky, Hex(0xFFE6A8), .9f * MathF.Exp(-distance * distance / 4.5f) + .25f * MathF.Exp(-distance / 4));
    }

    /// <summary>The sun lays a path on it, which widens towards the viewer.</summary>
    private static Vector3 Water(Vector3 place)
    {
        float far = Math.Clamp((place.Z - 5.5f) / (HORIZON - 5.5f), 0, 1), path = (place.X - SUN * (.25f + .75f * far)) / (1.3f + 2.2f * (1 - far));
        Vector3 water = Mix(Hex(0x1C6A7E), Hex(0xD98E78), MathF.Pow(far, 2.2f));
        return Mix(water, Hex(0xFFD292), .62f * far * MathF.Exp(-path * path));
    }

    private static void Glints(MeshBuilder m)
    {
        for (int i = 0; i < 90; i++)
        {
            float far = MathF.Sqrt(Chance(i, 1)), width = (.16f + .5f * Chance(i, 2)) * (1.15f - .4f * far);
            float x = SUN * (.25f + .75f * far) + (Chance(i, 3) + Chance(i, 4) - 1) * (2.6f - 1.3f * far), z = 4 + (HORIZON + .6f - 4) * far;
            Vector3 middle = V(x, SEA_LEVEL + .02f, z);
            m.Quad(middle - V(width, 0, 0), middle + V(0, 0, .05f), middle + V(width, 0, 0), middle - V(0, 0, .05f), Hex(0xFFDFA4));
        }
    }

    private static void Lighthouse(MeshBuilder m)
    {
        using (m.At(-8.6f, -.15f, -16.4f))
        {
            m.Lathe([(.42f, 0), (.37f, .45f), (.33f, .9f), (.28f, 1.4f)], 14, Cream * .8f, Wax * .8f, Cream * .85f);
            m.Drum(0, 1.4f, 0, .4f, .07f, Dark, 12, .02f);
            using (m.Glowing(1))
                m.Drum(0, 1.47f, 0, .22f, .3f, Warm, 10);
            m.Dome(V(0, 1.77f, 0), .3f, .24f, 12, Wax * .8f);
        }
    }

    /// <summary>A hull with two sails full of wind.</summary>
    private static void Yacht(MeshBuilder m, float x, float z, float size, Vector3 sail)
    {
        using (m.At(TurnZ(-4) * Size(size) * Move(x, SEA_LEVEL, z)))
        {
            Vector3[][] hull = [Rib(-.95f, .2f, .3f), Rib(-.5f, .3f, .27f), Rib(.2f, .3f, .28f), Rib(.75f, .17f, .34f), Rib(1.1f, .01f, .42f)];
            m.Loft(hull, Cream * .9f, DarkTeal, DarkTeal, Cream * .9f);
            m.Box(-.25f, .26f, 0, .6f, .14f, .26f, Plank, .03f);
            m.Rod(V(0, .25f, 0), V(0, 2.3f, 0), .03f, Wood, 6);
            Sail(m, V(-.05f, .5f, 0), -.95f, 1.7f, sail);
            Sail(m, V(.08f, .45f, 0), .9f, 1.4f, sail * .92f);
        }
    }

    private static Vector3[] Rib(float x, float width, float rim) =>
        [V(x, rim, width), V(x, -.06f, width * .5f), V(x, -.06f, -width * .5f), V(x, rim, -width)];

    private static void Sail(MeshBuilder m, Vector3 foot, float length, float height, Vector3 colour)
    {
        const int ROWS = 6, COLUMNS = 4;
        for (int i = 0; i < ROWS * COLUMNS; i++)
        {
            (int row, int column) = Math.DivRem(i, COLUMNS);
            m.Sheet(Cloth(column, row), Cloth(column + 1, row), Cloth(column + 1, row + 1), Cloth(column, row + 1), colour * (row is 2 ? .84f : 1));
        }

        Vector3 Cloth(int column, int row)
        {
            float up = (float)row / ROWS, along = (float)column / COLUMNS;
            return foot + V(length * along * (1 - MathF.Pow(up, 1.25f)), height * up, .34f * Sin(along * 150) * (1 - up) + .05f);
        }
    }

    /// <summary>A round stage of planks.</summary>
    private static void LandingStage(MeshBuilder m)
    {
        const int PLANKS = 11;
        const float RADIUS = 1.85f, PITCH = RADIUS * 2 / PLANKS;
        m.Drum(0, FLOOR, 0, RADIUS + .07f, .24f, Teal * .62f, sides: 40, bevel: .03f);
        for (int i = 0; i < PLANKS; i++)
        {
            float back = i * PITCH - RADIUS + .015f, middle = back + (PITCH - .03f) / 2, front = back + PITCH - .03f;
            Vector2[] outline = [Rim(-1, back), Rim(-1, middle), Rim(-1, front), Rim(1, front), Rim(1, middle), Rim(1, back)];
            m.Prism(outline, -.12f, 0, .01f, Plank * (.58f + .04f * (i * 5 % 3)));
        }

        static Vector2 Rim(int side, float z) => new(side * MathF.Sqrt(RADIUS * RADIUS - z * z), z);
    }

    /// <summary>Bollards with a sagging rope.</summary>
    private static void Railing(MeshBuilder m, int side)
    {
        const float PITCH = 1.65f;
        for (int i = 0; i < 4; i++)
        {
            Vector3 post = V(side * 2.75f, FLOOR, 1.65f - i * PITCH), knot = post + V(0, .62f, 0);
            m.Drum(post.X, -1.3f, post.Z, .13f, 1.75f, Wood * .75f, 9);
            m.Drum(post.X, FLOOR + .72f, post.Z, .16f, .08f, Cream, 9);
            m.Drum(post.X, FLOOR + .54f, post.Z, .155f, .12f, Rope, 9);
            if (i < 3)
                m.Pipe(.035f, Rope, knot, knot + V(0, -.22f, -PITCH * .3f), knot + V(0, -.22f, -PITCH * .7f), knot - V(0, 0, PITCH));
        }
    }

    private static void LanternPost(MeshBuilder m, int side)
    {
        float x = side * 2.6f;
        m.Drum(x, -1.3f, -3.3f, .11f, 3.9f, Wood * .8f, 8);
        m.Rod(V(x, 2.2f, -3.3f), V(x - side * .62f, 2.2f, -3), .045f, Dark, 6);
        using (m.At(x - side * .6f, 1.66f, -3))
        {
            m.Drum(0, 0, 0, .17f, .06f, Dark, 8, .01f);
            using (m.Glowing(1))
                m.Drum(0, .06f, 0, .13f, .3f, Warm, 8, .02f);
            m.Drum(0, .36f, 0, .2f, .14f, Teal, 8, .06f);
        }
    }
}
