/*
 * Lists the models of both landing places as recipes and builds the pier and its sea; the hall and
 * the two figures come from other classes. Harbour makes boards, stage, railings, posts and cargo
 * inside one scope for worn edges, and only then adds the lamplight and the trim. The parts share
 * FLOOR, but many places are set by hand to fit each other: whoever moves a post or a crate must
 * also move the lantern, net or gull that goes with it.
 */
using Ironvale.ContentBuild.Models.Cast;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Where crates land: a pier at sunset for Ironvale, the <see cref="DispatchHall"/> for Skarn. The crate stands at the origin.</summary>
internal sealed class CrateStages : IModelSource
{
    /// <summary>
    /// The pier lies .3 below the origin. LandingStage fills that height, so its planks end at 0,
    /// level with the foot of the crate.
    /// </summary>
    private const float FLOOR = -.3f;

    /// <summary>The pier's, which is round enough beside the porter and the crate, and the least width of its worn edges.</summary>
    private const float DETAIL = 1.5f, EDGE = .01f;

    /// <summary>The sea is built small and enlarged by the scene, as long edges would be split into thousands of faces.</summary>
    private const float SEA_SCALE = .05f;

    /// <summary>Where the water meets the sky.</summary>
    private const float HORIZON = -19.5f, SEA_LEVEL = -1.25f;

    /// <summary>Lanterns at the posts, on the floor and on a crate.</summary>
    private static readonly Vector3[] s_Lanterns = [V(-2, 1.66f, -3), V(2, 1.66f, -3), V(-2.3f, FLOOR, .12f), V(2.26f, FLOOR + .38f, -.95f)];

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
            // Boards .41 wide at steps of .44 leave gaps of .03. The term i * 5 % 3 runs 0, 2, 1,
            // so neighbours differ: .62, .74, .68 of the wood's colour.
            for (int i = 0; i < 20; i++)
                Board(m, 4.6f - i * .44f, .41f, FLOOR, static _ => 2.95f, Wood * (.62f + .06f * (i * 5 % 3)));
            LandingStage(m);
            foreach (int side in BothSides)
            {
                Railing(m, side);
                LanternPost(m, side);
            }

            foreach (Vector3 place in s_Lanterns)
                Lantern(m, place);
            Bunting(m, V(-2.6f, 2.45f, -3.3f), V(2.6f, 2.45f, -3.3f), 13);
            Net(m);
            Cargo(m);
        }

        // Each light sits .3 above the foot of a lantern, within its glass, which spans .06 to
        // .37. The last light, high over the crate, belongs to no lantern.
        LampLight.Shine(m, V(.6f, .6f, .74f), [.. s_Lanterns.Select(static place => (place + V(0, .3f, 0), 1.5f)), (V(0, 3, 1), 3)]);
        CargoCrates.TrimStage(m);
    }

    /// <summary>A plank in short pieces, as light and shade run along it.</summary>
    /// <param name="reach">Returns how far it reaches to both sides at this depth.</param>
    private static void Board(MeshBuilder m, float z, float width, float top, Func<float, float> reach, Vector3 colour)
    {
        const int PIECES = 14;
        const float THICKNESS = .1f, BEVEL = .014f;
        float half = width / 2;
        (float Y, float Z)[] outline =
        [
            (top - BEVEL, half), (top - THICKNESS, half), (top - THICKNESS, -half), (top - BEVEL, -half), (top, BEVEL - half), (top, half - BEVEL),
        ];
        using MeshBuilder.Scope wood = m.Livery(Weathering.BOARDS);
        m.Loft([.. Enumerable.Range(0, PIECES + 1).Select(i => Cut(i * 2f / PIECES - 1))], colour);

        // Each point asks for the reach at its own depth, so the ends of a board follow the rim of
        // the round stage, while a constant reach cuts them square. The reach must be defined up
        // to half a width on both sides of z.
        Vector3[] Cut(float along) => [.. outline.Select(p => V(along * reach(z + p.Z), p.Y, z + p.Z))];
    }

    /// <summary>A net with floats dries on the rope of the railing.</summary>
    private static void Net(MeshBuilder m)
    {
        const int COLUMNS = 11, ROWS = 6;
        for (int i = 0; i <= COLUMNS; i++)
        {
            for (int k = 0; k <= ROWS; k++)
            {
                if (i < COLUMNS && k < ROWS)
                {
                    m.Rod(Knot(i, k), Knot(i + 1, k + 1), .009f, Rope * .8f, 4, bevel: 0);
                    m.Rod(Knot(i + 1, k), Knot(i, k + 1), .009f, Rope * .8f, 4, bevel: 0);
                }
            }

            if (i % 2 == 0)
                m.Ball(Knot(i, ROWS), .05f, i % 4 == 0 ? Orange : Cream, 9, 6);
        }

        static Vector3 Knot(int column, int row)
        {
            // The sag is 0 at both ends and .25 half way, where the upper edge hangs at FLOOR + .6
            // - .2125 and the net is .3875 deep: its lower edge just reaches the floor, and any
            // more sag would push it through. The sideways waves grow with the distance from the
            // rope.
            float along = (float)column / COLUMNS, down = (float)row / ROWS, sag = along * (1 - along);
            return V(2.7f - .16f * down - .05f * Sin(column * 70) * down, FLOOR + .6f - .85f * sag - (.3f + .35f * sag) * down, .1f - 1.45f * along);
        }
    }

    private static void Cargo(MeshBuilder m)
    {
        using (m.Livery(Weathering.BOARDS))
        {
            Slatted(m, V(2.05f, FLOOR, -2.2f), .78f, 12, Plank);
            Slatted(m, V(2.08f, FLOOR + .66f, -2.2f), .52f, -14, Oilskin * .9f);
            Slatted(m, V(2.28f, FLOOR, -.95f), .44f, 34, Teal);
        }

        Barrel(m, V(-2.12f, FLOOR, -2.1f), .36f, Copper);
        Barrel(m, V(-1.42f, FLOOR, -2.75f), .3f, Teal);
        using (m.At(2.1f, FLOOR + 1.09f, -2.2f, -30, 1.1f))
            Gull(m);
        // Turns rise by .07 but are about .08 thick, so they touch. The single coil after them
        // lies inside the topmost turn, whose radius is .29, at the same height.
        for (int i = 0; i < 4; i++)
            Coil(m, V(-2.2f, FLOOR + .04f + i * .07f, -.75f), .35f - i * .02f, .042f, 22);
        Coil(m, V(-2.2f, FLOOR + .25f, -.75f), .21f, .042f, 18);
    }

    /// <summary>One turn of a rope.</summary>
    private static void Coil(MeshBuilder m, Vector3 middle, float radius, float thickness, int sides)
    {
        (float, float)[] profile = [.. Enumerable.Range(0, 7).Select(i => (radius + thickness * Sin(i * 60 + 90), thickness * Sin(i * 60)))];
        // The profile has seven points for six sides: the last, at 360 degrees, repeats the first
        // and closes the ring.
        using (m.At(middle))
            m.Lathe(profile, sides, Rope * .82f);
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
        using (m.Livery(Weathering.POSTS))
        {
            // The colours follow the spans of the profile from the foot up. Each hoop takes three:
            // its lower ledge, the band and its upper ledge. A point added to the profile needs a
            // colour at the same position here, or the hoops shift.
            m.Lathe(profile, 16, wood * .8f, hoop, hoop, hoop, wood, wood * 1.05f, wood, hoop, hoop, hoop, wood, wood * 1.2f, wood * .6f);
        }
    }

    /// <summary>Water and sky, on which the game shows the painted evening.</summary>
    private static void Sea(MeshBuilder m)
    {
        const float WIDTH = 32, TOP = SEA_LEVEL + 8.4f, NEAR = 5.5f;
        using MeshBuilder.Scope small = m.At(0, 0, 0, 0, SEA_SCALE);
        // Sizes here are those of the finished scene; the scope shrinks them, so the 64 units of
        // width become 3.2 and the scene has to enlarge them 20 times. Water and sky share the
        // edge at HORIZON, which leaves no gap.
        m.Quad(V(-WIDTH, SEA_LEVEL, NEAR), V(WIDTH, SEA_LEVEL, NEAR), V(WIDTH, SEA_LEVEL, HORIZON), V(-WIDTH, SEA_LEVEL, HORIZON), Teal);
        m.Quad(V(-WIDTH, SEA_LEVEL, HORIZON), V(WIDTH, SEA_LEVEL, HORIZON), V(WIDTH, TOP, HORIZON), V(-WIDTH, TOP, HORIZON), Orange);
    }

    /// <summary>A round stage of planks.</summary>
    private static void LandingStage(MeshBuilder m)
    {
        const int PLANKS = 11;
        const float RADIUS = 1.85f, PITCH = RADIUS * 2 / PLANKS;
        m.Lathe([(RADIUS + .07f, FLOOR), (RADIUS + .07f, 0), (RADIUS + .05f, .02f), (RADIUS - .03f, .02f), (RADIUS - .04f, -.03f)], 40, Teal * .62f);
        m.Drum(0, FLOOR, 0, RADIUS - .02f, -FLOOR - .01f, Wood * .3f, sides: 40, bevel: 0);
        Coil(m, V(0, FLOOR + .13f, 0), RADIUS + .075f, .035f, 40);
        // The gap of .03 also keeps the outermost edges at 1.835, inside the radius of 1.85. There
        // the root still gives .235; beyond the radius it would be of a negative number and yield
        // NaN.
        for (int i = 0; i < PLANKS; i++)
            Board(m, (i + .5f) * PITCH - RADIUS, PITCH - .03f, 0, static z => MathF.Sqrt(RADIUS * RADIUS - z * z), Plank * (.6f + .05f * (i * 5 % 3)));
    }

    /// <summary>Bollards with a sagging rope.</summary>
    private static void Railing(MeshBuilder m, int side)
    {
        const float PITCH = 1.65f;
        for (int i = 0; i < 4; i++)
        {
            // Four posts stand at depths 1.65, 0, -1.65 and -3.3. The knot, .62 above the floor,
            // is hidden in the winding between .54 and .66, and the last post starts no rope.
            Vector3 post = V(side * 2.75f, FLOOR, 1.65f - i * PITCH), knot = post + V(0, .62f, 0);
            using (m.Livery(Weathering.POSTS))
                m.Drum(post.X, -1.3f, post.Z, .13f, 1.75f, Wood * .75f, 12);
            m.Drum(post.X, FLOOR + .72f, post.Z, .16f, .08f, Cream, 12);
            m.Drum(post.X, FLOOR + .54f, post.Z, .155f, .12f, Rope, 12);
            if (i < 3)
                m.Pipe(.035f, Rope, knot, knot + V(0, -.22f, -PITCH * .3f), knot + V(0, -.22f, -PITCH * .7f), knot - V(0, 0, PITCH));
        }
    }

    private static void LanternPost(MeshBuilder m, int side)
    {
        float x = side * 2.6f;
        using (m.Livery(Weathering.POSTS))
            m.Drum(x, -1.3f, -3.3f, .11f, 3.9f, Wood * .8f, 10);
        // The arm ends at 1.98 to the side, 2.2 up and -3 deep, right above the first two places
        // in s_Lanterns.
        m.Rod(V(x, 2.2f, -3.3f), V(x - side * .62f, 2.2f, -3), .045f, Dark, 6);
    }

    private static void Lantern(MeshBuilder m, Vector3 foot)
    {
        using (m.At(foot))
        {
            m.Drum(0, 0, 0, .16f, .06f, Dark, 12, .015f);
            using (m.Glowing(.45f))
                m.Lathe([(.11f, .06f), (.135f, .14f), (.135f, .28f), (.1f, .37f)], 12, Hex(0xFF8A3C), Hex(0xFFBE78), Hex(0xFF8A3C));
            m.Drum(0, .36f, 0, .19f, .05f, Teal, 12, .015f);
            m.Dome(V(0, .41f, 0), .14f, .1f, 12, Teal * 1.1f);
            for (int i = 0; i < 4; i++)
            {
                // An angle 90 degrees further turns the second sine into a cosine, so the bars
                // stand on a circle of .14, just outside the glass at .135.
                Vector3 bar = V(.14f * Sin(i * 90 + 45), .05f, .14f * Sin(i * 90 + 135));
                m.Rod(bar, bar + V(0, .33f, 0), .012f, Dark, 5, bevel: 0);
            }
        }
    }
}
