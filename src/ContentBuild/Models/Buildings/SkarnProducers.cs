/*
 * Builds the models of three Skarn producers, a pumpjack, a stamping press and a mast with a
 * telephone receiver, each on a plinth of three cells. Models pairs each name with the method that
 * draws it, and that method reads its upgrade stage from look. Higher stages add or enlarge parts
 * such as tanks, crates, terraces and storeys. Parts that belong to a named joint are drawn inside
 * its scope, so new geometry must go inside or outside according to whether it belongs to that
 * joint.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Skarn's resource producers.</summary>
public sealed class SkarnProducers : IModelSource
{
    public IEnumerable<ModelRecipe> Models =>
    [
        .. Building("SBuild_OilProd", 20, Extractor),
        .. Building("SBuild_MetalProd", 20, Reclaimer),
        .. Building("SBuild_IntelProd", 20, TappingMast),
    ];

    /// <summary>Skarn's pumpjack.</summary>
    private static void Extractor(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.4f;
        using (Slab(m, 3))
        {
            Vector3 pivot = V(-.15f, 1.60f, -.10f);
            // The supports lean inwards, from .34 beside the pivot at the ground to .20 at the
            // top, where the axle of .30 to each side passes through them.
            foreach (int side in BothSides)
                m.Horn(V(pivot.X + side * .34f, 0, 0), V(.16f, .90f), pivot + V(side * .20f, .04f, 0), V(.12f, .18f), Slate, LightSlate);

            m.Rod(pivot - V(.30f, 0, 0), pivot + V(.30f, 0, 0), .12f, Gunmetal * 1.7f, 6);
            // The joint only names the pivot. Positions inside still count from the plinth, which
            // is why the next scope adds the pivot again. The beam is tilted around its own middle
            // first and then lifted .12 above the axle.
            using (m.Joint("bn_arm01", pivot))
            using (m.At(TurnX(12) * Move(pivot + V(0, .12f, 0))))
            {
                m.Box(0, -.08f, 0, .24f, .24f, 2.05f, Crimson, .03f, Crimson * 1.15f, closed: true);
                m.Box(0, -.30f, 1.08f, .34f, .62f, .42f, DarkSlate * 1.3f, .04f, LightSlate, closed: true);
                m.Pane(-.17f, -.06f, 1.08f, .03f, .12f, .26f, Ice, .95f);
                m.Pane(0, -.06f, 1.29f, .20f, .12f, .03f, Ice, .95f);
                m.Box(0, -.40f, -1.00f, .48f, .62f, .36f, Gunmetal * 1.5f, .05f, DarkSlate * 1.3f, closed: true);
            }

            // The rod's foot is at .20, hidden in the drum, which is .30 high.
            using (m.Joint("bn_rod01", V(-.15f, .20f, 1.10f)))
                m.Rod(V(-.15f, .20f, 1.10f), V(-.15f, 1.02f, 1.12f), .030f, Bone, 5);
            m.Drum(-.15f, 0, 1.08f, .26f, .30f, Gunmetal * 1.6f, 6, .04f, Crimson);
            m.Pipe(.055f, Crimson, V(.05f, .16f, 1.08f), V(.88f, .16f, 1.08f), V(.88f, .16f, .50f));
            Tank(m, .90f, .10f, .38f, look >= 4 ? 1.70f : 1.00f, Slate);
            // The second tank grows with each stage: 1.65 at stage 2, 2.30 at stage 3. Before
            // that, a box takes its place.
            if (look >= 2)
                Tank(m, .90f, -.78f, .42f, .35f + look * .65f, LightSlate * .85f);
            else
                FileBox(m, .95f, 0, -.90f, .40f, 0, LightSlate);
            Number(m, 4, .62f, .30f, 1.38f, .09f);
        }
    }

    /// <summary>A rubber stamp two metres tall.</summary>
    private static void Reclaimer(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.6f;
        using (Slab(m, 3))
        {
            // Only the press stands on the terraces. At stage 3 they lift it by .20 + .28 = .48
            // and enlarge it by 1.10, while the crates further down stay on the plinth at their
            // own size.
            using (m.At(-.15f, 0, -.30f))
            using (Terraces(m, look, 1.95f, .12f))
            {
                m.Box(0, 0, 0, 1.75f, .40f, 1.35f, DarkSlate * 1.1f, .05f, Slate);
                foreach (int side in BothSides)
                    m.Box(side * .76f, .36f, -.34f, .20f, 1.36f, .36f, Slate, .03f);

                m.Box(0, 1.66f, -.34f, 1.80f, .20f, .50f, DarkSlate * 1.2f, .04f, Slate, closed: true);

                // the stamp
                using (m.Joint("bn_press01", V(0, .74f, .05f)))
                {
                    m.Box(0, .74f, .05f, 1.16f, .10f, .92f, Crimson * 1.1f, 0, closed: true);
                    // The block reaches .62 to each side and the posts begin at .66, so a wider
                    // stamp would soon cut into them.
                    m.Box(0, .83f, .05f, 1.24f, .20f, 1.00f, Copper, .04f, closed: true);
                    m.Lathe([(.34f, 1.02f), (.18f, 1.16f), (.15f, 1.55f), (.24f, 1.78f), (.36f, 2.00f), (.34f, 2.22f), (.18f, 2.34f), (0, 2.36f)], 12,
                    Copper, Copper * .95f, Copper, Copper * 1.05f, Copper * 1.1f, Copper * 1.15f, Copper * 1.2f);
                }

                for (int i = 0; i < 6; i++)
                {
                    // Different second arguments scatter the sheets separately along each axis.
                    // With chances from 0 to 1, they lie between .42 and .64, above the bed at .40
                    // and below the stamp at .74.
                    using (m.At((Chance(i, 4) - .5f) * .8f, .42f + Chance(i, 6) * .14f, .05f + (Chance(i, 9) - .5f) * .6f, i * 51))
                        m.Box(0, 0, 0, .34f, .08f, .24f, i % 2 == 0 ? LightSlate : Bone, 0);
                }
            }

            for (int i = 0; i < 3; i++)
            {
                m.Box(-.95f + i * .46f, 0, 1.08f, .36f, .36f, .36f, Mix(LightSlate, Paper, .4f), .03f, Paper);
                m.Box(-.95f + i * .46f, .365f, 1.08f, .18f, .006f, .18f, Crimson, 0);
            }

            // Stage 1 has no upper crates. The row is shifted by .23, half the spacing, so that
            // its crates sit across the gaps below.
            for (int i = 0; i < look - 1; i++)
                m.Box(-.72f + i * .46f, .36f, 1.08f, .30f, .26f, .30f, Mix(LightSlate, Paper, .4f), .03f, Crimson);
            Number(m, 5, .95f, .10f, 1.02f, .12f);
            m.Box(.95f, 0, .90f, .46f, .42f, .20f, DarkSlate * 1.3f, .02f);
            if (look >= 2)
                m.Box(1.12f, 0, -.55f, .46f, .35f + look * .50f, 1.10f, DarkSlate * 1.3f, .04f, Slate);
        }
    }

    /// <summary>A telephone receiver on a mast.</summary>
    private static void TappingMast(MeshBuilder m, int look)
    {
        m.PaintHeight = 3.2f;
        using MeshBuilder.Scope slab = Slab(m, 3);
        // Each stage puts another storey under the mast, .14 narrower than the one before. At
        // stage 3 they are 1.96 and 1.82 wide, and the top storey starts at 2 * .50 = 1.00.
        for (int i = 1; i < look; i++)
            Storey(m, 0, (i - 1) * .50f, 0, 2.10f - i * .14f, .50f, 2.10f - i * .14f, i % 2 == 0 ? Slate : DarkSlate * 1.25f);
        using (m.At(0, (look - 1) * .50f, 0))
        {
            Storey(m, 0, 0, 0, 1.50f, .66f, 1.50f, Slate);
            Numbers(m, 7, 1.50f, 1.50f, .10f, .13f);
            for (int i = 0; i < 4; i++)
            {
                // The legs stand at 45, 135, 225 and 315 degrees. Each one also draws the bars to
                // the next, which closes the square.
                float a = i * 90 + 45, b = a + 90;
                Vector3 At(float angle, float r, float y) => Around(angle, r, y);
                m.Rod(At(a, .56f, .62f), At(a, .14f, 2.50f), .045f, LightSlate, 4, .035f);
                for (int k = 0; k < 3; k++)
                {
                    // These radii follow the legs' slope. At y = 1.02, a leg has come in to .56 -
                    // .42 * .40 / 1.88 = .47. If the legs change, the bars miss them.
                    float r = .47f - k * .115f, y = 1.02f + k * .52f;
                    m.Rod(At(a, r, y), At(b, r, y), .026f, Crimson, 4);
                }
            }

            // The order matters: tilt, turn, then lift to the top of the mast. The joint opens
            // inside this frame and thus needs no pivot of its own.
            using (m.At(TurnZ(14) * TurnY(-32) * Move(0, 2.72f, 0)))
            {
                using (m.Joint("bn_dish01"))
                    Handset(m);
            }

        }
    }

    private static void Handset(MeshBuilder m)
    {
        // Four cross-sections from left to right form the handle, the middle two raised into an
        // arch. They list their corners in the same order, or the surface between them would
        // twist.
        m.Loft(
            [
                [V(-.62f, -.02f, -.14f), V(-.62f, -.02f, .14f), V(-.62f, .18f, .14f), V(-.62f, .18f, -.14f)],
                [V(-.25f, .12f, -.11f), V(-.25f, .12f, .11f), V(-.25f, .30f, .11f), V(-.25f, .30f, -.11f)],
                [V(.25f, .12f, -.11f), V(.25f, .12f, .11f), V(.25f, .30f, .11f), V(.25f, .30f, -.11f)],
                [V(.62f, -.02f, -.14f), V(.62f, -.02f, .14f), V(.62f, .18f, .14f), V(.62f, .18f, -.14f)],
            ],
            Crimson * .9f, Crimson, Crimson * 1.15f, Crimson);
        foreach (int side in BothSides)
        {
            // The cups reach up to .04 and the handle's ends down to -.02, so they overlap and
            // look like one piece.
            m.Drum(side * .56f, -.20f, 0, .25f, .24f, Crimson, 8, .04f, closed: true);
            using (m.Glowing(.9f))
                m.Drum(side * .56f, -.225f, 0, .15f, .02f, Ice, 8, 0, closed: true);
        }
    }
}
