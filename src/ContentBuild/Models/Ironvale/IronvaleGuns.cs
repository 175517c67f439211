/*
 * Builds the models of the defensive guns from simple solids. Models hands a drawing method to
 * Building for each gun, and the method gets a builder and a look, which goes on to StoneDeck;
 * BreakwaterGun lays its own base of stones and a block instead. Within the deck's scope come the
 * fixed parts, then, except in HarbourLamp, a raised frame with WATCH and a Turret scope for the
 * gun itself. Barrels and mouths point towards +z. Scopes nest, so a part's numbers count from the
 * innermost frame, and moving a part across a brace changes both its place and what it belongs to.
 */
using static Ironvale.ContentBuild.Models.BuildingLooks;
using static Ironvale.ContentBuild.Models.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models;

/// <summary>The guns of the league. All of them had another job before.</summary>
public sealed class IronvaleGuns : IModelSource
{
    /// <summary>
    /// Building returns a sequence for one name, hence the spread in front of each call.
    /// </summary>
    public IEnumerable<ModelRecipe> Models =>
    [
        .. Building("BDef_MGTurret", 20, RivetTurret),
        .. Building("BDef_Cannon", 20, DrumGun),
        .. Building("BDef_Sprayer", 20, SteamNozzle),
        .. Building("BDef_Flak", 20, KiteGun),
        .. Building("BDef_Mortar", 20, PotMortar),
        .. Building("BDef_Lamp", 20, HarbourLamp),
        .. Building("BDef_SeaGun", 20, BreakwaterGun),
    ];

    /// <summary>A rivet drum on its side with two short barrels.</summary>
    private static void RivetTurret(MeshBuilder m, int look)
    {
        m.PaintHeight = 1.8f;
        using (StoneDeck(m, 2, look))
        {
            m.Drum(0, 0, 0, .80f, .30f, Sand, 12, .06f, Cream, .05f);
            m.Drum(0, .28f, 0, .52f, .16f, Dark, 12, .03f);
            // Wider than the dark drum by .04 and within its height, so it shows as a ring around
            // it.
            m.Drum(0, .36f, 0, .56f, .05f, Orange, 12, .01f);
            using (m.At(0, .46f, 0, WATCH))
            using (Turret(m))
            {
                foreach (int side in BothSides)
                    m.Box(side * .46f, -.04f, 0, .10f, .58f, .34f, Olive, .03f);

                // Lays the local y axis along x. What is written as a height below is a distance
                // across the turret, and .40 is both the radius and the lift, so the drum rests on
                // the frame's floor.
                using (m.At(TurnZ(90) * Move(0, .40f, 0)))
                {
                    m.Prism(m.Polygon(14, .40f), -.40f, .40f, .04f, Teal, LightTeal, closed: true);
                    // These are the feet of bands .10 high, so their middles lie at -.25, 0 and
                    // .25, evenly about the centre.
                    foreach (float y in (ReadOnlySpan<float>)[-.30f, -.05f, .20f])
                        m.Drum(0, y, 0, .425f, .10f, Cream, 14, .01f);

                    // The axle ends at .56, just outside the side plates, whose outer faces are at
                    // .51.
                    m.Prism(m.Polygon(8, .13f), -.56f, .56f, .02f, Brass, closed: true);
                }

                foreach (int side in BothSides)
                {
                    m.Rod(V(side * .16f, .42f, .30f), V(side * .16f, .47f, .84f), .075f, Steel, 9);
                    m.Rod(V(side * .16f, .465f, .76f), V(side * .16f, .478f, .95f), .105f, Orange, 9);
                    // The dark disc ends at .955 and the orange sleeve at .95. Those .005 keep it
                    // visible as the bore; if the sleeve gets longer, the disc must move too.
                    m.Rod(V(side * .16f, .478f, .945f), V(side * .16f, .478f, .955f), .07f, Ink, 9, bevel: 0);
                }
            }

            Crate(m, -.68f, 0, .70f, .24f, 14, Plank);
        }
    }

    /// <summary>A wine cask on wheels. It throws drums; the stack beside it is the magazine.</summary>
    private static void DrumGun(MeshBuilder m, int look)
    {
        m.PaintHeight = 2;
        using (StoneDeck(m, 3, look))
        {
            m.Drum(0, 0, 0, 1.12f, .16f, Sand, 14, .05f, Cream);
            using (m.At(0, .16f, 0, WATCH))
            using (Turret(m))
            {
                m.Box(0, .12f, -.16f, .66f, .26f, 1.50f, Wood, .05f, Plank);
                foreach (int side in BothSides)
                {
                    // The quarter turn about y comes before the move, so the wheels face sideways
                    // and the offsets still count along the carriage.
                    using (m.At(TurnY(90) * Move(side * .52f, .38f, .02f)))
                        HandWheel(m, .34f, .050f, 4, Dark, Plank, Orange);
                }

                // Tips the cask's +y axis 66 degrees from upright towards +z. Its mouth at .98
                // thus ends at a height of .72 + .98 * cos 66, about 1.12, and at z .80.
                using (m.At(TurnX(66) * Move(0, .72f, -.10f)))
                    GreatCask(m);
            }

            // Two drums stand on the deck, and the third lies over the gap between them at .40,
            // just above their tops at .38.
            foreach ((float x, float y, float z) in new[] { (-1.12f, 0f, .92f), (-.76f, 0f, 1.14f), (-.96f, .40f, 1.04f) })
            {
                m.Drum(x, y, z, .19f, .38f, Orange, 10, .03f);
                m.Drum(x, y + .14f, z, .198f, .08f, Cream, 10, 0);
            }

            Lamp(m, 1.22f, 0, 1.22f, .07f);
        }
    }

    /// <summary>A cask along +y, bulging, with hoops and a wide dark mouth.</summary>
    private static void GreatCask(MeshBuilder m)
    {
        // The profile runs from the middle of the bottom up the outside, over the rim and back
        // down inside. Twelve points make eleven segments, with one colour for each, so a new
        // point needs a new colour. The two Ink segments are the inside of the mouth.
        m.Lathe([(0, -.62f), (.36f, -.62f), (.42f, -.56f), (.50f, -.20f), (.52f, .12f), (.48f, .50f), (.42f, .86f), (.46f, .90f), (.46f, .98f), (.34f, .98f), (.31f, .60f), (0, .55f)], 14,
            Plank, Wood, Plank, Wood * 1.25f, Wood * 1.25f, Plank, Brass, Brass, Brass, Ink, Ink);
        // Each radius follows the bulge at its height: the hoop begins .04 inside it, within the
        // wood, and stands out by .015. A change to the cask's profile calls for new radii here.
        foreach ((float y, float r) in new[] { (-.44f, .46f), (-.04f, .53f), (.36f, .51f), (.66f, .47f) })
            m.Lathe([(r - .04f, y), (r + .015f, y + .01f), (r + .015f, y + .09f), (r - .04f, y + .10f)], 14, Teal);
    }

    /// <summary>A kettle with a very long spout, always on the boil.</summary>
    private static void SteamNozzle(MeshBuilder m, int look)
    {
        m.PaintHeight = 1.8f;
        using (StoneDeck(m, 2, look))
        {
            m.Drum(0, 0, 0, .70f, .18f, DarkStone, 10, .04f, Stone);
            // The embers reach up to .22, while the kettle's underside is at .20, so no gap shows
            // between them.
            using (m.Glowing(.8f))
                m.Drum(0, .17f, 0, .52f, .05f, Orange, 10, 0);

            using (m.At(0, .20f, 0, WATCH))
            using (Turret(m))
            {
                m.Pebble(V(0, .46f, -.10f), V(.54f, .46f, .52f), Copper * .92f, 2.4f, 14, 7, Copper * 1.15f);
                m.Drum(0, .86f, -.10f, .30f, .09f, Brass, 12, .03f);
                m.Ball(V(0, 1.00f, -.10f), .085f, Orange, 8, 5);
                m.Pipe(.05f, Dark, V(0, .66f, -.58f), V(0, 1.20f, -.52f), V(0, 1.24f, .10f), V(0, .92f, .32f));
                m.Rod(V(0, .44f, .28f), V(0, .74f, .86f), .13f, Copper, 10, .075f);
                // Overlaps the end of the spout and widens from .08 to .15, where the spout
                // narrowed to .075.
                m.Rod(V(0, .72f, .82f), V(0, .78f, 1.00f), .08f, Brass, 10, .15f);
                // The puffs are inside the Turret scope and start beyond the nozzle's end at z
                // 1.00, so they stay in front of it.
                m.Blob(V(0, .96f, 1.18f), V(.17f, .15f, .17f), White * .9f, White, 3, .12f);
                m.Blob(V(.04f, 1.16f, 1.34f), V(.11f, .10f, .11f), White * .9f, White, 5, .12f, 0);
            }
        }
    }

    /// <summary>It shoots kites. Flyers hate strings.</summary>
    private static void KiteGun(MeshBuilder m, int look)
    {
        m.PaintHeight = 2;
        using (StoneDeck(m, 2, look))
        {
            m.Drum(0, 0, 0, .66f, .26f, Olive, 10, .05f, Olive * 1.2f, .04f);
            using (m.At(0, .26f, 0, WATCH))
            using (Turret(m))
            {
                m.Drum(0, 0, 0, .28f, .36f, Dark, 8, .03f, lean: .06f);
                // A negative turn about x lifts the front end, so the bow aims upwards.
                using (m.At(TurnX(-20) * Move(0, .48f, 0)))
                {
                    // a crossbow for the sky
                    m.Box(0, -.06f, .10f, .16f, .12f, 1.35f, Wood, .03f, Plank, closed: true);
                    foreach (int side in BothSides)
                    {
                        m.Rod(V(0, 0, .52f), V(side * .48f, .02f, .42f), .045f, Orange, 6);
                        m.Rod(V(side * .48f, .02f, .42f), V(side * .70f, .02f, .20f), .040f, Orange, 6, .025f);
                        // The string runs from the tip of the limb back to the middle at z -.38,
                        // so the bow is drawn. Both limbs meet it at the same point.
                        m.Rod(V(side * .70f, .02f, .20f), V(0, .05f, -.38f), .010f, Rope, 4);
                    }

                    // This turn adds to the bow's own 20 degrees, which makes 90 against the
                    // turret.
                    using (m.At(TurnX(-70) * Move(0, .20f, .30f)))
                        Kite(m, .68f, Teal, Oilskin);
                }
            }

            Cask(m, .66f, 0, .68f, Plank, .9f);
            m.Sheet(V(.56f, .40f, .66f), V(.74f, .40f, .74f), V(.82f, .86f, .74f), V(.50f, .82f, .62f), Orange);
        }
    }

    /// <summary>The second-biggest pot of the league, tilted at the enemy.</summary>
    private static void PotMortar(MeshBuilder m, int look)
    {
        m.PaintHeight = 2;
        using (StoneDeck(m, 3, look))
        {
            for (int i = 0; i < 9; i++)
                m.Blob(Around(i * 40, .98f, .12f), V(.30f, .20f, .24f), DarkStone * .8f, Stone * 1.05f, i, .14f);

            // Lies inside the ring of stones and below the pot, whose frame starts at .18.
            using (m.Glowing(.85f))
                m.Drum(0, 0, 0, .80f, .08f, Orange, 10, 0);

            using (m.At(0, .18f, 0, WATCH))
            using (Turret(m))
            {
                foreach (int side in BothSides)
                {
                    // The inner faces are at .77 and the pot's orange belt reaches .745, so a
                    // wider pot needs the plates further apart.
                    m.Box(side * .84f, -.05f, -.05f, .14f, .86f, .34f, Teal, .04f);
                    m.Ball(V(side * .86f, .70f, -.05f), .12f, Brass, 8, 5);
                }

                // At this tilt the pot's lowest edge, (.36, -.50) in the profile, stays about .01
                // above the floor of the frame. More tilt or less lift pushes it through.
                using (m.At(TurnX(28) * Move(0, .62f, -.05f)))
                {
                    m.Lathe([(0, -.52f), (.36f, -.50f), (.64f, -.30f), (.72f, .0f), (.68f, .30f), (.58f, .44f), (.66f, .50f), (.66f, .60f), (.50f, .60f), (.48f, .30f), (0, .22f)], 16,
                        Ink * 1.5f, Dark, Dark, Dark * 1.15f, Dark * 1.1f, Copper, Copper, Copper * 1.2f, Ink, Ink);
                    m.Lathe([(.70f, -.02f), (.745f, 0), (.745f, .10f), (.69f, .12f)], 16, Orange);
                }
            }

            // Whole-number remainder and division make a grid of two by two: jar 3 stands at x
            // -.86 and z .86.
            for (int i = 0; i < 4; i++)
                PickleJar(m, -1.16f + i % 2 * .30f, 0, 1.16f - i / 2 * .30f);
        }
    }

    /// <summary>A lighthouse with an opinion.</summary>
    private static void HarbourLamp(MeshBuilder m, int look)
    {
        m.PaintHeight = 3.4f;
        using (StoneDeck(m, 3, look))
        {
            m.Drum(0, 0, 0, 1.10f, .30f, DarkStone, 12, .08f, Stone, .06f);
            // Five points give four rings, one for each colour.
            m.Lathe([(.88f, .28f), (.78f, .74f), (.70f, 1.20f), (.63f, 1.66f), (.58f, 2.02f)], 14, White, Orange, White, Orange);
            m.Box(0, .28f, .82f, .44f, .66f, .14f, Wood, .03f, null, .02f);
            m.Drum(0, 2.00f, 0, .86f, .12f, Teal, 14, .03f, closed: true);
            // Eight posts go with steps of 45 degrees. Each rail runs to the next post, and the
            // last one reaches 360 and closes the ring.
            for (int i = 0; i < 8; i++)
            {
                m.Rod(Around(i * 45, .78f, 2.10f), Around(i * 45, .78f, 2.34f), .022f, Cream, 5);
                m.Rod(Around(i * 45, .78f, 2.33f), Around(i * 45 + 45, .78f, 2.33f), .020f, Cream, 5);
                m.Rod(Around(i * 45, .47f, 2.12f), Around(i * 45, .47f, 2.66f), .030f, Dark, 5);
            }

            // Its radius of .42 keeps it behind the bars at .47. It ends at 2.66, a little inside
            // the roof, which starts at 2.64.
            using (m.Glowing(1))
                m.Drum(0, 2.12f, 0, .42f, .54f, Warm, 12, 0);

            m.Lathe([(.62f, 2.64f), (.60f, 2.72f), (.34f, 2.94f), (.10f, 3.08f), (0, 3.10f)], 12, Teal * .8f, Teal, Teal * 1.1f, LightTeal);
            m.Ball(V(0, 3.15f, 0), .08f, Brass, 8, 5);
            Cask(m, -1.10f, 0, 1.10f, Orange);
            Crate(m, 1.08f, 0, 1.12f, .32f, 20, Plank);
        }
    }

    /// <summary>A piece of quay that swam out, with a ship's gun on it. Stands in the water.</summary>
    private static void BreakwaterGun(MeshBuilder m, int look)
    {
        m.PaintHeight = 1.8f;
        for (int i = 0; i < 11; i++)
        {
            // 360f keeps the fraction; whole numbers would give 32 degrees a step and leave a
            // wider gap at the end.
            float angle = i * 360f / 11;
            m.Blob(Around(angle, 1.18f, -.16f), V(.42f, .36f, .38f), DarkStone * .7f, Stone, i + 3, .18f);
        }

        m.Prism(Outline.Rectangle(2.30f, 2.30f, .62f), -.60f, .36f, .07f, Stone * .9f, Stone * 1.05f, .04f);
        // The top of the block; bollards and gun count their heights from here.
        using (m.At(0, .36f, 0))
        {
            for (int i = 0; i < 4; i++)
            {
                // The extra 45 degrees put the bollards over the corners of the block.
                using (m.At(0, 0, 0, i * 90 + 45))
                {
                    m.Drum(0, 0, 1.02f, .10f, .24f, Dark, 8, .02f);
                    m.Drum(0, .20f, 1.02f, .14f, .06f, Orange, 8, .02f);
                }
            }

            using (m.At(0, 0, 0, WATCH))
            using (Turret(m))
            {
                m.Drum(0, 0, 0, .66f, .16f, Dark, 14, .03f);
                m.Pebble(V(0, .34f, -.05f), V(.60f, .40f, .62f), Teal * .95f, 2.5f, 14, 7, Teal * 1.15f);
                m.Box(0, .14f, .46f, .52f, .50f, .20f, Cream, .05f);
                m.Rod(V(0, .42f, .40f), V(0, .56f, 1.26f), .125f, Steel, 10, .11f);
                m.Rod(V(0, .54f, 1.14f), V(0, .575f, 1.38f), .165f, Orange, 10);
                // Pokes .005 out of the orange sleeve, which ends at 1.38, so the bore stays
                // visible.
                m.Rod(V(0, .575f, 1.37f), V(0, .575f, 1.385f), .115f, Ink, 10, bevel: 0);
                m.Drum(-.20f, .70f, -.20f, .16f, .08f, Brass, 8, .02f);
            }
        }
    }
}
