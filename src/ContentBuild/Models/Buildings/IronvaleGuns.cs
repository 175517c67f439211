/*
 * Builds the meshes of Ironvale's seven guns, from the rivet turret to the gun on a quay. A method
 * first adds what stands still, then opens a Turret scope at yaw WATCH and a Barrel scope inside
 * it; the scope that is open decides which part of the gun a shape belongs to. The pivot given to
 * Barrel does not shift the frame, so shapes inside it either repeat the pivot's coordinates or
 * open an At that moves to it. Muzzles are numbered from 1, and higher looks add barrels, bands or
 * longer ends to those before them.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Ironvale's guns, all improvised from everyday objects.</summary>
public sealed class IronvaleGuns : IModelSource
{
    /// <summary>
    /// The methods share the signature (MeshBuilder, look), so a new gun needs a row here and a
    /// method that copes with each look it is given.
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
        using (StoneDeck(m, 2))
        using (Platform(m, look, .90f))
        {
            // The three drums overlap by a few hundredths in height, so that no slit opens between
            // them. They lie outside the turret's scope and belong to the base.
            m.Drum(0, 0, 0, .80f, .30f, Sand, 12, .06f, Cream, .05f);
            m.Drum(0, .28f, 0, .52f, .16f, Dark, 12, .03f);
            m.Drum(0, .36f, 0, .56f, .05f, Orange, 12, .01f);
            using (m.At(0, .46f, 0, WATCH))
            using (Turret(m))
            {
                foreach (int side in BothSides)
                    m.Box(side * .46f, -.04f, 0, .10f, .58f, .34f, Olive, .03f);

                // Drums are built along y. TurnZ(90) lays this one along x, and the move then
                // lifts its axis to .40. With a half-length of .40 it fits between the cheeks,
                // whose inner faces are at .41.
                using (m.At(TurnZ(90) * Move(0, .40f, 0)))
                {
                    m.Prism(m.Polygon(14, .40f), -.40f, .40f, .04f, Teal, LightTeal, closed: true);
                    // These are lower edges: with a height of .10 the bands are centred at -.25, 0
                    // and .25, evenly about the middle.
                    foreach (float y in (ReadOnlySpan<float>)[-.30f, -.05f, .20f])
                        m.Drum(0, y, 0, .425f, .10f, Cream, 14, .01f);

                    m.Prism(m.Polygon(8, .13f), -.56f, .56f, .02f, Brass, closed: true);
                }

                // The barrels below are given at the pivot's height of .42, measured from the
                // turret and not from the pivot.
                using (Barrel(m, V(0, .42f, 0)))
                {
                    RivetBarrel(m, -.16f, .42f, 1, look);
                    RivetBarrel(m, .16f, .42f, 2, look);
                    // The third barrel sits above the gap between the other two and takes the next
                    // free muzzle number.
                    if (look >= 3)
                        RivetBarrel(m, 0, .66f, 3, look);
                }
            }
        }
    }

    private static void RivetBarrel(MeshBuilder m, float x, float y, int number, int look)
    {
        // Everything at the front is measured from end, so the extra .10 from look 2 on lengthens
        // barrel, sleeve and muzzle together. At look 1 the steel stops at z .85 and the sleeve
        // runs from .76 to .95, overlapping it by .09.
        Vector3 end = V(x, y + .058f, look >= 2 ? 1.05f : .95f);
        m.Rod(V(x, y, .30f), V(x, y + .05f, end.Z - .10f), .075f, Steel, 9);
        m.Rod(V(x, y + .045f, end.Z - .19f), end, .105f, look >= 4 ? Brass : Orange, 9);
        // The dark plug is narrower than the sleeve (.085 against .105) and reaches .07 beyond it,
        // so it reads as the bore.
        m.Rod(end, end + V(0, 0, .07f), .085f, Ink, 9, bevel: 0);
        Muzzle(m, V(x, y, .30f), end, number);
    }

    /// <summary>A wine cask on wheels. It throws drums; the stack beside it is the magazine.</summary>
    private static void DrumGun(MeshBuilder m, int look)
    {
        m.PaintHeight = 2;
        using MeshBuilder.Scope deck = StoneDeck(m, 3);
        // Two drums stand on the deck and the third at .40, just above their tops at .38 and about
        // midway between them. The deck's scope is a using declaration, so it stays open for these
        // and for the platform below.
        foreach ((float x, float y, float z) in new[] { (-1.16f, 0f, .96f), (-.80f, 0f, 1.18f), (-1.00f, .40f, 1.08f) })
        {
            m.Drum(x, y, z, .19f, .38f, Orange, 10, .03f);
            m.Drum(x, y + .14f, z, .198f, .08f, Cream, 10, 0);
        }

        using (Platform(m, look, 1.20f, Hex(0x805238), .75f, corners: 4))
        {
            m.Drum(0, 0, 0, 1.12f, .16f, Sand, 14, .05f, Cream);
            using (m.At(0, .16f, 0, WATCH))
            using (Turret(m))
            {
                m.Box(0, .12f, -.16f, .66f, .26f, 1.50f, Wood, .05f, Plank);
                foreach (int side in BothSides)
                {
                    // The tyre's radius equals the height of its axle, .38, so the wheel just
                    // touches the ground of the turret's frame. Disc and hub each start .02 inside
                    // the piece before, which avoids faces in the same plane.
                    m.Rod(V(side * .42f, .38f, .02f), V(side * .56f, .38f, .02f), .38f, Dark, 10);
                    m.Rod(V(side * .54f, .38f, .02f), V(side * .60f, .38f, .02f), .29f, Plank, 10);
                    m.Rod(V(side * .58f, .38f, .02f), V(side * .66f, .38f, .02f), .10f, Orange, 6);
                }

                using (Barrel(m, V(0, .72f, -.10f)))
                {
                    // The cask is modelled along y around the pivot, so it is turned first and
                    // then moved there. TurnX(66) leaves it rising by 24 degrees: its mouth, .98
                    // along the axis, comes to y 1.12, z .80, which is the end given to Muzzle
                    // below. A change of angle or length must be carried over to that line.
                    using (m.At(TurnX(66) * Move(0, .72f, -.10f)))
                        GreatCask(m, look >= 3 ? Brass : Teal);
                    Muzzle(m, V(0, .72f, -.10f), V(0, 1.12f, .80f));
                }
            }
        }
    }

    /// <summary>A cask along +y, bulging, with hoops and a wide dark mouth.</summary>
    private static void GreatCask(MeshBuilder m, Vector3 hoop)
    {
        // The profile runs from the closed bottom up the outside, over the rim at .98 and down
        // inside to .55, so the mouth is a real hollow. Twelve points need eleven colours, the
        // last two for the inside.
        m.Lathe([(0, -.62f), (.36f, -.62f), (.42f, -.56f), (.50f, -.20f), (.52f, .12f), (.48f, .50f), (.42f, .86f), (.46f, .90f), (.46f, .98f), (.34f, .98f),
            (.31f, .60f), (0, .55f)], 14,
            Plank, Wood, Plank, Wood * 1.25f, Wood * 1.25f, Plank, Brass, Brass, Brass, Ink, Ink);
        // The radii follow the bulge of the cask. A hoop's edges are sunk by .04 and its face
        // stands out by .015, so it seems to grip the staves; a new profile needs new radii here.
        foreach ((float y, float r) in new[] { (-.44f, .46f), (-.04f, .53f), (.36f, .51f), (.66f, .47f) })
            m.Lathe([(r - .04f, y), (r + .015f, y + .01f), (r + .015f, y + .09f), (r - .04f, y + .10f)], 14, hoop);
    }

    /// <summary>A kettle with a very long spout.</summary>
    private static void SteamNozzle(MeshBuilder m, int look)
    {
        m.PaintHeight = 1.8f;
        using (StoneDeck(m, 2))
        using (Platform(m, look, .84f, Hex(0xCDAE7E), .8f, corners: 5))
        {
            m.Drum(0, 0, 0, .70f, .18f, DarkStone, 10, .04f, Stone);
            // The embers reach from .17 to .22, and the turret starts at .20, so the kettle sits
            // slightly in the glow.
            using (m.Glowing(.8f))
                m.Drum(0, .17f, 0, .52f, .05f, Orange, 10, 0);

            using (m.At(0, .20f, 0, WATCH))
            using (Turret(m))
            {
                // The centre is as high as the half-height, .46, which puts the bottom of the
                // kettle at 0 in the turret's frame.
                m.Pebble(V(0, .46f, -.10f), V(.54f, .46f, .52f), Copper * .92f, 2.4f, 14, 7, Copper * 1.15f);
                if (look >= 3)
                    m.Lathe([(.50f, .40f), (.575f, .41f), (.575f, .50f), (.50f, .51f)], 14, Brass);
                if (look >= 4)
                {
                    m.Rod(V(.22f, .80f, -.24f), V(.24f, 1.28f, -.26f), .06f, Brass, 7);
                    m.Rod(V(.10f, 1.22f, -.26f), V(.38f, 1.22f, -.26f), .07f, Teal, 7);
                }

                m.Drum(0, .86f, -.10f, .30f, .09f, Brass, 12, .03f);
                m.Ball(V(0, 1.00f, -.10f), .085f, Orange, 8, 5);
                m.Pipe(.05f, Dark, V(0, .66f, -.58f), V(0, 1.20f, -.52f), V(0, 1.24f, .10f), V(0, .92f, .32f));
                using (Barrel(m, V(0, .44f, .28f)))
                {
                    m.Rod(V(0, .44f, .28f), V(0, .74f, .86f), .13f, Copper, 10, .075f);
                    // The nozzle starts at z .82 inside the spout, which ends at .86, and widens
                    // from .08 to .15, or to .19 from look 2 on. Muzzle uses the same two points.
                    m.Rod(V(0, .72f, .82f), V(0, .78f, 1.00f), .08f, look >= 2 ? Orange : Brass, 10, look >= 2 ? .19f : .15f);
                    Muzzle(m, V(0, .72f, .82f), V(0, .78f, 1.00f));
                }

                // This lies just in front of the nozzle, but after the barrel's scope has closed,
                // so it goes with the turret and not with the barrel.
                SmokeSpot(m, V(0, .80f, 1.05f));
            }
        }
    }

    /// <summary>A gun that shoots kites at flyers.</summary>
    private static void KiteGun(MeshBuilder m, int look)
    {
        m.PaintHeight = 2;
        using MeshBuilder.Scope deck = StoneDeck(m, 2);
        // The cask and the spare kite are added before the platform's scope opens, so they stand
        // on the deck beside the gun.
        Cask(m, .70f, 0, .72f, Plank, .9f);
        m.Sheet(V(.60f, .40f, .70f), V(.78f, .40f, .78f), V(.86f, .86f, .78f), V(.54f, .82f, .66f), Orange);
        using (Platform(m, look, .80f, Hex(0xF3E9D2), 1.6f, corners: 6))
        {
            m.Drum(0, 0, 0, .66f, .26f, Olive, 10, .05f, Olive * 1.2f, .04f);
            using (m.At(0, .26f, 0, WATCH))
            using (Turret(m))
            {
                m.Drum(0, 0, 0, .28f, .36f, Dark, 8, .03f, lean: .06f);
                // The second scope moves its origin to the pivot and tilts +z upwards by 20
                // degrees. Muzzle, bow and kites are given in that tilted frame, so they keep
                // their places on the bow if the angle changes.
                using (Barrel(m, V(0, .48f, 0)))
                using (m.At(TurnX(-20) * Move(0, .48f, 0)))
                {
                    Muzzle(m, V(0, .10f, 0), V(0, .10f, .80f));
                    // an upward-facing crossbow
                    m.Box(0, -.06f, .10f, .16f, .12f, 1.35f, Wood, .03f, Plank, closed: true);
                    foreach (int side in BothSides)
                    {
                        m.Rod(V(0, 0, .52f), V(side * .48f, .02f, .42f), .045f, Orange, 6);
                        m.Rod(V(side * .48f, .02f, .42f), V(side * .70f, .02f, .20f), .040f, Orange, 6, .025f);
                        // The string runs from the tip of each limb back to one point at z -.38,
                        // so the bow looks drawn.
                        m.Rod(V(side * .70f, .02f, .20f), V(0, .05f, -.38f), .010f, Rope, 4);
                    }

                    // Integer division gives one kite for looks 1 and 2, and two for 3 and 4. The
                    // second is .26 higher and .12 further back.
                    for (int i = 0; i < (look + 1) / 2; i++)
                    {
                        using (m.At(TurnX(-70) * Move(0, .20f + i * .26f, .30f - i * .12f)))
                            Kite(m, look >= 2 ? .76f : .68f, i == 0 ? Teal : Orange, i == 0 ? Oilskin : Cream);
                    }
                }
            }
        }
    }

    /// <summary>A large tilted cooking pot.</summary>
    private static void PotMortar(MeshBuilder m, int look)
    {
        m.PaintHeight = 2;
        using MeshBuilder.Scope deck = StoneDeck(m, 3);
        // There are three jars at look 1 and six at look 4, in rows of three: i = 4 is the middle
        // one of the second row, at x -.96, z .96.
        for (int i = 0; i < 2 + look; i++)
            PickleJar(m, -1.24f + i % 3 * .28f, 1.24f - i / 3 * .28f, 2.1f);

        using (Platform(m, look, 1.22f, Hex(0x4C5866), .45f, corners: 8))
        {
            for (int i = 0; i < 9; i++)
                m.Blob(Around(i * 40, .98f, .12f), V(.30f, .20f, .24f), DarkStone * .8f, Stone * 1.05f, i, .14f);

            using (m.Glowing(.85f))
                m.Drum(0, 0, 0, .80f, .08f, Orange, 10, 0);

            using (m.At(0, .18f, 0, WATCH))
            using (Turret(m))
            {
                // The inner faces of the cheeks are at .84 - .07 = .77, which leaves room for the
                // pot's widest band at .745.
                foreach (int side in BothSides)
                {
                    m.Box(side * .84f, -.05f, -.05f, .14f, .86f, .34f, Teal, .04f);
                    m.Ball(V(side * .86f, .70f, -.05f), .12f, Brass, 8, 5);
                }

                // The pot is modelled upright around its pivot and leans forward by 28 degrees.
                // The muzzle locator is set in this leaning frame, at the height of the rim, .60,
                // and so follows the tilt.
                using (Barrel(m, V(0, .62f, -.05f)))
                using (m.At(TurnX(28) * Move(0, .62f, -.05f)))
                {
                    m.Locator("loc_muzzle01", V(0, .60f, 0));
                    if (look >= 3)
                        m.Lathe([(.62f, .28f), (.71f, .29f), (.69f, .37f), (.60f, .38f)], 16, Brass);
                    // The outside rises to the rim, then the profile turns inwards and goes down
                    // to .22, which makes the pot hollow. The ten colours belong to the ten bands
                    // between eleven points.
                    m.Lathe([(0, -.52f), (.36f, -.50f), (.64f, -.30f), (.72f, .0f), (.68f, .30f), (.58f, .44f), (.66f, .50f), (.66f, .60f), (.50f, .60f),
                        (.48f, .30f), (0, .22f)], 16,
                        Ink * 1.5f, Dark, Dark, Dark * 1.15f, Dark * 1.1f, Copper, Copper, Copper * 1.2f, Ink, Ink);
                    m.Lathe([(.70f, -.02f), (.745f, 0), (.745f, .10f), (.69f, .12f)], 16, Orange);
                    foreach (int side in BothSides)
                    {
                        if (look >= 2)
                            m.Pipe(.05f, Brass, V(side * .60f, .40f, .16f), V(side * .86f, .52f, .16f), V(side * .86f, .52f, -.16f),
                                V(side * .60f, .40f, -.16f));
                    }
                }
            }
        }
    }

    /// <summary>A lighthouse.</summary>
    private static void HarbourLamp(MeshBuilder m, int look)
    {
        m.PaintHeight = 3.4f;
        using (StoneDeck(m, 3))
        using (Platform(m, look, 1.22f, DeepTeal, 1.35f))
        {
            m.Drum(0, 0, 0, 1.10f, .30f, DarkStone, 12, .08f, Stone, .06f);
            m.Lathe([(.88f, .28f), (.78f, .74f), (.70f, 1.20f), (.63f, 1.66f), (.58f, 2.02f)], 14, White, DeepTeal, White, DeepTeal);
            m.Box(0, .28f, .82f, .44f, .66f, .14f, Wood, .03f, null, .02f);
            m.Drum(0, 2.00f, 0, .86f, .12f, DeepTeal, 14, .03f, closed: true);
            for (int i = 0; i < 8; i++)
            {
                m.Rod(Around(i * 45, .78f, 2.10f), Around(i * 45, .78f, 2.34f), .022f, Cream, 5);
                // A rail spans the 45 degrees to the next post; the last one ends at 360 degrees
                // and so closes the ring at the first post.
                m.Rod(Around(i * 45, .78f, 2.33f), Around(i * 45 + 45, .78f, 2.33f), .020f, Cream, 5);
                m.Rod(Around(i * 45, .47f, 2.12f), Around(i * 45, .47f, 2.66f), .030f, Dark, 5);
            }

            using (m.Glowing(1))
                m.Drum(0, 2.12f, 0, .42f, .54f, Warm, 12, 0);
            // The origin is at half the height of the lamp, 2.12 + .54 / 2 = 2.39. The tower, lamp
            // and roof stay outside these scopes, so just the lens belongs to the moving parts.
            using (m.At(0, 2.39f, 0, WATCH))
            using (Turret(m))
            using (Barrel(m, default))
            {
                // The lens starts at .40, inside the lamp's radius of .42, so it stays joined to
                // the lamp at any yaw.
                m.Rod(V(0, 0, .40f), V(0, 0, .56f), .20f, Brass, 10, .27f);
                using (m.Glowing(1))
                    m.Rod(V(0, 0, .55f), V(0, 0, .575f), .22f, White, 10, bevel: 0);
                Muzzle(m, V(0, 0, 0), V(0, 0, .60f));
            }

            m.Lathe([(.62f, 2.64f), (.60f, 2.72f), (.34f, 2.94f), (.10f, 3.08f), (0, 3.10f)], 12,
                DeepTeal * .8f, DeepTeal, DeepTeal * 1.1f, DeepTeal * 1.2f);
            m.Ball(V(0, 3.15f, 0), .08f, Brass, 8, 5);
            if (look >= 4)
                m.Lathe([(.86f, 1.98f), (.93f, 1.99f), (.93f, 2.10f), (.86f, 2.11f)], 14, Brass);
        }
    }

    /// <summary>A piece of quay with a ship's gun, placed in the water.</summary>
    private static void BreakwaterGun(MeshBuilder m, int look)
    {
        m.PaintHeight = 1.8f;
        for (int i = 0; i < 11; i++)
        {
            // The fractional 360f gives steps of 32.7 degrees; whole numbers would round the
            // angles down and space the stones unevenly.
            float angle = i * 360f / 11;
            m.Blob(Around(angle, 1.18f, -.16f), V(.42f, .36f, .38f), DarkStone * .7f, Stone, i + 3, .18f);
        }

        m.Prism(Outline.Rectangle(2.30f, 2.30f, .62f), -.60f, .36f, .07f, Stone * .9f, Stone * 1.05f, .04f);
        // The quay's top is at .36, and this scope makes it the ground for bollards, platform and
        // gun. A change to the height of the quay must be made in both lines.
        using (m.At(0, .36f, 0))
        {
            for (int i = 0; i < 4; i++)
            {
                // The added 45 degrees put the bollards on the diagonals, one near each corner of
                // the quay.
                using (m.At(0, 0, 0, i * 90 + 45))
                {
                    m.Drum(0, 0, 1.02f, .10f, .24f, Dark, 8, .02f);
                    m.Drum(0, .20f, 1.02f, .14f, .06f, Orange, 8, .02f);
                }
            }

            using (Platform(m, look, .86f, DarkStone, .7f))
                ShipTurret(m, look);
        }
    }

    private static void ShipTurret(MeshBuilder m, int look)
    {
        using (m.At(0, 0, 0, WATCH))
        using (Turret(m))
        {
            m.Drum(0, 0, 0, .66f, .16f, Dark, 14, .03f);
            m.Pebble(V(0, .34f, -.05f), V(.60f, .40f, .62f), Teal * .95f, 2.5f, 14, 7, Teal * 1.15f);
            m.Box(0, .14f, .46f, .52f, .50f, .20f, Cream, .05f);
            using (Barrel(m, V(0, .42f, .30f)))
            {
                // One barrel lies on the axis up to look 2, and two at .19 to each side from look
                // 3. Muzzle 1 exists either way, and muzzle 2 comes with the second barrel. The
                // sleeves have a radius of .165, so .05 stays free between them.
                if (look < 3)
                    ShipBarrel(m, 0, 1, look);
                else
                {
                    ShipBarrel(m, -.19f, 1, look);
                    ShipBarrel(m, .19f, 2, look);
                }
            }

            m.Drum(-.20f, .70f, -.20f, .16f, .08f, Brass, 8, .02f);
        }
    }

    private static void ShipBarrel(MeshBuilder m, float x, int number, int look)
    {
        // The tube rises from the pivot's height of .42 and ends inside the sleeve, which starts
        // at z 1.14 and hides its end.
        m.Rod(V(x, .42f, .40f), V(x, .56f, 1.26f), .125f, Steel, 10, .11f);
        m.Rod(V(x, .54f, 1.14f), V(x, .575f, 1.38f), .165f, look >= 2 ? Brass : Orange, 10);
        // The dark disc reaches .005 beyond the sleeve's end at 1.38; flush with it, the two faces
        // would lie in one plane.
        m.Rod(V(x, .575f, 1.37f), V(x, .575f, 1.385f), .115f, Ink, 10, bevel: 0);
        Muzzle(m, V(x, .42f, .40f), V(x, .575f, 1.39f), number);
    }
}
