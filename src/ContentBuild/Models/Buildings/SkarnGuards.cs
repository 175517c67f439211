/*
 * Builds the meshes of Skarn's garrison buildings, the tape trap and the wall post. Models pairs a
 * model name with a drawing method, which gets a MeshBuilder and a look number; higher looks add
 * parts to what lower looks have. The methods share no state but the builder: they set PaintHeight
 * before adding shapes, then open nested scopes for slab, terraces, transforms, joints and glow,
 * and a shape belongs to the scopes open when it is added. Heights are in model units, a box's y
 * being its underside, so a part's y usually follows from the top of the part below.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Skarn's garrison buildings, traps and wall posts.</summary>
public sealed class SkarnGuards : IModelSource
{
    /// <summary>
    /// The names on the left don't follow the methods: SDef_Bunker is drawn by ComplaintsDesk and
    /// SDef_Mine by RedTape. The wall post's lambda drops the look, so BarrierPost draws the same
    /// shape whatever look it is asked for. Being an expression body, the list is put together anew
    /// at each read.
    /// </summary>
    public IEnumerable<ModelRecipe> Models =>
    [
        .. Building("SDef_Lookout", 10, WatchPost),
        .. Building("SDef_Barracks", 10, InternPool),
        .. Building("SDef_Bunker", 10, ComplaintsDesk),
        .. Building("SDef_Loft", 10, TallyLoft),
        .. Building("SDef_Mine", 10, RedTape),
        .. Building("SDef_TankTrap", 1, static (m, _) => BarrierPost(m)),
    ];

    /// <summary>A glass box on a pole, with one eye.</summary>
    private static void WatchPost(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.8f;
        using (Slab(m, 2))
        using (Terraces(m, look, 1.40f, .18f))
        {
            m.Box(0, 0, 0, .86f, .30f, .86f, DarkSlate * 1.2f, .05f, Slate);
            // Neighbouring parts overlap a little so that no gap shows: the pole ends at .28 +
            // 1.26 = 1.54, inside the plate that starts at 1.50, and the glass ends at 2.07,
            // inside the roof that starts at 2.06.
            m.Box(0, .28f, 0, .44f, 1.26f, .44f, Slate, .04f, null, .04f);
            Strip(m, 0, .96f, 0, .38f, .38f);
            m.Box(0, 1.50f, 0, 1.06f, .11f, 1.06f, DarkSlate * 1.2f, .03f, closed: true);
            using (m.Glowing(.45f))
                m.Box(0, 1.61f, 0, .84f, .46f, .84f, Ice * .8f, 0);

            // The glass is .84 wide, so .42 puts the four posts right on its corners.
            foreach ((int x, int z) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
                m.Box(x * .42f, 1.61f, z * .42f, .07f, .46f, .07f, Bone, 0);

            m.Box(0, 2.06f, 0, 1.10f, .12f, 1.10f, Crimson, .035f, Crimson * 1.12f, closed: true);
            // The roof ends at 2.06 + .12 = 2.18, where the turret stands. Scopes close in reverse
            // order, so barrel parts turn with the turret, and the turret keeps its resting yaw of
            // -34.
            using (m.At(0, 2.18f, 0, -34))
            using (Turret(m))
            using (Barrel(m, V(0, .27f, 0)))
            {
                Muzzle(m, V(0, .27f, 0), V(0, .27f, .40f));
                if (look >= 2)
                    m.Box(.24f, .18f, .04f, .14f, .16f, .40f, Bone, .02f, closed: true);
                m.Rod(V(0, 0, 0), V(0, .16f, 0), .06f, Ink, 6);
                m.Box(0, .14f, .04f, .30f, .26f, .52f, Gunmetal * 1.7f, .04f, LightSlate, closed: true);
                // A drum stands along y. The turn lays it along z before the move carries it to z
                // .30, the front face of the housing (.04 + .52 / 2). The lens then ends at .38,
                // just behind the muzzle's end at .40.
                using (m.At(TurnX(90) * Move(0, .27f, .30f)))
                {
                    m.Drum(0, 0, 0, .12f, .07f, Bone, 9, .01f);
                    using (m.Glowing(1))
                        m.Drum(0, .06f, 0, .08f, .02f, Ice, 9, 0);
                }
            }
        }
    }

    /// <summary>An open-plan office without a roof.</summary>
    private static void InternPool(MeshBuilder m, int look)
    {
        m.PaintHeight = 1.8f;
        using (Slab(m, 3))
        {
            m.Box(0, 0, 0, 2.50f, .62f, 2.50f, Slate, .05f, Plinth);
            Numbers(m, 4, 2.50f, 2.50f, .13f, .14f, .85f, -.85f);
            m.Pane(-.30f, .12f, 1.245f, 1.05f, .30f, .03f, Ice * .9f, .5f);
            Strip(m, 0, .50f, 0, 2.50f, 2.50f);
            // Moves the origin to the top of the ground floor, so walls and furniture count their
            // heights from the office floor.
            using (m.At(0, .62f, 0))
            {
                // low walls and six desks in a row
                m.Box(0, 0, -1.20f, 2.50f, .36f, .09f, DarkSlate * 1.3f, .01f, LightSlate);
                m.Box(1.20f, 0, 0, .09f, .36f, 2.50f, DarkSlate * 1.3f, .01f, LightSlate);
                for (int i = 0; i < 6; i++)
                {
                    // Remainder and whole-number division make two rows of three. Desk 4 has
                    // column 1 and row 1, so x = -.78 + .76 = -.02 and z = -.58 + 1.05 = .47.
                    // Casting i to float before dividing would smear the rows.
                    float x = -.78f + i % 3 * .76f, z = -.58f + i / 3 * 1.05f;
                    m.Box(x, .20f, z, .56f, .045f, .32f, Paper, 0, closed: true);
                    m.Box(x, 0, z, .40f, .21f, .05f, Gunmetal * 1.5f, 0);
                    m.Box(x, .10f, z + .34f, .24f, .05f, .22f, Crimson, 0, closed: true);
                    m.Box(x, .12f, z + .45f, .24f, .24f, .04f, Crimson, 0);
                    m.Pane(x - .10f, .245f, z - .06f, .22f, .17f, .03f, Ice, .7f);
                    m.Box(x + .17f, .245f, z, .13f, .04f + .10f * Chance(i, 2), .16f, White, 0);
                }
            }

            // The joint's point is only a pivot: the door inside still uses the building's
            // coordinates. The door spans x -1.15 to -.81, so it hangs near its right edge, and
            // the spawn point lies in front of its middle.
            using (m.Joint("bn_door01", V(-.85f, 0, 1.26f)))
                m.Box(-.98f, .04f, 1.26f, .34f, .48f, .05f, Crimson, .01f);
            m.Locator("loc_spawn01", V(-.98f, 0, 1.42f));
            GuardPosts(m, V(-.98f, 0, 2), V(0, 0, 2.2f));
            m.Drum(-1.24f, 0, 1.24f, .10f, .28f, Bone, 8, .01f);
            m.Pane(-1.24f, .28f, 1.24f, .14f, .20f, .14f, Ice, .5f);
            InternPoolGrows(m, look);
        }
    }

    private static void InternPoolGrows(MeshBuilder m, int look)
    {
        // The tests are cumulative, so look 4 passes all three. Each floor starts where the last
        // one ends: .62, then 1.24, then the glass at 1.86. A new storey height must be carried
        // through to the parts above.
        if (look >= 2)
            Storey(m, .86f, .62f, -.86f, .76f, .62f, .76f, Slate);
        if (look >= 3)
            Storey(m, .86f, 1.24f, -.86f, .76f, .62f, .76f, DarkSlate * 1.25f);
        if (look >= 4)
            CornerGlass(m, .86f, 1.86f, -.86f, .66f, .46f);
    }

    /// <summary>A very thick counter.</summary>
    private static void ComplaintsDesk(MeshBuilder m, int look)
    {
        m.PaintHeight = 1.9f;
        using (Slab(m, 3))
        {
            // The outline is centred on the origin, so its points are shifted back by .42. The
            // body then runs from z -1.25 to .41 and leaves the front of the slab free for shelf
            // and queue.
            m.Prism(Outline.Rectangle(2.44f, 1.66f, .20f).Select(p => p + V(0, -.42f)).ToArray(), 0, 1.22f, .10f, DarkSlate * 1.25f, Slate, .05f);
            m.Box(0, 1.20f, -.42f, 2.58f, .15f, 1.80f, Bone * .8f, .04f, Bone, closed: true);
            m.Box(0, .46f, .38f, 1.70f, .54f, .10f, Gunmetal, .01f);
            using (m.Joint("bn_door01", V(0, .66f, .44f)))
            {
                // Four slats of .07 at steps of .085 leave slits of .015 between them. They share
                // one joint, so the shutter moves as one piece.
                for (int i = 0; i < 4; i++)
                    m.Box(0, .66f + i * .085f, .44f, 1.64f, .07f, .05f, LightSlate, .01f);
            }

            m.Locator("loc_spawn01", V(0, 0, 1.30f));
            Promote(m, look, -.52f, 1.35f, -.72f, .90f);
            if (look >= 2)
                Strip(m, 0, .30f, -.42f, 2.44f, 1.66f);

            m.Box(0, .38f, .54f, 2.00f, .10f, .44f, Bone, .02f, Paper, closed: true);
            m.Drum(.62f, .48f, .56f, .07f, .05f, Gold, 8, .02f);
            m.Pane(0, 1.42f, .10f, .80f, .42f, .08f, Ice * .45f, .30f);
            m.Box(0, 1.35f, .08f, .92f, .56f, .08f, Gunmetal, .02f);
            Number(m, 9, -.20f, 1.49f, .15f, .13f, Ice);
            Number(m, 9, .20f, 1.49f, .15f, .13f, Ice);
            Vector3[] posts = [V(-1.10f, 0, .80f), V(-1.10f, 0, 1.25f), V(0, 0, 1.25f), V(0, 0, .92f), V(1.10f, 0, .92f), V(1.10f, 0, 1.25f)];
            // The order of the array is the path of the rope. The first post has no predecessor,
            // so six posts carry five ropes.
            for (int i = 0; i < posts.Length; i++)
            {
                m.Drum(posts[i].X, 0, posts[i].Z, .045f, .40f, Gold, 6, .01f);
                if (i > 0)
                    m.Rod(posts[i - 1] + V(0, .33f, 0), posts[i] + V(0, .33f, 0), .030f, Crimson * 1.15f, 4);
            }
        }
    }

    /// <summary>An abacus whose beads are drones.</summary>
    private static void TallyLoft(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.6f;
        using (Slab(m, 3))
        {
            Storey(m, 0, 0, -.10f, 2.20f, .60f, 1.50f, Slate, Bone);
            foreach (int side in BothSides)
                m.Box(side * 1.04f, .58f, -.10f, .18f, 1.85f, .34f, Crimson, .03f, Crimson * 1.12f);

            m.Box(0, 2.36f, -.10f, 2.42f, .18f, .42f, DarkSlate * 1.25f, .04f, Slate, closed: true);
            for (int row = 0; row < 3; row++)
            {
                float y = .95f + row * .50f;
                m.Rod(V(-1.0f, y, -.10f), V(1.0f, y, -.10f), .028f, LightSlate, 5);
                for (int i = 0; i < 4; i++)
                {
                    // Pushes the last beads of a row to the right, as if counted. In rows 0 and 2
                    // beads 2 and 3 move, in row 1 only bead 3: row 0 gives x -.74, -.40, .34 and
                    // .68. The last bead ends at .81, short of the side post's inner face at .95.
                    float x = -.74f + i * .34f + (i > 1 + row % 2 ? .40f : 0);
                    using (m.At(TurnZ(90) * Move(x, y, -.10f)))
                        m.Prism(m.Polygon(8, .215f), -.13f, .13f, .06f, i % 2 == 0 ? Bone : Crimson, closed: true);
                }
            }

            // The storey is 1.50 deep and centred on z -.10. With the same shift, z .75 in Number
            // is exactly its front.
            using (m.At(0, 0, -.10f))
                Number(m, 5, -.78f, .10f, .75f, .12f);

            m.Locator("loc_spawn01", V(.55f, .80f, .95f));
            // Looks 1 to 3 add a crate each, from right to left at x .78, .06 and -.66. The cap at
            // 3 keeps a higher look from placing a fourth one off the slab's left side.
            for (int i = 0; i < Math.Min(look, 3); i++)
            {
                m.Box(.78f - i * .72f, 0, .98f, .56f, .36f, .50f, DarkSlate * 1.25f, .03f, Slate);
                using (m.At(.78f - i * .72f, .40f, .98f, 20, 1.2f))
                    Tally(m);
            }

            Promote(m, look, 0, 2.54f, -.10f, .62f);
        }
    }

    /// <summary>A reel of tape, and a few metres strung between pins at ankle height, on a plate with the stripes of all that is dangerous.</summary>
    private static void RedTape(MeshBuilder m, int look)
    {
        const int STRIPES = 12;
        m.PaintHeight = 0;
        for (int i = 0; i < STRIPES; i++)
        {
            // Stripe 1 runs from 30 to 60 degrees. STRIPES must stay even, or the first and last
            // stripe, which touch, would get the same colour.
            float from = i * 360f / STRIPES, to = from + 360f / STRIPES;
            m.Quad(Around(to, .49f, .02f), Around(from, .49f, .02f), Around(from, .33f, .05f), Around(to, .33f, .05f), i % 2 == 0 ? Oilskin : Gunmetal);
            m.Triangle(Around(to, .33f, .05f), Around(from, .33f, .05f), V(0, .05f, 0), Gunmetal * 1.6f);
        }

        m.PaintHeight = .8f;
        // The order counts: the reel is tilted, then turned, and only then moved, so it leans
        // about its own middle and not about the middle of the plate.
        using (m.At(TurnX(40) * TurnY(-40) * Move(.18f, .16f, -.20f)))
        {
            m.Drum(0, -.08f, 0, .20f, .03f, Gunmetal * 1.6f, 10, .01f, closed: true);
            m.Drum(0, -.05f, 0, .17f, .11f, Crimson * 1.15f, 10, 0);
            m.Drum(0, .06f, 0, .20f, .03f, Gunmetal * 1.8f, 10, .01f, LightSlate, closed: true);
            m.Drum(0, .085f, 0, .06f, .02f, Ice, 8, 0);
        }

        if (look >= 3)
        {
            using (m.At(-.28f, 0, .30f, 20))
            {
                m.Box(0, 0, 0, .05f, .30f, .05f, LightSlate, 0);
                m.Box(0, .24f, .02f, .22f, .16f, .03f, Bone, .01f, closed: true);
                m.Box(0, .28f, .04f, .14f, .07f, .01f, Crimson, 0);
            }
        }

        Vector3[] pins = [V(.30f, 0, -.06f), V(.36f, 0, .34f), V(-.02f, 0, .16f), V(-.20f, 0, .40f), V(-.38f, 0, .04f), V(-.30f, 0, -.36f)];
        for (int i = 0; i < pins.Length; i++)
        {
            m.Drum(pins[i].X, 0, pins[i].Z, .035f, .20f, Bone, 6, .01f);
            if (i > 0)
            {
                // The tape hangs from .07 to .17 on pins .20 high. Print gets the middle, .12, and
                // adds .05 both ways, so these heights and its `up` must change together.
                Vector3 low = V(0, .07f, 0), high = V(0, .17f, 0);
                m.Sheet(pins[i - 1] + low, pins[i] + low, pins[i] + high, pins[i - 1] + high, Crimson * 1.25f, Crimson * 1.1f);
                if (m.Detail > 1)
                    Print(m, pins[i - 1] + V(0, .12f, 0), pins[i] + V(0, .12f, 0));
            }
        }
    }

    /// <summary>The white stripes of barrier tape, on both of its sides.</summary>
    private static void Print(MeshBuilder m, Vector3 from, Vector3 to)
    {
        const int STRIPES = 5;
        // The cross product gives the horizontal direction across the tape. The two ends must
        // differ in x or z, or there is no length to normalize. The .004 lifts the print off the
        // tape so that the two surfaces don't coincide.
        Vector3 way = (to - from) / STRIPES, aside = Vector3.Normalize(Vector3.Cross(way, Vector3.UnitY)) * .004f, up = V(0, .05f, 0);
        for (int i = 0; i < STRIPES; i++)
        {
            // Within its fifth of the way a stripe starts at .15 and ends at .55 below, and the
            // lean takes its top to .80. It therefore stays clear of the next stripe and of the
            // pin at the end.
            Vector3 start = from + way * (i + .15f), end = start + way * .4f, lean = way * .25f;
            m.Quad(start - up + aside, end - up + aside, end + up + lean + aside, start + up + lean + aside, Bone);
            // The same stripe for the other side, with its corners in the opposite order so that
            // it faces the other way.
            m.Quad(end - up - aside, start - up - aside, start + up + lean - aside, end + up + lean - aside, Bone);
        }
    }

    /// <summary>A pier with a lit slit on each side, at the corners and gates of a wall.</summary>
    private static void BarrierPost(MeshBuilder m)
    {
        m.PaintHeight = 1.9f;
        m.Prism(Outline.Rectangle(1, 1, .12f), 0, .24f, .05f, Plinth * .7f, Plinth * .9f);
        m.Prism(Outline.Rectangle(.84f, .84f, .10f), .20f, 1.34f, 0, DarkSlate * 1.3f);
        // The body is .84 wide, so .42 centres the panes on its faces and leaves .02 showing. Only
        // the faces at +z and -x get one.
        m.Pane(0, .46f, .42f, .14f, .62f, .04f, Ice * .7f, .35f);
        m.Pane(-.42f, .46f, 0, .04f, .62f, .14f, Ice * .7f, .35f);
        m.Prism(Outline.Rectangle(1.02f, 1.02f, .14f), 1.30f, 1.50f, .05f, DarkSlate, Slate, closed: true);
        m.Box(0, 1.49f, 0, .44f, .14f, .44f, Plinth * .9f, .04f, LightSlate);
        if (m.Detail <= 1)
            return;
        // These yaws bring the panels, drawn for +z, to the two faces that have a pane. Coarser
        // levels of detail returned above and keep the bare post.
        foreach (float yaw in (ReadOnlySpan<float>)[0, -90])
        {
            using (m.At(0, 0, 0, yaw))
                Panels(m);
        }
    }

    /// <summary>What pages show on the sides of a barrier post: riveted plates beside the slit, under a band that warns of it.</summary>
    private static void Panels(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            m.Box(side * .235f, .36f, .42f, .25f, .74f, .05f, Slate * .9f, .02f, closed: true);
            // The remainder picks the column and the whole-number half picks the row: rivet 3 sits
            // at x .32 and y .41 + .64 = 1.05, near the plate's upper outer corner.
            for (int i = 0; i < 4; i++)
                m.Ball(V(side * (i % 2 == 0 ? .15f : .32f), .41f + i / 2 * .64f, .448f), .018f, LightSlate, 5, 3);
        }

        for (int i = 0; i < 6; i++)
            m.Box(-.325f + i * .13f, 1.16f, .43f, .13f, .12f, .04f, i % 2 == 0 ? Crimson * 1.5f : Bone, 0, closed: true);
        // The chevron belongs on the foot, whose face is at .50, and so lies further out than the
        // band on the body.
        SkarnParts.Chevron(m, 0, .15f, .515f, .12f, Crimson * 1.5f);
    }
}
