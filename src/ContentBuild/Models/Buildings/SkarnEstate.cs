/*
 * Builds Skarn's camp office, a wall piece, a gate half and small decorations, each drawn by a
 * method that adds shapes to a MeshBuilder. Models ties names to those methods. Only the office
 * depends on a level: BranchOffice compares it with fixed thresholds to choose towers, trim and
 * rank marks. It shares TERRACE with Forecourt, which builds the platform that the office then
 * stands on, so the two must agree.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Skarn's camp office, wall segment and decorations.</summary>
internal sealed class SkarnEstate : IModelSource
{
    /// <summary>Metres that the camp office stands above its slab.</summary>
    private const float TERRACE = .42f;

    /// <summary>
    /// Headquarters gives several recipes, which are spread into the list, while the other helpers
    /// give one each. The flag pole needs a lambda because Banner takes a place and a height;
    /// default is the origin.
    /// </summary>
    public IEnumerable<ModelRecipe> Models =>
    [
        .. Headquarters("SBuild_Outpost", BranchOffice, static (m, _) => ChevronStandard(m, 2.05f, 5.70f)),
        WallSegment("SDef_TrapWall", Wall),
        WallGate("SDef_TrapGate", Gate),
        Dressing("SkarnEstate_Pier", Pier),
        Dressing("SkarnEstate_LampPost", LampPost),
        Dressing("SkarnEstate_Stack", Stack),
        Dressing("SkarnEstate_Planter", Planter),
        Dressing("SkarnEstate_Queue", Queue),
        Dressing("SkarnEstate_TicketMachine", TicketMachine),
        Dressing("SkarnEstate_Bench", Bench),
        Dressing("SkarnEstate_Buoy", Buoy),
        Dressing("SkarnEstate_FlagPole", m => Banner(m, default, 2.6f)),
        Dressing("SkarnEstate_Fence", Fence),
    ];

    /// <summary>A smaller version of the headquarters for camps: three storeys and a glass corner above a terrace.</summary>
    private static void BranchOffice(MeshBuilder m, int level)
    {
        m.PaintHeight = 4.2f;
        using (Slab(m, 5))
        {
            m.Locator("loc_spawn01", V(.50f, 0, 2.05f));
            // Forecourt measures from the slab and rises to TERRACE by itself, so it must stay
            // outside the raised frame below.
            Forecourt(m);
            using (m.At(0, TERRACE, 0))
            {
                // Each storey starts where the one below ends: 1.40, then 1.40 + 1.20 = 2.60, then
                // 2.60 + 1.10 = 3.70, the roof that carries the rank marks and the scanner. A
                // changed height must be carried through all of these.
                Storey(m, .20f, 0, -.35f, 3.70f, 1.40f, 3.00f, Slate);
                Storey(m, .55f, 1.40f, -.60f, 2.80f, 1.20f, 2.30f, DarkSlate * 1.25f);
                Storey(m, .85f, 2.60f, -.80f, 1.70f, 1.10f, 1.60f, Slate, Crimson);
                ChiefsOffice(m, -.85f, 1.40f, .40f, 1.50f, 1.20f);
                m.Box(.50f, 0, 1.22f, 1.40f, .96f, .30f, DarkSlate, .03f, closed: true);
                m.Pane(.50f, .04f, 1.365f, .96f, .76f, .04f, Ice * .9f, .55f);
                m.Box(.50f, .88f, 1.50f, 1.70f, .10f, .64f, Crimson, .03f, Crimson * 1.12f, closed: true);
                // The frame and the two sizes repeat the centre, width and depth of the ground
                // storey, so that the numbers meet its walls.
                using (m.At(.20f, 0, -.35f))
                    Numbers(m, 0, 3.70f, 3.00f, .30f, .18f, -1.35f, -1.0f);
                // Lies on the roof of the ground storey, midway along the strip between the front
                // of the second storey at z .55 and the edge at 1.15.
                m.Locator("loc_slot01", V(1.60f, 1.40f, .85f));
                // The highest threshold is tested first, so level 12 fails 15, passes 10 and gives
                // 3. Below level 6 the result is 1.
                Promote(m, level >= 15 ? 4 : level >= 10 ? 3 : level >= 6 ? 2 : 1, .85f, 3.70f, -.80f, 1.10f);
                Scanner(m, V(1.40f, 3.70f, -1.25f));
                // The edge is .10 wider than the ground storey on each side, and turns gold at 16.
                if (level >= 14)
                    SkarnHeadquarters.Edge(m, V(.20f, 1.40f, -.35f), 3.90f, 3.20f, level >= 16 ? Gold : Crimson * 1.15f);
            }

            // Adds to both towers: nothing below level 12, .80 up to 17 and 1.60 from 18, when the
            // first is 5.10 high and the second 4.20. They are built outside the raised frame and
            // so stand on the slab.
            float growth = level >= 18 ? 1.60f : level >= 12 ? .80f : 0;
            Vector3 towers = level >= 19 ? Gold : Crimson;
            if (level >= 2)
                SkarnHeadquarters.Tower(m, -1.95f, -1.90f, .92f, 3.50f + growth, towers, hasBanner: level >= 7);
            if (level >= 4)
                SkarnHeadquarters.Tower(m, 1.95f, 1.75f, .92f, 2.60f + growth, towers, hasBanner: level >= 7);
        }
    }

    /// <summary>A pale terrace that no other building has, with steps to the door under a carpet.</summary>
    private static void Forecourt(MeshBuilder m)
    {
        // The shift of −.20 puts the front edge at 1.95 − .20 = 1.75, where the steps begin with a
        // slight overlap.
        m.Prism(Outline.Rectangle(4.30f, 3.90f, .30f).Select(static p => p + V(0, -.20f)).ToArray(), 0, TERRACE, .05f, Plinth * .9f, Bone);
        // The tops are at .315, .21 and .105, so each rise is a quarter of TERRACE, the last one
        // onto the terrace included. TERRACE is a float, so the division by 4 keeps its fraction.
        for (int i = 0; i < 3; i++)
            m.Box(.50f, 0, 1.80f + i * .14f, 1.60f, TERRACE * (3 - i) / 4, .14f, Plinth, 0, Paper);
        m.Box(.50f, TERRACE, 1.55f, 1.05f, .015f, .40f, Crimson, 0);
        // The pairs mirror about x .50, the middle of the door, and not about the middle of the
        // building.
        foreach (int side in BothSides)
        {
            Hedge(m, .50f + side * 1.30f, 2.02f, .80f);
            m.Drum(.50f + side * .90f, 0, 2.15f, .06f, .62f, Gold, 7, .01f);
        }
    }

    /// <summary>A slab of concrete with a line of light. Every other piece is turned, so that the battlements come out a metre wide.</summary>
    private static void Wall(MeshBuilder m)
    {
        m.PaintHeight = 1.1f;
        // The foot is built before the joint opens and so doesn't belong to bn_wall01. The using
        // declaration then holds the joint open to the end of the method.
        m.Box(0, 0, 0, 1, .20f, .56f, Plinth * .7f, 0, Plinth * .85f);
        using MeshBuilder.Scope raised = m.Joint("bn_wall01");
        // The low half ends at .78 and the high one at 1.02. In a turned neighbour the high halves
        // meet, .50 + .50, which makes the metre. Both halves are centred on z 0, so a turned
        // piece stays in line.
        m.Box(-.25f, .16f, 0, .50f, .62f, .30f, Slate, 0, LightSlate);
        m.Box(.25f, .16f, 0, .50f, .86f, .36f, Slate, 0, Bone);
        // At .39 deep, the strip stands out from both halves, .30 and .36, and shows on both
        // faces.
        using (m.Glowing(.3f))
            m.Box(0, .46f, 0, 1, .10f, .39f, Ice * .6f, 0);
    }

    /// <summary>Half of the gate in a gap of a wall: a boom beside the post, fully raised.</summary>
    private static void Gate(MeshBuilder m)
    {
        m.PaintHeight = 2.4f;
        m.Box(.56f, 0, 0, .26f, .95f, .34f, Gunmetal * 1.7f, 0, LightSlate);
        Vector3 hinge = V(.56f, .9f, 0), tip = V(.74f, 2.5f, 0);
        const int STRIPES = 4;
        for (int i = 0; i < STRIPES; i++)
        {
            // The boom is cut into equal stripes: the second runs from a quarter to half of the
            // way, y 1.30 to 1.70. Without the cast, i / STRIPES would be a whole-number division
            // and give 0 each time.
            Vector3 from = Vector3.Lerp(hinge, tip, (float)i / STRIPES), to = Vector3.Lerp(hinge, tip, (i + 1f) / STRIPES);
            m.Rod(from, to, .085f, i % 2 == 0 ? Paper : DarkSlate, 4, bevel: 0);
        }
    }

    /// <summary>A jetty with its open end at −x.</summary>
    private static void Pier(MeshBuilder m)
    {
        m.PaintHeight = 1.6f;
        for (int i = 0; i < 4; i++)
        {
            // The piles end at .10, inside the deck, which spans .04 to .18. Boards of 1.4 at
            // steps of 1.4 meet without gaps, from x −2.8 to 2.8.
            m.Box(i * 1.4f - 2.1f, -2.2f, 0, .34f, 2.3f, 1.7f, Gunmetal * 1.4f, 0);
            m.Box(i * 1.4f - 2.1f, .04f, 0, 1.4f, .14f, 2.10f, Plinth, 0, Plinth * (i % 2 == 0 ? 1.1f : .94f), closed: true);
        }

        m.Pane(0, .05f, 1.045f, 5.3f, .12f, .02f, Ice * .8f, .7f);
        Storey(m, 1.4f, .18f, -.35f, 1.1f, .95f, 1.0f, Slate, Crimson);
        m.Pane(1.4f, .38f, .16f, .66f, .30f, .03f, Ice * .9f, .55f);
        m.Box(-1.5f, .18f, .75f, .20f, .46f, .20f, Gunmetal * 1.6f, .02f);
        // The joint gets its pivot as an argument and doesn't move the frame: the rods still use
        // the pier's own coordinates and start at that same point.
        using (m.Joint("bn_crane01", V(-1.5f, .56f, .75f)))
        {
            // Each rod ends where the next begins, as .68 is .56 + .12 and .57 is .75 − .18. The
            // boom ends at y 1.28, z −.33.
            for (int i = 0; i < 6; i++)
                m.Rod(V(-1.5f, .56f + i * .12f, .75f - i * .18f), V(-1.5f, .68f + i * .12f, .57f - i * .18f), .045f,
                    i % 2 == 0 ? Paper : Crimson * 1.1f, 5, bevel: 0);
        }
    }

    private static void LampPost(MeshBuilder m)
    {
        m.Box(0, 0, 0, .26f, .12f, .26f, Gunmetal * 1.4f, .02f);
        m.Box(0, .10f, 0, .09f, 1.34f, .09f, LightSlate, 0);
        m.Box(.14f, 1.40f, 0, .42f, .06f, .12f, DarkSlate * 1.2f, .01f, closed: true);
        m.Pane(.22f, 1.375f, 0, .22f, .03f, .09f, Ice, 1);
    }

    /// <summary>File boxes and parcels, squared up.</summary>
    private static void Stack(MeshBuilder m)
    {
        FileBox(m, -.20f, 0, 0, .38f, 0, LightSlate);
        FileBox(m, .22f, 0, 0, .38f, 0, Slate);
        FileBox(m, -.20f, .305f, 0, .38f, 0, Crimson);
        using (m.At(.24f, .305f, .02f, 12))
            Parcel(m, .30f);
    }

    private static void Planter(MeshBuilder m)
    {
        Hedge(m, 0, 0, 1.10f, .42f);
        // The hedge is .42 deep, so z .212 sets the strip just proud of its face at .21.
        m.Pane(0, .05f, .212f, .90f, .04f, .01f, Ice, .7f);
    }

    /// <summary>A part of the barrier on both sides of a queue, which is as wide as those who wait.</summary>
    private static void Queue(MeshBuilder m)
    {
        Vector3[] posts = [V(-.95f, 0, -.62f), V(.95f, 0, -.62f), V(.95f, 0, .62f), V(-.95f, 0, .62f)];
        for (int i = 0; i < posts.Length; i++)
        {
            m.Drum(posts[i].X, 0, posts[i].Z, .12f, .03f, Gunmetal * 1.6f, 7, 0);
            m.Drum(posts[i].X, .02f, posts[i].Z, .04f, .46f, Gold, 6, .01f);
            // The posts go round the rectangle, so only 0 to 1 and 2 to 3 are joined. These are
            // the long sides; the ends at x ±.95 stay open for the queue.
            if (i is 1 or 3)
                m.Rod(posts[i - 1] + V(0, .40f, 0), posts[i] + V(0, .40f, 0), .032f, Crimson * 1.15f, 4);
        }
    }

    private static void TicketMachine(MeshBuilder m)
    {
        m.Box(0, 0, 0, .42f, .10f, .36f, Gunmetal * 1.5f, .02f);
        m.Box(0, .09f, 0, .34f, .86f, .28f, Crimson, .03f, Crimson * 1.1f);
        m.Pane(0, .62f, .13f, .24f, .18f, .03f, Ice, .8f);
        m.Box(0, .44f, .13f, .18f, .05f, .04f, Ink, 0);
        // The slip leans against the machine, whose front is at z .14: it stands off .05 at the
        // bottom and .015 at the top.
        m.Sheet(V(-.06f, .26f, .19f), V(.06f, .26f, .19f), V(.06f, .46f, .155f), V(-.06f, .46f, .155f), Paper);
    }

    private static void Bench(MeshBuilder m)
    {
        m.Box(0, .26f, 0, 1.20f, .07f, .36f, LightSlate, .01f, Bone, closed: true);
        foreach (int side in BothSides)
            m.Box(side * .46f, 0, 0, .10f, .27f, .30f, Gunmetal * 1.6f, 0);
        // The two dividers split the seat into three places, each about .37 wide.
        foreach (int side in BothSides)
            m.Box(side * .21f, .33f, 0, .05f, .13f, .34f, Crimson, 0);
    }

    private static void Buoy(MeshBuilder m)
    {
        // Six points take five colours, one for each band. The profile starts .30 below the
        // origin, and its last radius of 0 closes the top.
        m.Lathe([(.22f, -.30f), (.38f, -.06f), (.38f, .10f), (.20f, .30f), (.16f, .56f), (0, .58f)], 6, Gunmetal, Crimson, Paper, Crimson, DarkSlate);
        m.Pane(0, .57f, 0, .14f, .12f, .14f, Ice, 1);
    }

    private static void Fence(MeshBuilder m)
    {
        for (int i = 0; i < 3; i++)
            m.Box(i * .90f - .90f, 0, 0, .10f, .52f, .10f, LightSlate, .01f);
        // The lower rail ends flush with the outer posts, at .90 + .05 = .95, while the upper one
        // juts out by .02.
        m.Box(0, .14f, 0, 1.90f, .24f, .05f, Slate, 0);
        m.Box(0, .42f, 0, 1.94f, .06f, .08f, Crimson, 0, closed: true);
    }
}
