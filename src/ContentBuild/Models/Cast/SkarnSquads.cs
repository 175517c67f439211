/*
 * Builds the squad models, one public method each, into the MeshBuilder passed in. A method
 * describes a Figure, has Body and Face called on it, then opens scopes such as Head, Back or
 * Hands and draws equipment in the coordinates of that part. The private helpers rely on this:
 * called outside the right scope, they would draw in the wrong place. Detail below 1 or
 * IsForBattle selects simpler or bolder shapes in several places. Each squad also marks where its
 * attack starts, either with a MUZZLE locator in the weapon's scope or with StrikePoint on the
 * figure.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>
/// The squads of the Concession: square shoulders, pressed jackets and office equipment as weapons. Each has a colour of its own on head, coat
/// and back, because crowds are seen from above and behind. It is never red, which is the colour of enemies.
/// </summary>
internal static class SkarnSquads
{
    /// <summary>
    /// Both forms of the stamp carbine share this colour, so the weapon keeps it when the level of
    /// detail changes.
    /// </summary>
    private static readonly Vector3 s_Rubber = Hex(0xA8432C);

    /// <summary>Square shoulders, an eyeshade, and a carbine that ends in a rubber stamp.</summary>
    public static void Clerk(MeshBuilder m)
    {
        // The initialiser finishes before Body runs, and Face is called on what Body returns.
        // Colours, hands, build and looks must therefore be set inside the braces; a later
        // assignment would come too late for both calls.
        Figure f = new Figure(m)
        {
            Skin = Pale,
            Coat = PostBlue,
            Trousers = PostBlue * .6f,
            Boots = Gunmetal,
            Gloves = Pale,
            Suit = true,
            TwoHanded = true,
            Build = new Build(1, 0, Head: 1.04f),
            Looks = new Looks
            {
                Head = V(.97f, 1.02f, 1), Eyes = V(.95f, .95f), Lids = .8f, Nose = V(.8f, 1.3f, 1.55f),
                Brows = V(.9f, .8f), LowBrows = .012f, Mouth = .75f, Chin = V(.8f, 1),
            },
        }.Body().Face(-3, -.4f, Ink, .85f);
        using (f.Head())
            f.Hair(Ink * 1.5f, .92f);

        using (f.Hat())
        {
            // This lathe ends on the ring (.272, .20) and the next one starts there, which makes a
            // closed crown of two materials. Move that ring in both or a gap opens. The second
            // ends at radius 0 and so covers the top.
            m.Lathe([(.17f, .078f), (.205f, .085f), (.272f, .20f)], 12, PostBlue * .5f, PostBlue);
            m.Lathe([(.272f, .20f), (.20f, .245f), (0, .262f)], 12, Paper, PostBlue);
            m.Box(0, .10f, .225f, .10f, .10f, .03f, Gold, .01f, closed: true);
            Eyeshade(m);
        }

        using (f.Back())
            LargeStamp(m);

        using (f.Upper())
            Gear.Sash(m, Paper, 1);

        using (f.Hands())
            StampCarbine(m);
    }

    /// <summary>A rubber stamp as long as the body is high, its knob above the shoulder.</summary>
    private static void LargeStamp(MeshBuilder m)
    {
        using MeshBuilder.Scope tilt = m.At(Size(.84f) * TurnZ(32) * Move(0, .01f, -.08f));
        // The tilt declared above lasts to the end of the method and carries the whole stamp. The
        // parts overlap a little along y: the block ends at -.20, the paper at -.11, the handle
        // starts at -.12, and the knob swallows its upper end at .22.
        m.Box(0, -.30f, 0, .40f, .10f, .17f, Gunmetal * 1.4f, 0, closed: true);
        m.Box(0, -.20f, 0, .36f, .09f, .15f, Paper, 0);
        m.Rod(V(0, -.12f, 0), V(0, .22f, 0), .085f, Copper, 7, .05f, 0);
        m.Ball(V(0, .29f, 0), .105f, Copper * 1.1f, 7, 5);
    }

    /// <summary>An accountant's green-blue visor.</summary>
    private static void Eyeshade(MeshBuilder m)
    {
        using (m.Glowing(.5f))
        {
            // Three cross-sections from the forehead outwards, .33, .37 and .22 wide. Each lists
            // its corners in the same order, lower left, upper left, upper right, lower right. A
            // section in another order would twist the surface.
            m.Loft(
                [
                    [V(-.165f, .095f, .09f), V(-.165f, .11f, .09f), V(.165f, .11f, .09f), V(.165f, .095f, .09f)],
                    [V(-.185f, .096f, .19f), V(-.185f, .111f, .19f), V(.185f, .111f, .19f), V(.185f, .096f, .19f)],
                    [V(-.11f, .098f, .26f), V(-.11f, .11f, .26f), V(.11f, .11f, .26f), V(.11f, .098f, .26f)],
                ],
                Ice * .75f);
        }
    }

    /// <summary>
    /// Used by Clerk and Temp, so a change here shows on both. It expects the scope of the hands,
    /// with the barrel along z.
    /// </summary>
    private static void StampCarbine(MeshBuilder m)
    {
        // Below detail 1 the whole weapon is replaced, not simplified. HandStamp sets the same
        // locator, (0, .01, .53), so attacks start from the same point with either form.
        if (m.Detail < 1)
        {
            HandStamp(m);
            return;
        }

        m.Box(0, -.04f, .05f, .056f, .09f, .36f, Gunmetal, .012f, Gunmetal * 1.5f, closed: true);
        m.Box(0, -.13f, -.03f, .05f, .12f, .06f, DarkCrimson * 1.4f, .01f);
        m.Pane(.031f, -.01f, .08f, .008f, .03f, .20f, Ice, .8f);
        m.Rod(V(0, .01f, .2f), V(0, .01f, .36f), .026f, Gunmetal * 1.5f, 8);

        // the stamp: turned wooden neck, plate, red rubber
        m.Rod(V(0, .01f, .33f), V(0, .01f, .44f), .05f, Copper * .9f, 8, .03f);
        // Moves the origin onto the barrel's axis. Boxes grow upwards from their y, so -.095 with
        // a height of .19 centres the plate on the barrel, as -.09 with .18 does the rubber.
        using (m.At(0, .01f, .455f))
        {
            m.Box(0, -.095f, 0, .20f, .19f, .035f, Copper, .012f, closed: true);
            m.Box(0, -.09f, .04f, .19f, .18f, .05f, s_Rubber, 0, closed: true);
        }

        // The rubber ends at z .455 + .04 + .025 = .52, which puts the muzzle just in front of it.
        // Move it along if the stamp gets longer.
        m.Locator(Bones.MUZZLE, V(0, .01f, .53f));
    }

    /// <summary>
    /// The carbine as battles show it: all handle, with a knob behind the hands and a thick block, since from above a thin plate would be no more
    /// than a tile beside the hand.
    /// </summary>
    private static void HandStamp(MeshBuilder m)
    {
        Vector3 wood = Hex(0xC98A4A);
        m.Ball(V(0, .01f, -.16f), .085f, wood * 1.1f, 7, 5);
        m.Rod(V(0, .01f, -.12f), V(0, .01f, .26f), .045f, wood, 7, .05f, 0);
        m.Rod(V(0, .01f, .24f), V(0, .01f, .37f), .05f, wood * 1.1f, 7, .10f, 0);
        // Block and rubber together reach from z .365 to .50, so they are .135 deep against about
        // .08 for the plates of the detailed carbine. The handle ends at .37, inside the block.
        m.Box(0, -.08f, .41f, .25f, .18f, .09f, Paper, 0, closed: true);
        m.Box(0, -.07f, .475f, .22f, .16f, .05f, s_Rubber, 0, closed: true);
        m.Locator(Bones.MUZZLE, V(0, .01f, .53f));
    }

    /// <summary>A case that folds out into a shield; the guarantee is sprayed on.</summary>
    public static void Warrantor(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Umber,
            Coat = Paper,
            Trousers = Paper * .86f,
            Boots = Gunmetal,
            Gloves = Ice * .65f,
            Suit = true,
            Tie = Ice * .7f,
            RightHand = V(-.29f, .42f, .20f),
            LeftHand = V(.24f, .46f, .24f),
            Build = new Build(1.22f, -.06f, Shoulders: 1.1f, Head: .96f),
            Looks = new Looks
            {
                Nose = V(1.25f, .9f, .9f), Chin = V(1.12f, 1.06f), Mouth = 1.15f, Grins = true,
                Brows = V(1, 1.1f),
            },
        }.Body().Face(5, .6f, Ink);
        using (f.Head())
        {
            f.Hair(Ink * 1.4f, .8f);
            f.Cap(Gold, Gunmetal * 1.3f);
            HealersPlus(m);
            f.Glasses(Gunmetal, Ice);
        }

        using (f.InLeft(yaw: 16))
        {
            // three leaves with hinges, the rosette of the guarantee in the middle
            foreach (int leaf in (ReadOnlySpan<int>)[-1, 0, 1])
            {
                // Bends the shield backwards at the top and bottom. The leaves lie at y -.232, 0
                // and .232 and turn by 16, 0 and -16 degrees; the outer two sit .033 further back,
                // so that their inner edges meet the middle leaf.
                using (m.At(TurnX(leaf * -16) * Move(0, leaf * .232f, .085f - MathF.Abs(leaf) * .033f)))
                {
                    m.Box(0, -.115f, 0, .42f, .23f, .04f, Gold * .9f, .015f, closed: true);
                    m.Box(0, -.085f, .022f, .34f, .17f, .012f, leaf == 0 ? Paper : Bone, 0);
                    // Only the upper leaf gets the carrying handle, whose ends start at .10, below
                    // the leaf's edge at .115.
                    if (leaf > 0)
                        m.Pipe(.017f, Gunmetal * 1.5f, V(-.075f, .10f, 0), V(-.06f, .165f, 0), V(.06f, .165f, 0), V(.075f, .10f, 0));
                }
            }

            // The hinge rods run along the seams at y .117 on either side of the middle leaf, and
            // cover the small gaps left by the bend.
            foreach (int side in BothSides)
                m.Rod(V(-.15f, side * .117f, .085f), V(.15f, side * .117f, .085f), .026f, Gunmetal * 1.5f, 6);

            using (m.At(TurnX(90) * Move(0, 0, .11f)))
            {
                m.Prism(m.Polygon(10, .085f), 0, .025f, .01f, Gold);
                m.Prism(m.Polygon(10, .05f), .02f, .04f, .005f, Crimson);
            }
        }

        using (f.Back())
        {
            foreach (int side in BothSides)
            {
                m.Drum(side * .11f, -.22f, -.11f, .105f, .40f, Paper * .9f, 9, .035f, Paper, closed: true);
                // The coloured band has a radius of .113 around a bottle of .105. With equal radii
                // the two surfaces would coincide and flicker.
                m.Drum(side * .11f, -.10f, -.11f, .113f, .14f, Ice * .7f, 9, 0);
                m.Drum(side * .11f, .18f, -.11f, .035f, .05f, Gunmetal * 1.6f, 6, .01f);
            }
        }

        using (f.InRight())
            Sprayer(m, Ice, .9f);
    }

    /// <summary>On the front of the cap.</summary>
    private static void HealersPlus(MeshBuilder m)
    {
        using MeshBuilder.Scope place = m.At(TurnX(-42) * Move(0, .205f, .135f)), essential = m.Essential();
        // Both bars share their middle at y .019: the first spans 0 to .038 and the second -.038
        // to .077. As .115 is about three times .038, all four arms are square.
        m.Box(0, 0, 0, .115f, .038f, .022f, Paper, 0);
        m.Box(0, -.038f, 0, .038f, .115f, .022f, Paper, 0);
    }

    private static void Sprayer(MeshBuilder m, Vector3 fluid, float glow)
    {
        m.Rod(V(0, .03f, -.08f), V(0, .03f, .20f), .045f, LightSlate, 8);
        using (m.Glowing(glow))
        {
            // The fluid is a slightly wider sleeve, .050 around a barrel of .045, and therefore
            // shows on the outside. Colour and glow come from the caller.
            m.Rod(V(0, .03f, .0f), V(0, .03f, .10f), .050f, fluid, 8);
            m.Ball(V(0, .03f, .285f), .030f, fluid, 6, 4);
        }

        m.Rod(V(0, .03f, .18f), V(0, .03f, .28f), .045f, Bone, 8, .018f);
        m.Locator(Bones.MUZZLE, V(0, .03f, .31f));
    }

    /// <summary>A pear-shaped tank of sealing wax and a glowing nozzle.</summary>
    public static void Sealer(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Pale,
            Coat = SealPlum,
            Trousers = SealPlum * .7f,
            Boots = Gunmetal,
            Gloves = Pale,
            Suit = true,
            Girth = 1.15f,
            TwoHanded = true,
            Build = new Build(1.38f, 0, Shoulders: .84f, Head: 1.03f, Stoop: 2),
            Looks = new Looks { Head = V(1.05f, .97f, 1), Nose = V(1.35f, 1.25f, 1.35f), Brows = V(1.2f, 2), Ears = 1.35f, HasMoustache = true },
        }.Body().Face(-10, -.2f, Grey);
        using (f.Head())
        {
            f.Hair(Grey, .75f);
            f.Cap(SealPlum, Gunmetal * 1.3f);
            Candle(m);
            f.Glasses(Gunmetal, Wax);
            f.Moustache(Grey, .9f);
        }

        using (f.Back())
        {
            using (m.At(TurnX(-6) * Move(0, -.24f, -.17f)))
            {
                m.Lathe([(.12f, 0), (.205f, .05f), (.225f, .15f), (.19f, .28f), (.115f, .40f), (.085f, .50f), (.05f, .56f), (0, .57f)], 12,
                    Copper * .7f, Copper * .9f, Copper, Copper, Copper, Gunmetal * 1.7f, LightSlate);
                // The glowing ring starts and ends at radius .20, inside the tank's wall, and
                // bulges to .243. Its open edges are thus buried. The metal ring below continues
                // from its upper edge at (.20, .19).
                using (m.Glowing(.62f))
                    m.Lathe([(.20f, .085f), (.243f, .09f), (.243f, .185f), (.20f, .19f)], 12, Wax);

                m.Lathe([(.20f, .19f), (.238f, .195f), (.226f, .235f), (.19f, .24f)], 12, Gunmetal * 1.6f);
            }
        }

        using (f.Upper())
            WaxApron(m, f.Girth);

        // Drawn outside the scopes of back and hands because the hose joins the two, so its points
        // are in the figure's own coordinates. RightHand is not set above but read back from the
        // figure, which lets the end follow the hand.
        f.Hose(.024f, Gunmetal * 1.6f, V(-.12f, .40f, -.24f), V(-.31f, .40f, -.05f), f.RightHand + V(0, .02f, 0));

        using (f.Hands())
        {
            m.Rod(V(0, 0, -.08f), V(0, 0, .30f), .036f, Gunmetal * 1.6f, 8);
            m.Rod(V(0, 0, .28f), V(0, 0, .42f), .035f, Gold, 10, .085f);
            using (m.Glowing(.95f))
            {
                // The large drop fills the flared nozzle, whose mouth is at z .42. It reaches
                // .493, which is where the locator below puts the start of the attack.
                m.Ball(V(0, 0, .425f), .068f, Wax, 9, 5);
                m.Ball(V(0, -.075f, .43f), .022f, Wax, 6, 4);
            }

            m.Locator(Bones.MUZZLE, V(0, 0, .49f));
        }
    }

    /// <summary>It catches the drops.</summary>
    private static void WaxApron(MeshBuilder m, float girth)
    {
        using MeshBuilder.Scope size = m.At(Matrix4x4.CreateScale(girth, 1, girth)), essential = m.Essential();
        // Four rows from the hem to the chest, each .04 deep. The scope widens them by the
        // wearer's girth in x and z but not in height: at 1.15 the hem's half width grows from
        // .155 to .178, while the upper edge stays at .70.
        m.Loft([Row(.23f, .155f, .180f), Row(.40f, .148f, .168f), Row(.62f, .135f, .195f), Row(.70f, .115f, .178f)], Cream);

        static Vector3[] Row(float y, float half, float front) =>
            [V(-half, y, front - .04f), V(-half, y, front), V(half, y, front), V(half, y, front - .04f)];
    }

    /// <summary>It burns on top of the head, to melt the wax by. From afar it is a hat as wide as the head.</summary>
    private static void Candle(MeshBuilder m)
    {
        // Portraits would have to show the face smaller for a tall one.
        Matrix4x4 size = m.Detail < 1 ? Matrix4x4.CreateScale(1.05f, .8f, 1.05f) : Matrix4x4.CreateScale(.85f, .5f, .85f);
        using MeshBuilder.Scope place = m.At(size * Move(0, .205f, -.02f)), essential = m.Essential(), paint = m.Livery(0);
        // The scale comes before the move, so the foot of the candle stays at .205 on the head at
        // either size. Only the height above it changes: the flame ends .352 higher at scale .8
        // and .22 higher at .5.
        m.Drum(0, 0, 0, .13f, .035f, Gunmetal * 1.6f, 9, 0, closed: true);
        using (m.Glowing(m.Detail < 1 ? .5f : 0))
            m.Lathe([(.118f, .03f), (.105f, .10f), (.105f, .22f), (0, .215f)], 8, Cream * .9f, Cream, Wax);
        using (m.Glowing(.75f))
            m.Lathe([(0, .21f), (.055f, .28f), (.04f, .34f), (0, .44f)], 6, Wax, Warm, Warm);
    }

    /// <summary>Two blades as long as the legs.</summary>
    public static void LetterOpener(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Brown,
            Coat = SlipPink,
            Trousers = SlipPink * .84f,
            Boots = Gunmetal,
            Gloves = Paper,
            Suit = true,
            Girth = .86f,
            Tall = .14f,
            Tie = Ink,
            RightHand = V(-.33f, .60f, .18f),
            LeftHand = V(.28f, .50f, .26f),
            Build = new Build(.78f, .08f, Head: .98f, Stoop: -5),
            Looks = new Looks
            {
                Head = V(.94f, 1.03f, .98f), Eyes = V(1.2f, .8f), HasLashes = true, Lids = .4f, Brows = V(1.15f, .7f),
                Nose = V(.7f, 1, 1), Chin = V(.62f, 1.02f), Mouth = .8f,
            },
        }.Body().Face(-14, .5f, Ink, .8f);
        using (f.Head())
        {
            f.Hair(Ink * 1.5f, 1.02f);
            // A ponytail that tapers backwards and down from the hair. It is drawn in the head's
            // scope and so turns with the face.
            m.Horn(V(0, .10f, -.15f), V(.09f, .06f), V(0, -.02f, -.34f), V(.02f, .02f), Ink * 1.5f);
        }

        using (f.Hat(Fabric.Paint))
        using (m.At(0, f.IsForBattle ? 0 : .03f, 0))
            PaperHat(m);

        using (f.Back())
            Envelope(m);

        // The blades are held at different angles, 6 and 6 here but 16 and -22 on the left, so the
        // two are no mirror image of each other.
        using (f.InRight(6, 0, 6, isThin: true))
            PaperBlade(m);

        using (f.InLeft(16, 0, -22, isThin: true))
            PaperBlade(m);

        // PaperBlade sets no locator, so the figure itself has to supply the point where the blow
        // lands.
        f.StrikePoint();
    }

    /// <summary>Folded from a pink sheet, like a boat: a short ridge above a turned-up brim, whose tips rise over the ears.</summary>
    private static void PaperHat(MeshBuilder m)
    {
        using MeshBuilder.Scope essential = m.Essential();
        // The brim runs from the head out to the turned-up edge and back inwards. The crown starts
        // .005 below the end of the brim, which leaves no gap, and closes to a ridge that is only
        // .012 deep.
        m.Loft([Ring(.195f, .185f, .075f, 0), Ring(.325f, .205f, .16f, .09f), Ring(.20f, .165f, .145f, .03f)], White);
        m.Loft([Ring(.20f, .165f, .14f, .03f), Ring(.085f, .012f, .325f, 0)], SlipPink);

        // Eight points in steps of 45 degrees. The absolute cosine lifts the sides but not the
        // front or the back: with y .16 and rise .09 the points at the ears are at .25 and the one
        // at the forehead stays at .16.
        static Vector3[] Ring(float wide, float deep, float y, float rise) =>
            [.. Enumerable.Range(0, 8).Select(i => V(Cos(i * 45) * wide, y + MathF.Abs(Cos(i * 45)) * rise, Sin(i * 45) * deep))];
    }

    /// <summary>As wide as the shoulders, sealed with wax.</summary>
    private static void Envelope(MeshBuilder m)
    {
        using MeshBuilder.Scope tilt = m.At(TurnX(12) * TurnZ(-9) * Move(0, -.24f, -.07f));
        m.Box(0, 0, 0, .42f, .28f, .07f, Paper * .84f, 0);
        m.Box(0, .08f, -.035f, .13f, .12f, .03f, Crimson * 1.2f, 0);
    }

    private static void PaperBlade(MeshBuilder m)
    {
        // The grip is centred on the origin, where the hand's scope puts the palm, and the blade
        // extends along y from there.
        m.Rod(V(0, -.07f, 0), V(0, .07f, 0), .026f, DarkCrimson * 1.4f, 7);
        m.Box(0, .065f, 0, .13f, .03f, .045f, Gold, .008f, closed: true);

        // From afar, little is left of a slender one between its outlines.
        (float foot, float tip) = m.Detail < 1 ? (.105f, .012f) : (.075f, .006f);
        // Only the widths depend on the detail. The thickness from .020 to .004 and the length up
        // to y .72 are fixed, so the reach looks the same from near and far.
        using (m.Essential())
            m.Horn(V(0, .09f, 0), V(foot, .020f), V(.012f, .72f, 0), V(tip, .004f), White, Ice * .9f + V(.1f, .05f, .05f));
    }

    /// <summary>A stapler with a wide jaw and a belt-fed box.</summary>
    public static void Stapler(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Pale,
            Coat = BottleGreen,
            Trousers = BottleGreen * .7f,
            Boots = Gunmetal,
            Gloves = Pale,
            Suit = true,
            Girth = 1.34f,
            TwoHanded = true,
            RightHand = V(-.25f, .50f, .06f),
            LeftHand = V(-.07f, .52f, .33f),
            Build = new Build(1.42f, .05f, Shoulders: 1.28f, Head: .96f, Stoop: 12),
            Looks = new Looks
            {
                Head = V(1.07f, .97f, 1), Eyes = V(.75f, .75f), Gap = .9f, Brows = V(1.35f, 1.8f), Nose = V(1.5f, 1, 1),
                Ears = 1.2f, Chin = V(1.28f, 1.12f), Mouth = 1.2f,
            },
        }.Body().Face(-14, -.6f, Ginger, .8f);
        using (f.Head())
        {
            f.Hair(Ginger * .9f, .86f);
            StapleCrest(m, f.IsForBattle);
        }

        using (f.Back())
        using (m.At(TurnZ(90) * Move(0, -.02f, f.IsForBattle ? -.11f : -.16f)))
        {
            // a coil of staples between two plates, which are smaller in battles: large ones would look like a chair behind him
            float plate = f.IsForBattle ? .165f : .215f;
            // The core takes its radius from the plates, about .115 in battles and .15 otherwise,
            // so that they always stand out beyond it.
            m.Drum(0, -.17f, 0, plate * .7f, .34f, Gold, 10, 0);
            // A drum grows upwards from its y, so subtracting .025, half its thickness, centres
            // each plate on .19. Its inner face at .165 lies inside the core, which ends at .17.
            foreach (int side in BothSides)
                m.Drum(0, side * .19f - .025f, 0, plate, .05f, Ledger * 1.15f, 10, .012f, closed: true);
        }

        using (f.Upper())
        {
            m.Box(.31f, .28f, -.03f, .15f, .24f, .22f, Ledger * 1.15f, .03f, closed: true);
            int staples = f.IsForBattle ? 4 : 6;
            for (int i = 0; i < staples; i++)
            {
                // Runs from 0 to 1 over the belt. The float in the divisor matters: whole numbers
                // would give 0 for all but the last staple. At least two staples are needed, since
                // one would divide zero by zero.
                float t = i / (staples - 1f);
                // The belt runs from the box to the weapon and sags by a half sine. With four
                // staples the heights are .47, .375, .375 and .47.
                m.Box(float.Lerp(.30f, .05f, t), .47f - .11f * Sin(t * 180), float.Lerp(.10f, .34f, t), .05f, .035f, .045f,
                    i % 2 == 0 ? Bone : LightSlate, 0, closed: true);
            }
        }

        using (f.Hands())
        {
            // two jaws, hinged at the back
            m.Box(0, -.12f, .17f, .13f, .05f, .66f, Bone, .012f, closed: true);
            // The turn comes before the move, so the upper jaw opens about the hinge at z -.14.
            // Its front end, .66 away, rises by about .126.
            using (m.At(TurnX(-11) * Move(0, .0f, -.14f)))
            {
                // Shifting the outline by .33, half its length, makes the jaw start at the hinge.
                // Centred on it, the rear half would swing down through the lower jaw.
                m.Prism(Outline.Rectangle(.15f, .66f, .03f).Select(p => p + V(0, .33f)).ToArray(), 0, .13f, .03f, Gold,
                    Gold * 1.15f, .012f, closed: true);
                m.Box(0, -.03f, .62f, .12f, .05f, .045f, Bone, 0, closed: true);
                m.Pane(0, .125f, .30f, .03f, .012f, .34f, Ice, .8f);
            }

            m.Drum(0, -.09f, -.13f, .05f, .13f, Bone, 8, .01f);
            // The muzzle lies in the open mouth, above the lower jaw's top at -.07 and just past
            // its front end at .50.
            m.Locator(Bones.MUZZLE, V(0, -.02f, .52f));
        }
    }

    /// <summary>A strip of staples stuck into the hair from the forehead to the neck, like a crest.</summary>
    /// <param name="isForBattle">Fewer and thicker ones, which are seen from afar.</param>
    private static void StapleCrest(MeshBuilder m, bool isForBattle)
    {
        using MeshBuilder.Scope paint = m.Livery(0), essential = m.Essential();
        int count = isForBattle ? 5 : 9;
        // Divides a fixed total among the staples: .072 each for five, .04 for nine. The crest
        // thus keeps its weight when the count changes.
        float thickness = .36f / count;
        // Here the lift comes before the turn, so the staples lie on an arc of radius .16 about
        // the head's origin. Five of them stand at 38, 15.5, -7, -29.5 and -52 degrees. Both
        // scopes close after each pass, so the turns do not add up.
        for (int i = 0; i < count; i++)
        {
            using MeshBuilder.Scope place = m.At(Move(0, .16f, 0) * TurnX(float.Lerp(38, -52, i / (count - 1f))));
            using MeshBuilder.Scope side = m.Livery(isForBattle && i % 2 > 0 ? Figure.SIDE_LIVERY : 0);
            m.Box(0, 0, 0, isForBattle ? .15f : .13f, .12f, thickness, i % 2 == 0 ? White : LightSlate, 0);
        }
    }

    /// <summary>The borrowed costume of a Deckhand. The price tag is still on.</summary>
    public static void Temp(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Tan,
            Coat = Oilskin * .95f,
            Trousers = Oilskin * .8f,
            Boots = Gunmetal,
            Gloves = Tan,
            TwoHanded = true,
            Build = new Build(.84f, -.05f, Head: 1.1f),
            Looks = new Looks
            {
                Head = V(.96f, 1.03f, .98f), Eyes = V(1.1f, 1.1f), Stares = true, Brows = V(.75f, .8f),
                Nose = V(.8f, .8f, 1), Ears = 1.5f, HasFreckles = true, Grins = true, Mouth = .95f,
            },
        }.Body()
            .Face(12, .9f, Ink);
        using (f.Head())
        {
            f.Hair(Ink * 1.4f, .8f);
            using (f.HatPaint())
            using (m.At(TurnZ(-10) * Move(.01f, .03f, 0)))
                Gear.OilskinHat(m, Oilskin * .95f);

            // the tag hangs from the brim
            using MeshBuilder.Scope brim = m.At(f.IsForBattle ? -.07f : 0, 0, 0);
            // The brim's scope lasts to the end of the block and moves string and tag together by
            // -.07 in battles. Shifting only one of them would tear the tag off.
            m.Rod(V(.26f, .06f, .02f), V(.33f, -.06f, .04f), .007f, Crimson, 4);
            using (m.At(TurnZ(12) * TurnY(24) * Move(.345f, -.22f, .05f)))
            {
                m.Box(0, 0, 0, .13f, .18f, .016f, Paper, 0, closed: true);
                m.Box(0, .035f, .010f, .09f, .022f, .006f, Crimson, 0);
                m.Box(0, .075f, .010f, .09f, .022f, .006f, Crimson, 0);
                m.Box(0, .13f, .010f, .03f, .025f, .006f, Gunmetal, 0);
            }
        }

        using (f.Back())
            PriceTag(m);

        using (f.Upper())
        {
            // tie and shirt show under the coat
            m.Box(0, .58f, .155f, .10f, .11f, .02f, Paper, 0);
            // The tie's front at z .18 lies before the shirt's at .165, so it stays visible.
            m.Box(0, .50f, .170f, .036f, .17f, .02f, Crimson, 0);
        }

        using (f.Hands())
            StampCarbine(m);
    }

    /// <summary>The rental company's label, which tells the costume from the real coat.</summary>
    private static void PriceTag(MeshBuilder m)
    {
        using MeshBuilder.Scope tilt = m.At(TurnZ(9) * TurnX(14) * Move(0, -.26f, -.06f));
        m.Box(0, 0, 0, .32f, .36f, .03f, Paper, 0);
        // The two rows are centred at .11 and .23. Their z of -.018 is just behind the label's
        // back face at -.015, where Print has to draw to be seen.
        foreach (int row in (ReadOnlySpan<int>)[0, 1])
            Print(m, 0, .11f + row * .12f, -.018f, .22f, .06f, Crimson);
    }

    /// <summary>A core drill for a nose and plates on the knees.</summary>
    public static void FoundationCrew(MeshBuilder m)
    {
        // The detail changes which half is brighter: close up the coat is at full strength and the
        // trousers at .78, while below detail 1 the trousers at .9 outshine the coat at .8.
        Figure f = new Figure(m)
        {
            Skin = Tan,
            Coat = m.Detail < 1 ? SafetyYellow * .8f : SafetyYellow,
            Trousers = SafetyYellow * (m.Detail < 1 ? .9f : .78f),
            Boots = Gunmetal,
            Gloves = Gold,
            Suit = true,
            Girth = 1.26f,
            TwoHanded = true,
            Tie = Gold,
            RightHand = V(-.28f, .42f, .16f),
            LeftHand = V(.04f, .44f, .28f),
            Build = new Build(1.12f, -.08f, Shoulders: 1.3f),
            Looks = new Looks
            {
                Head = V(1.04f, .97f, 1), Eyes = V(.9f, .8f), Lids = .5f, Brows = V(1.2f, 1.7f),
                Nose = V(1.5f, 1.1f, 1.1f), Chin = V(1.22f, 1.1f), Beard = Tan * .62f,
            },
        }.Body().Face(-8, -.2f, Chestnut);
        using (f.Hat(Fabric.Paint))
        {
            m.Lathe([(.20f, .06f), (.25f, .055f), (.25f, .075f), (.205f, .10f), (.19f, .18f), (.11f, .25f), (0, .262f)], 8, SafetyYellow * .7f,
                SafetyYellow, SafetyYellow * .85f, SafetyYellow);
            m.Box(0, .13f, -.01f, .13f, .15f, .37f, Gunmetal * 1.4f, .015f);
            // Both branches must yield a scope, so the identity transform serves as one that
            // changes nothing. Only battles put the stripe into the trim livery.
            using (f.IsForBattle ? m.Livery(Figure.TRIM_LIVERY) : m.At(Matrix4x4.Identity))
                m.Box(0, .14f, -.01f, .055f, .155f, .38f, Paper, .01f);
            m.Box(0, .10f, .19f, .15f, .12f, .07f, Gunmetal, .01f);
            m.Pane(0, .115f, .215f, .11f, .08f, .04f, Ice, .95f);
        }

        using (f.Back())
        {
            // two core samples in a yellow sling
            foreach (int side in BothSides)
            {
                // Each sample turns about a point near its middle, as it runs from -.30 to .32, so
                // the pair crosses in an X. The term with side sets one at depth -.125 and the
                // other at -.055.
                using (m.At(TurnZ(side * 34) * Move(0, -.03f, -.09f - side * .035f)))
                    m.Drum(0, -.30f, 0, m.Detail < 1 ? .085f : .065f, .62f, Hex(0x8FB04A), 7, .01f, Bone, closed: true);
            }

            m.Box(0, -.10f, -.09f, .30f, .09f, .19f, Gold, .01f);
        }

        // The wearer's girth is passed on to fit the sash to a body wider than the Clerk's, who
        // passes 1.
        using (f.Upper())
            Gear.Sash(m, Gunmetal * 1.5f, f.Girth);

        foreach (int side in BothSides)
        {
            using (f.Foot(side))
            using (m.At(TurnX(-10) * Move(0, .15f, .10f)))
                m.Box(0, 0, 0, .155f, .17f, .05f, Gold, .02f, closed: true);
        }

        using (f.Hands())
        {
            m.Box(0, -.08f, .0f, .17f, .18f, .24f, Gold, .03f, closed: true);
            m.Rod(V(0, 0, .10f), V(0, 0, .20f), .10f, Gunmetal * 1.7f, 10);
            // Each ring narrows by .03 along its length, and the next starts .028 thinner than the
            // one before. The fifth tapers from .043 to .013; a sixth would end at a negative
            // radius, so more rings need smaller steps.
            for (int i = 0; i < 5; i++)
            {
                // rings that get smaller: the thread of the drill
                m.Rod(V(0, 0, .19f + i * .085f), V(0, 0, .27f + i * .085f), .155f - i * .028f, i % 2 == 0 ? Gunmetal * 1.6f : Bone, 9, .125f - i * .028f);
            }
        }

        f.StrikePoint();
    }

    /// <summary>A collar up to the ears and a lens on a folding arm.</summary>
    public static void Auditor(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Pale,
            Coat = Chocolate,
            Trousers = Chocolate * .72f,
            Boots = Gunmetal,
            Gloves = Gunmetal * 1.4f,
            Suit = true,
            Girth = .90f,
            Tall = .15f,
            RightHand = V(-.28f, .58f, .24f),
            LeftHand = V(.18f, .42f, .22f),
            Build = new Build(.80f, .13f, Stoop: 14),
            Looks = new Looks
            {
                Head = V(.92f, 1.07f, .98f), Eyes = V(.9f, .9f), Lids = 1, Brows = V(1.05f, .8f),
                Nose = V(.8f, 1.7f, 1.8f), Chin = V(.7f, 1.1f), Mouth = .7f,
            },
        }.Body().Face(-6, -.8f, Grey, .75f);
        using (f.Head())
        {
            f.Hair(Grey * .85f, .84f);

            // shoulder, elbow, lens
            m.Rod(V(.20f, -.16f, -.06f), V(.36f, .14f, -.02f), .020f, Gunmetal * 1.7f, 6);
            // Sits on the point that both rods share and hides their joint. Moving the elbow means
            // changing all three.
            m.Ball(V(.36f, .14f, -.02f), .034f, Crimson, 7, 4);
            m.Rod(V(.36f, .14f, -.02f), V(.15f, .09f, .30f), .017f, Gunmetal * 1.7f, 6);
            using (m.At(TurnX(90) * Move(.075f, .035f, .29f)))
            {
                // Frame, glass and pupil are stacked along the turned axis. They end at .035, .042
                // and .046, and each starts inside the one before, so none is hidden and no gap
                // shows.
                m.Drum(0, 0, 0, .125f, .035f, Gold, 14, .01f, closed: true);
                using (m.Glowing(.44f))
                    m.Drum(0, .028f, 0, .098f, .014f, Mix(White, Ice, .4f), 14, 0);
                using (m.Glowing(.1f))
                    m.Drum(-.01f, .040f, -.01f, .044f, .006f, Ink, 8, 0);
            }
        }

        using (f.Hat())
            TopHat(m);

        using (f.Upper())
            Gear.Collar(m, Chocolate * .8f, Crimson, .26f, .23f);

        using (f.Back())
            Abacus(m);

        using (f.InRight(50, isThin: true))
        {
            m.Rod(V(0, -.12f, 0), V(0, .20f, 0), .028f, Gunmetal * 1.5f, 7);
            m.Rod(V(0, .19f, 0), V(0, .30f, 0), .026f, Gold, 7, .004f);
            using (m.Glowing())
                m.Ball(V(0, .31f, 0), .020f, Ice, 6, 4);
            // The pen's long axis is y, unlike the carbines with their barrels along z, so the
            // muzzle is set beyond the tip in y.
            m.Locator(Bones.MUZZLE, V(0, .33f, 0));
        }

        using (f.InLeft(-25, -10))
        {
            m.Box(0, -.02f, .04f, .20f, .025f, .26f, Gunmetal * 1.5f, 0, closed: true);
            m.Box(0, .004f, .04f, .17f, .010f, .22f, Paper, 0);
        }
    }

    private static void TopHat(MeshBuilder m)
    {
        Vector3 silk = Chocolate * .92f;
        m.Lathe([(.16f, .09f), (.255f, .085f), (.26f, .105f), (.172f, .12f)], 10, silk * .7f, silk, silk);
        // Crown, band and brim meet at radius .172, at heights .17 and .12. Keep these rings equal
        // in all three lathes, or the hat will show a slit.
        m.Lathe([(.172f, .17f), (.185f, .30f), (0, .305f)], 10, silk, silk * 1.15f);
        using (m.Essential())
            m.Lathe([(.172f, .12f), (.172f, .17f)], 10, Gold);
    }

    /// <summary>Carried on the back: three rows of beads in a golden frame.</summary>
    private static void Abacus(MeshBuilder m)
    {
        using MeshBuilder.Scope tilt = m.At(TurnX(8) * Move(0, -.25f, -.04f));
        m.Box(0, 0, 0, .40f, .36f, .05f, Gold, 0);
        // Frame, panel and beads are layered backwards: the frame's back is at -.025, the panel at
        // -.03 and the beads at -.035. Equal depths would make the flat marks flicker.
        Print(m, 0, .18f, -.03f, .32f, .28f, Gunmetal);
        // The rows are centred at .095, .18 and .265, around the middle of the panel. The middle
        // row is shifted the other way and has its own colour, so the beads look as if they had
        // been pushed.
        for (int row = 0; row < 3; row++)
            Print(m, row == 1 ? -.06f : .06f, .095f + row * .085f, -.035f, .18f, .06f, row == 1 ? Ice * .7f : Crimson * 1.2f);
    }

    /// <summary>A flat mark on the back of something, given by its middle.</summary>
    private static void Print(MeshBuilder m, float x, float y, float z, float width, float height, Vector3 colour)
    {
        // Converts middle and size into edges: y .11 with height .06 gives .08 to .14. The mark
        // has no thickness, so the caller must choose a z slightly behind the surface it lies on.
        float left = x - width / 2, right = x + width / 2, low = y - height / 2, high = y + height / 2;
        // The order of the corners, up on the left and down on the right, decides which side the
        // quad faces. Reversing it would turn the mark towards the front, into the object.
        m.Quad(V(left, low, z), V(left, high, z), V(right, high, z), V(right, low, z), colour);
    }
}
