/*
 * Draws three storage buildings as meshes: a boiler for oil, a yard for scrap metal and a house
 * for charts. `Models` passes a draw method for each to `Building`. Two things vary the result:
 * `look` adds or enlarges parts of the building, while the gauge panes, ingot stacks and chart
 * rolls stand in `Filled` scopes numbered 1 to 3, which mark the stock. Small helpers draw the
 * repeated parts in the coordinates of whichever scope the caller has open, so they must be called
 * inside the right one.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Ironvale's storage buildings for oil, metal and intel.</summary>
public sealed class IronvaleStores : IModelSource
{
    /// <summary>Its tip points upwards on a wall.</summary>
    private static readonly Vector2[] s_Drop = Outline.Wind(
    [
        new(0, -.46f), new(.14f, -.20f), new(.24f, -.01f), new(.20f, .15f), new(.09f, .23f),
        new(-.09f, .23f), new(-.20f, .15f), new(-.24f, -.01f), new(-.14f, -.20f),
    ]);

    public IEnumerable<ModelRecipe> Models =>
    [
        .. Building("BBuild_OilStor", 20, OilCistern),
        .. Building("BBuild_MetalStor", 20, ScrapYard),
        .. Building("BBuild_IntelStor", 20, ChartRoom),
    ];

    /// <summary>A ship's boiler on small legs.</summary>
    private static void OilCistern(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.8f;
        using (StoneDeck(m, 4))
        {
            using (m.At(-.35f, 0, -.35f, 0, 1.16f))
            {
                for (int i = 0; i < 4; i++)
                    m.Rod(Around(i * 90 + 45, 1.02f, 0), Around(i * 90 + 45, .85f, .80f), .095f, Dark, 6);

                m.Pebble(V(0, 1.36f, 0), V(1.20f, 1.16f, 1.20f), Teal, 2.2f, 18, 9, Teal * 1.25f);
                // The band's edges at radius 1.12 are sunk in the shell, and its face at 1.235
                // stands just proud of the shell's 1.20. The rivets use the same 1.235, so half of
                // each shows.
                m.Lathe([(1.12f, 1.20f), (1.235f, 1.22f), (1.235f, 1.46f), (1.12f, 1.48f)], 18, Orange);
                for (int i = 0; i < 12; i++)
                    m.Ball(Around(i * 30 + 15, 1.235f, 1.34f), .045f, Brass, 5, 3);

                if (look >= 4)
                {
                    m.Lathe([(.98f, 1.94f), (1.06f, 1.95f), (1.04f, 2.05f), (.94f, 2.06f)], 18, Brass);
                    m.Lathe([(1.02f, .66f), (1.10f, .67f), (1.14f, .77f), (1.02f, .78f)], 18, Brass);
                }

                // No drop is placed at yaw 0, which leaves the front free for the gauge and the
                // pipe.
                foreach (int yaw in (ReadOnlySpan<int>)[-62, 62, 180])
                    OilDrop(m, yaw);
                m.Drum(0, 2.44f, 0, .42f, .14f, Orange, 12, .04f);
                m.Drum(0, 2.56f, 0, .14f, .20f, Dark, 8, .03f);
                m.Pipe(.075f, Copper, V(-.40f, 2.20f, .60f), V(-.62f, 2.10f, 1.10f), V(-.62f, .10f, 1.30f));
                GaugeGlass(m, .30f, .62f, 1.10f);
            }

            Cask(m, 1.42f, 0, 1.35f, Orange, 1.4f);
            Tank(m, 1.42f, -1.42f, .46f, look);
            OilCisternGrows(m, look);
        }
    }

    /// <summary>The drop of the resource's icon, above the boiler's band.</summary>
    private static void OilDrop(MeshBuilder m, float yaw)
    {
        // Read from left to right: the drop is raised 1.10 along the axis, tilted outwards by 56
        // degrees, turned to its side and lifted to the boiler's centre at 1.36. The tilt also
        // turns the outline's negative end, its tip, upwards.
        using (m.At(Move(0, 1.10f, 0) * TurnX(56) * TurnY(yaw) * Move(0, 1.36f, 0)))
            m.Prism(s_Drop, 0, .14f, .03f, Orange, Orange * 1.1f);
    }

    /// <summary>
    /// Runs outside the boiler's scope, so its positions are in deck units and must allow for the
    /// boiler's scale of 1.16. The cap ends at 2.76 there, which is 3.20 here, and the wheel sits
    /// just above at 3.30.
    /// </summary>
    private static void OilCisternGrows(MeshBuilder m, int look)
    {
        if (look >= 2)
        {
            Ladder(m, V(-1.84f, 0, -.45f), V(-1.34f, 2.2f, -.40f));
            ValveWheel(m, V(-.35f, 3.30f, -.35f), .46f, Brass);
        }

        if (look >= 3)
            m.Pipe(.07f, Brass, V(1.42f, .95f, -1.05f), V(1.42f, .95f, .05f), V(.90f, 1.15f, .05f));
    }

    /// <summary>A glass tube that shows how much is inside. It is too dim for a halo, which would hide it.</summary>
    private static void GaugeGlass(MeshBuilder m, float x, float y, float z)
    {
        m.Box(x, y, z, .20f, 1.10f, .08f, Dark, .02f, closed: true);
        for (int i = 0; i < 3; i++)
        {
            // The lowest pane has number 1, so the tube fills from the bottom. Panes are .27 high
            // at steps of .32, and the last ends at 1.01, inside the case's 1.10.
            using (Filled(m, i + 1, V(x, y + .08f, z)))
                m.Pane(x, y + .10f + i * .32f, z + .03f, .12f, .27f, .05f, Warm, .6f);
        }
    }

    /// <summary>A heap of scrap and a crane before a large hopper, which grows.</summary>
    private static void ScrapYard(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.6f;
        using (PlankDeck(m, 4))
        {
            for (int i = 0; i < 9; i++)
            {
                // Nine planks at steps of .43 run from -1.72 to 1.72 with gaps of .05. They fence
                // the back and one side, and the other two sides stay open.
                float t = -1.72f + i * .43f, height = .66f + .10f * Chance(i, 8);
                m.Box(t, 0, -1.78f, .38f, height, .07f, Plank, .01f);
                m.Box(1.78f, 0, t, .07f, height, .38f, Plank, .01f);
            }

            Hopper(m, 1.2f + look * .5f);
            // The number in Filled ties a stack to the stock, while `look` sets only how many rows
            // it has.
            using (Filled(m, 1, V(-1.15f, 0, -1.25f)))
                Ingots(m, -1.15f, -1.25f, 4, look >= 3 ? 4 : 3);
            using (Filled(m, 2, V(-1.15f, 0, -.35f)))
                Ingots(m, -1.15f, -.35f, 4, look >= 2 ? 3 : 2);
            using (Filled(m, 3, V(-.10f, 0, -.05f)))
                Ingots(m, -.10f, -.05f, 3, look >= 4 ? 3 : 2);
            ScrapHeap(m);
            MagnetCrane(m);
            if (look >= 4)
            {
                using (m.At(TurnX(90) * Move(-1.0f, 1.05f, -1.76f)))
                    Cog(m, .62f, Brass);
            }
        }
    }

    private static void Hopper(MeshBuilder m, float height)
    {
        using (m.At(.92f, 0, -.92f))
        {
            m.Drum(0, 0, 0, .86f, height, Teal, 12, .08f, LightTeal, .03f);
            m.Drum(0, height * .55f, 0, .87f, .20f, Cream, 12, 0);
            m.Lathe([(.96f, height), (.96f, height + .10f), (.20f, height + .62f), (0, height + .64f)], 12, DarkTeal, Cream, Cream);
            Window(m, 0, .18f, .84f, .44f, .40f);
        }
    }

    private static void ScrapHeap(MeshBuilder m)
    {
        for (int i = 0; i < 10; i++)
        {
            Vector3 colour = i % 3 == 0 ? Copper : Steel;
            // The heap is a cone: a piece at the centre lies at .52 and one .5 away at .22. The
            // height would pass below zero beyond about .87, where Max holds it at the ground.
            float x = 1.02f + (Chance(i, 1) - .5f) * 1.1f, z = 1.02f + (Chance(i, 2) - .5f) * 1.1f,
                y = MathF.Max(0, .52f - V(x - 1.02f, z - 1.02f).Length() * .6f);
            using (m.At(TurnX(Chance(i, 3) * 70 - 30) * TurnY(i * 50) * Move(x, y, z)))
            {
                if (i % 5 == 0)
                    Cog(m, .38f, colour);
                else
                    m.Box(0, 0, 0, .52f, .10f, .38f, colour, .015f, closed: true);
            }
        }
    }

    private static void Ingots(MeshBuilder m, float x, float z, int wide, int high)
    {
        for (int row = 0; row < high; row++)
        {
            for (int i = 0; i < wide - row; i++)
            {
                // Each row is centred on x. Four ingots lie at -.45, -.15, .15 and .45, and the
                // three above at -.30, 0 and .30, over the gaps. Dividing by 2f keeps the half
                // step that whole numbers would drop.
                using (m.At(x + (i - (wide - row - 1) / 2f) * .30f, row * .17f, z))
                    m.Prism(Outline.Rectangle(.27f, .80f), 0, .165f, .03f, Steel * 1.15f, Steel * 1.3f, .035f);
            }
        }
    }

    private static void Cog(MeshBuilder m, float radius, Vector3 colour)
    {
        m.Drum(0, 0, 0, radius * .80f, .10f, colour, 10, .02f, closed: true);
        for (int i = 0; i < 8; i++)
        {
            using (m.At(0, 0, 0, i * 45))
                m.Box(radius * .86f, 0, 0, radius * .30f, .10f, radius * .26f, colour, 0, closed: true);
        }

        // The hub rises to .107, just above the disc's face at .10, and is on this face only. A
        // cog stood upright must therefore turn this side outwards, as the one on the yard's fence
        // does.
        m.Drum(0, .095f, 0, radius * .30f, .012f, Ink, 8, 0);
    }

    private static void MagnetCrane(MeshBuilder m)
    {
        // The base is drawn before the joint opens, so it stays still. The joint's scope lasts to
        // the end of the method and takes in the rest of the crane.
        m.Drum(-1.25f, 0, 1.25f, .34f, .24f, Dark, 12, .04f);
        using MeshBuilder.Scope crane = m.Joint("bn_crane01", V(-1.25f, .22f, 1.25f));
        m.Box(-1.25f, .22f, 1.25f, .46f, .52f, .46f, Orange, .06f);
        Window(m, -1.25f, .40f, 1.47f, .24f, .18f);
        Vector3 top = V(.25f, 2.15f, .45f);
        m.Rod(V(-1.20f, .66f, 1.20f), top, .085f, Orange, 6, .055f);
        m.Rod(V(-1.42f, .66f, 1.36f), V(-1.36f, 1.62f, 1.32f), .04f, Dark, 5);
        m.Rod(V(-1.36f, 1.62f, 1.32f), top, .012f, Dark, 4);
        // The cable's length of .72 is also built into the next two shapes: the magnet is .14 high
        // and starts .86 below the tip, so its top meets the cable's end, and the cog hangs just
        // below. Change them together.
        m.Rod(top, top - V(0, .72f, 0), .016f, Dark, 4);
        m.Drum(top.X, top.Y - .86f, top.Z, .24f, .14f, Teal, 12, .03f, closed: true);
        using (m.At(top.X + .05f, top.Y - .98f, top.Z))
            Cog(m, .17f, Copper);
    }

    /// <summary>A house whose roof is a folded chart.</summary>
    private static void ChartRoom(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.2f;
        using (PlankDeck(m, 3))
        {
            m.Box(0, 0, -.12f, 2.20f, 1.00f, 1.80f, Cream, .07f, Sand, .03f);
            m.Box(0, .16f, -.12f, 2.24f, .10f, 1.84f, Teal, 0);
            Window(m, -.62f, .46f, .76f, .34f, .26f);
            Window(m, .62f, .46f, .76f, .34f, .26f);
            m.Box(0, 0, .80f, .46f, .80f, .07f, Wood, .02f);
            using (m.At(0, 0, -.12f, -90))
            {
                Window(m, -.30f, .46f, 1.07f, .34f, .26f);
                Window(m, .36f, .46f, 1.07f, .34f, .26f);
            }

            FoldedChart(m);
            if (look >= 2)
            {
                CrookedChimney(m, V(-.78f, 1.20f, -.72f), .80f);
                Awning(m, 0, .86f, .90f, .42f, .92f, Orange);
            }

            if (look >= 3)
                RoundHut(m, .82f, -.86f, .50f, look >= 4 ? 3.20f : 2.10f, Teal, Orange);
            using (m.At(-1.12f, 0, 1.12f))
            {
                Cask(m, 0, 0, 0, Teal, 1.1f);
                ChartRoll(m, 1, V(-.24f, .98f, -.20f), White);
                ChartRoll(m, 2, V(.22f, .94f, .24f), LightTeal);
                ChartRoll(m, 3, V(-.02f, 1.18f, .02f), Orange);
            }
        }
    }

    private static void ChartRoll(MeshBuilder m, int third, Vector3 top, Vector3 colour)
    {
        // The lower end is scaled towards the cask's axis, so the roll leans outwards. A top of
        // (-.24, .98, -.20) gives a foot of about (-.12, .34, -.10).
        using (Filled(m, third, V(0, .35f, 0)))
            m.Rod(top * V(.5f, .35f, .5f), top, .10f, colour, 8);
    }

    private static void FoldedChart(MeshBuilder m)
    {
        // four panels in a zigzag, like a half-folded map
        float[] heights = [1.16f, 1.66f, 1.22f, 1.62f, 1.10f];
        for (int i = 0; i < 4; i++)
        {
            // Neighbouring panels share an entry of `heights`, so the folds meet without a gap.
            // Four panels need five heights.
            float x0 = -1.38f + i * .69f, x1 = x0 + .69f, y0 = heights[i], y1 = heights[i + 1];
            m.Sheet(V(x0, y0, 1.02f), V(x1, y1, 1.02f), V(x1, y1, -1.24f), V(x0, y0, -1.24f), i % 2 == 0 ? LightTeal : Teal, DarkTeal);
            // Gives a point on the sloping panel, with `u` from 0 to 1 across it. The small lift
            // keeps the markings from flickering against the roof, and the dashes use .03 to lie
            // above the white patches at .02.
            Vector3 On(float u, float z, float up = .02f) => V(float.Lerp(x0, x1, u), float.Lerp(y0, y1, u) + up, z);
            float z0 = -.75f + i * .32f;
            m.Quad(On(.12f, z0 + .52f), On(.82f, z0 + .60f), On(.90f, z0), On(.22f, z0 - .10f), White);
            for (int k = 0; k < 2; k++)
            {
                // `i + u` counts panels from the roof's left edge, so the dashes form one slanting
                // route across the folds: z is about .70, .53, .36 and so on, .17 less each time.
                float u = .12f + k * .5f, z = .74f - (i + u) * .34f;
                m.Quad(On(u, z + .09f, .03f), On(u + .27f, z, .03f), On(u + .27f, z - .08f, .03f), On(u, z + .01f, .03f), Orange);
            }
        }

        // The roof is about 1.37 high at x 1.02, so the joint sits at its surface and the pin
        // starts below it. If `heights` changes, move the pin too.
        using (m.Joint("bn_turn01", V(1.02f, 1.38f, .32f)))
        {
            m.Rod(V(1.02f, 1.20f, .32f), V(1.08f, 1.92f, .28f), .035f, Steel, 6);
            m.Ball(V(1.09f, 2.02f, .27f), .16f, Orange, 10, 6);
        }
    }
}
