/*
 * Builds the foot soldiers of Ironvale as meshes, one figure for each public method, straight into
 * the MeshBuilder it is given. A method fills in a Figure, lets Body lay down the person, then
 * adds hats, packs and weapons. What a shape belongs to depends on the using blocks around it:
 * scopes from f choose the part of the body, those from m change placing or finish until disposed.
 * Helpers such as RivetGun draw in the scope their caller has open. IsForBattle and Detail switch
 * sizes and shapes, and each figure but the Bosun sets a MUZZLE locator itself.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>The squads of Ironvale: second-hand gear, soft shapes and distinctive hats.</summary>
internal static class IronvaleSquads
{
    /// <summary>Wide oilskin hat, drum of rivets on the back.</summary>
    public static void Deckhand(MeshBuilder m)
    {
        // The initialiser runs before Body, so build, hands and colours are already set when the
        // body is made. Both Body and Face hand the figure back, which lets the chain end in f.
        Figure f = new Figure(m)
        {
            Skin = Umber,
            Coat = Oilskin,
            Trousers = DarkTeal,
            TwoHanded = true,
            Build = new Build(1.14f, -.03f),
            Looks = new Looks
            {
                Head = V(1.04f, .96f, 1), Eyes = V(1.1f, 1), Nose = V(1.25f, .95f, .9f), Ears = 1.25f, Mouth = 1.1f,
                Grins = true,
            },
        }.Body().Face(smile: .8f, hair: Ink);
        using (f.Hat(Fabric.Paint))
            Gear.OilskinHat(m, Oilskin, isSmall: f.IsForBattle);

        // The keg's scope is a using declaration: it lasts to the closing brace and ends before
        // the scope of the back does.
        using (f.Back())
        {
            // a keg of rivets across the shoulders
            using MeshBuilder.Scope keg = m.At(TurnZ(90) * Move(0, -.08f, -.13f));
            // Points are radius and height, and each colour fills the band between two neighbours:
            // eight points, seven bands, from Plank at one end to Plank at the other. A new point
            // needs a new colour.
            m.Lathe([(0, -.27f), (.115f, -.27f), (.145f, -.16f), (.155f, -.09f), (.155f, .09f), (.145f, .16f), (.115f, .27f), (0, .27f)], 10,
                Plank, Dark, Sailcloth, Teal, Sailcloth, Dark, Plank);
        }

        if (f.IsForBattle)
            Harness(m, f);

        using (f.Hands())
        {
            // Only the gun is scaled; the scope closes before the locator is set.
            using (m.At(Size(f.IsForBattle ? 1.15f : 1)))
                RivetGun(m);
            m.Locator(Bones.MUZZLE, V(0, .03f, .47f));
        }
    }

    /// <summary>The keg's straps over the shoulders. From behind, one sees little else of the coat.</summary>
    private static void Harness(MeshBuilder m, Figure f)
    {
        using MeshBuilder.Scope back = f.Upper(), essential = m.Essential();
        // The side multiplies x alone, so the two straps mirror each other and a changed height or
        // depth applies to both.
        foreach (int side in BothSides)
            m.Rod(V(side * .07f, .46f, -.25f), V(side * .15f, .70f, -.08f), .030f, Sailcloth, 5);
    }

    private static void RivetGun(MeshBuilder m)
    {
        m.Box(0, -.04f, .08f, .085f, .12f, .26f, Steel, .02f, closed: true);
        m.Rod(V(0, .03f, .2f), V(0, .03f, .42f), .038f, Dark, 8);
        m.Rod(V(0, .03f, .40f), V(0, .03f, .47f), .056f, Orange, 8);
        // A drum grows upwards from its y. Starting at -.04 with a height of .08 centres it on its
        // own origin, so TurnZ(90) lays it crosswise in place before Move carries it under the
        // gun.
        using (m.At(TurnZ(90) * Move(.02f, -.075f, .12f)))
            m.Drum(0, -.04f, 0, .085f, .08f, Teal, 10, .015f, closed: true);

        m.Box(0, -.13f, -.02f, .05f, .12f, .06f, Wood, .01f);
    }

    /// <summary>A copper kettle with a spout for a rucksack; soup comes out of the hose.</summary>
    public static void Patcher(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Brown,
            Coat = Cream,
            Trousers = Cream,
            Gloves = Brown,
            Girth = 1.2f,
            TwoHanded = true,
            Build = new Build(1.42f, -.06f, Shoulders: .84f),
            Looks = new Looks
            {
                Head = V(1.08f, .95f, 1.02f), Eyes = V(1, .9f), HasLashes = true, Brows = V(.85f, .75f),
                Nose = V(.95f, .85f, .8f), IsRosy = true, Gap = 1.08f,
            },
        }.Body()
            .Face(6, .9f);
        using (f.Head())
        {
            f.Hair(Ink * 1.4f, .8f);
            f.Cap(Cream, Orange);

            // the healers' plus, on the front where battles and cards show it
            using (m.At(TurnX(-42) * Move(0, .205f, .135f)))
            {
                // Box takes y as its foot, not its middle. This bar spans 0 to .032 and the
                // upright -.036 to .069, so both centre on about .016 and the plus stays even.
                // Change a height and its y must follow.
                m.Box(0, 0, 0, .105f, .032f, .022f, Teal, 0);
                m.Box(0, -.036f, 0, .032f, .105f, .022f, Teal, 0);
            }
        }

        // The second scope enlarges the whole kettle, spout and handle included, about the origin
        // of the back. The numbers inside hold for both sizes.
        using (f.Back())
        using (m.At(0, 0, 0, 0, f.IsForBattle ? 1.2f : 1))
        {
            m.Pebble(V(0, 0, -.17f), V(.215f, .20f, .19f), Copper * .85f, 2.3f, 12, 7, Copper * 1.15f);
            // The lid starts at .165, below the kettle's top at .20, and ends at .215; the knob
            // reaches down to .205. Each part is sunk into the one beneath, so no gap shows
            // between them.
            m.Drum(0, .165f, -.17f, .115f, .05f, f.IsForBattle ? Brass : Copper * 1.2f, 10, .02f);
            m.Ball(V(0, .24f, -.17f), .035f, Dark, 6, 4);
            m.Rod(V(-.15f, .04f, -.20f), V(-.36f, .26f, -.24f), .055f, Copper, 8, .032f);
            m.Pipe(.014f, Dark, V(-.14f, .16f, -.17f), V(-.10f, .31f, -.17f), V(.10f, .31f, -.17f), V(.14f, .16f, -.17f));
        }

        f.Apron(Orange);
        // Into the belt, as nothing leads it after a raised hand.
        f.Hose(.024f, DarkOlive, V(-.15f, .40f, -.24f), V(-.29f, .39f, -.09f), V(-.235f, .355f, .05f));

        using (f.Hands())
        {
            // beyond the larger fists of battles
            float mouth = f.IsForBattle ? .58f : .44f;
            // All lengths hang on mouth. At .44 the pipe ends at .34 and the bell runs from .32 to
            // .44, overlapping it by .02; at .58 they are .48 and .46 to .58.
            m.Rod(V(0, 0, -.06f), V(0, .01f, mouth - .10f), .03f, Copper, 8);
            m.Rod(V(0, .01f, mouth - .12f), V(0, .02f, mouth), .04f, Brass, 9, .075f);
            using (m.Glowing(.45f))
                m.Ball(V(0, .02f, mouth), .05f, Warm, 7, 4);
            // It lies .02 beyond the bell's rim and follows mouth: .46, or .60 in battles.
            m.Locator(Bones.MUZZLE, V(0, .02f, mouth + .02f));
        }
    }

    /// <summary>A round hatch cover and a long hook.</summary>
    public static void Bosun(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Pale,
            Coat = Teal,
            Stripes = Cream,
            Trousers = Dark * .8f,
            Gloves = Pale,
            Girth = 1.24f,
            RightHand = V(-.32f, .50f, .14f),
            LeftHand = V(.20f, .46f, .25f),
            Build = new Build(1.30f, .05f, Shoulders: 1.36f, Head: .95f),
            Looks = new Looks
            {
                Head = V(1.06f, 1, 1), Eyes = V(.85f, .8f), Gap = .94f, Brows = V(1.15f, 1.5f), LowBrows = .018f,
                Nose = V(1.5f, 1.25f, 1.3f), Lids = .5f, IsRosy = true, HasMoustache = true,
            },
        }.Body().Face(-14, -.3f, Auburn);
        // The knitted cap is built in the scope of the head, together with hair and moustache,
        // rather than in that of a hat.
        using (f.Head())
        {
            f.Hair(Auburn, .8f);
            m.Pebble(V(0, .125f, -.01f), V(.196f, .125f, .19f), Teal * .92f, 2.2f, 12, 6, Teal * 1.1f);
            m.Lathe([(.17f, .10f), (.207f, .105f), (.207f, .155f), (.17f, .16f)], 12, Cream);
            // The bobble more than doubles in battles, from .045 to .095, about the same centre.
            m.Ball(V(0, .255f, -.01f), f.IsForBattle ? .095f : .045f, Orange, 7, 4);
            f.Moustache(Auburn, 1.25f);
            using (f.HairPaint())
                m.Pebble(V(0, -.14f, .09f), V(.11f, .07f, .08f), Auburn * .9f, 2, 8, 4);
        }

        using (f.Back())
            Anchor(m);

        // Matrices apply from left to right: the cover shrinks first and then rises by a full .06.
        // Identity lets the other case share the same using statement.
        using (f.InLeft(yaw: 14))
        using (m.At(f.IsForBattle ? Size(.94f) * Move(0, .06f, 0) : Matrix4x4.Identity))
            HatchCover(m);

        using (f.InRight(f.IsForBattle ? Gear.AHEAD : 10, 0, f.IsForBattle ? Gear.ASIDE : -4, isThin: true))
        using (m.At(TurnY(f.IsForBattle ? -70 : 0)))
            Gear.BoatHook(m, f.IsForBattle ? .64f : .58f, .45f);

        f.StrikePoint();
    }

    /// <summary>As wide as the shoulders.</summary>
    private static void Anchor(MeshBuilder m)
    {
        using MeshBuilder.Scope tilt = m.At(TurnZ(14) * Move(0, 0, -.06f));
        // The shank's lower end, at y -.24, is also where both arms start, so the three have to
        // move together.
        m.Rod(V(0, -.24f, 0), V(0, .20f, 0), .055f, Dark, 5, bevel: 0);
        m.Box(0, .10f, 0, .27f, .08f, .08f, Brass, 0);
        foreach (int side in BothSides)
            m.Rod(V(0, -.24f, 0), V(side * .25f, -.08f, 0), .055f, Dark, 5, .085f, 0);
    }

    /// <summary>
    /// The cover is stacked upwards like a pile of plates, then TurnX(90) tips the pile so that its
    /// top faces forward, and Move holds it .07 before the hand.
    /// </summary>
    private static void HatchCover(MeshBuilder m)
    {
        using (m.At(TurnX(90) * Move(0, 0, .07f)))
        {
            m.Drum(0, 0, 0, .30f, .05f, Wood, 14, .02f, closed: true);
            // Every layer begins inside the wood or the disc below it: wood ends at .05 and white
            // starts at .04; white ends at .065, orange starts at .058 and the boss at .055.
            // Thinner layers would need lower starts above them.
            m.Drum(0, .04f, 0, .245f, .025f, White, 14, .01f);
            m.Box(0, .058f, 0, .47f, .018f, .15f, Orange, .005f);
            m.Drum(0, .055f, 0, .085f, .05f, Dark, 8, .015f);
        }
    }

    /// <summary>A basket of pickle jars, one arm drawn far back.</summary>
    public static void Lobber(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Tan,
            Coat = Hex(0x4C8A34),
            Stripes = Mix(Cream, Pickle, .45f),
            Trousers = Hex(0x4C8A34) * .62f,
            Gloves = Tan,
            Girth = .88f,
            RightHand = V(-.36f, .92f, -.14f),
            LeftHand = V(.26f, .62f, .26f),
            Build = new Build(.90f, -.03f, Head: 1.04f),
            Looks = new Looks
            {
                Head = V(.95f, 1.04f, .98f), Eyes = V(1.05f, 1.05f), Brows = V(1.05f, 1.1f), Nose = V(.75f, .8f, 1.25f),
                Ears = 1.3f, HasFreckles = true, Grins = true, Gap = 1.05f,
            },
        }.Body().Face(-10, .6f, Ginger, .9f);
        using (f.Head())
        {
            f.Hair(Chestnut, 1.05f);
            // The band's own profile is round; the scale stretches it front to back by 1.07 to go
            // around the head, and outside battles by 1.04 in width too.
            using (m.At(Matrix4x4.CreateScale(f.IsForBattle ? 1 : 1.04f, 1, 1.07f)))
                m.Lathe([(.13f, .068f), (.207f, .075f), (.204f, .125f), (.13f, .132f)], 12, Cream);
            m.Horn(V(.05f, .08f, -.19f), V(.05f, .03f), V(.13f, -.06f, -.30f), V(.08f, .02f), Cream);
        }

        using (f.Back())
        {
            // Scaling comes before moving, so the ten-sided basket becomes an oval, wide and
            // shallow, without its distance of .15 from the back being shrunk as well.
            using (m.At(Matrix4x4.CreateScale(1.1f, 1, .85f) * Move(0, 0, -.15f)))
                m.Prism(m.Polygon(10, .16f), -.20f, .12f, .02f, Plank, Wood, -.03f);

            for (int i = 0; i < 4; i++)
            {
                // Remainder and whole-number quotient of i give column and row. Jar 3, for
                // example, is column 1 of row 1: x .10, y .08, z -.22. The further row stands .03
                // higher.
                using (m.At(-.10f + i % 2 * .20f, .05f + i / 2 * .03f, -.09f - i / 2 * .13f))
                    Gear.PickleJar(m, 1);
            }
        }

        using (f.InRight(-20))
        {
            m.Ball(Vector3.Zero, .01f, Tan, 5, 3);
            using (f.IsForBattle ? m.At(-.08f, .06f, -.06f) : m.At(0, .04f, 0))
                Gear.PickleJar(m, f.IsForBattle ? 1.8f : 1.35f);
        }

        // RightHand is a point in the figure's own coordinates, so it needs a scope that keeps
        // them. Inside InRight the hand is already the origin, and the offset would count twice.
        using (f.On(Bones.Weapon(-1)))
            m.Locator(Bones.MUZZLE, f.RightHand);
    }

    /// <summary>A rope reel as big as a wheel on the back, and a harpoon at the end of the rope.</summary>
    public static void Lineman(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Umber,
            Coat = Orange * .95f,
            Trousers = DarkTeal,
            Girth = 1.05f,
            TwoHanded = true,
            Build = new Build(1.12f, .02f, Shoulders: 1.26f, Head: .97f),
            Looks = new Looks
            {
                Eyes = V(1, .9f), Lids = .6f, Brows = V(1.1f, 1.5f), Nose = V(1.45f, 1, .85f), Chin = V(1.1f, 1.04f),
                Beard = Ink * 1.3f,
            },
        }.Body().Face(-6, .3f, Ink);
        using (f.Hat(Fabric.Paint))
            LampHelmet(m);

        // The discs are piled upwards and TurnX(-90) tips the pile backwards, so later drums lie
        // further from the back. Each starts where the one before ends, the last a little inside
        // it.
        using (f.Back())
        using (m.At(TurnX(-90) * Move(0, -.06f, -.02f)))
        {
            m.Drum(0, 0, 0, .265f, .05f, Dark, 12, 0, closed: true);
            m.Drum(0, .05f, 0, .215f, .10f, Orange, 12, 0);
            m.Drum(0, .15f, 0, .13f, .035f, Dark, 8, 0);
            m.Drum(0, .18f, 0, .055f, .03f, Cream, 6, 0);
        }

        // The rope's end is derived from RightHand, so it follows when the hands are placed
        // differently. The other two points are fixed and have to clear the shoulder.
        f.Hose(.014f, Cream, V(-.12f, .72f, -.18f), V(-.10f, .69f, .16f), f.RightHand + V(0, .05f, .02f));

        using (f.Hands(isThin: true))
        {
            Stock(m, .24f, -.15f);
            m.Rod(V(0, .05f, -.05f), V(0, .05f, .62f), .019f, Steel, 6);
            // The head starts .02 before the shaft ends and narrows from .055 to almost nothing
            // over four sides. The locator repeats its end, z .78.
            m.Rod(V(0, .05f, .60f), V(0, .05f, .78f), .055f, White, 4, .003f);
            m.Rod(V(0, .05f, .24f), V(0, .05f, .32f), .04f, Teal, 8);
            m.Locator(Bones.MUZZLE, V(0, .05f, .78f));
        }
    }

    /// <summary>It is slim at the hand and widens to a dark butt. A straight one would be a box before the chest, seen from above.</summary>
    private static void Stock(MeshBuilder m, float front, float back)
    {
        // Three pieces join end to end, each starting at the point where the last stopped. The
        // first joint is fixed at z -.05, so front must be greater than that and back smaller, or
        // the stock folds over itself.
        m.Horn(V(0, .02f, front), V(.016f, .018f), V(0, -.01f, -.05f), V(.018f, .018f), Leather);
        m.Horn(V(0, -.01f, -.05f), V(.018f, .018f), V(0, -.045f, back), V(.018f, .042f), Leather);
        m.Horn(V(0, -.045f, back), V(.020f, .046f), V(0, -.05f, back - .025f), V(.020f, .046f), Dark);
    }

    /// <summary>A white stripe from front to back, and a lamp on the forehead.</summary>
    private static void LampHelmet(MeshBuilder m)
    {
        Vector3 shell = Orange;
        m.Lathe([(.205f, .07f), (.212f, .09f), (.20f, .15f), (.15f, .22f), (.07f, .25f), (0, .255f)], 12, shell * .8f, shell, shell, shell * 1.05f);
        m.Box(0, .075f, .18f, .20f, .022f, .10f, shell * .9f, .005f);
        // Sections run from back to front. With high detail an arc in steps of 10 degrees gives 19
        // of them: i = 0 lies at z -.22 and height .08, i = 9 on the crown at .272, i = 18 at z
        // .22. Max matters at the last one, where rounding can leave the sine just below zero and
        // Pow with a fractional exponent would return NaN. Otherwise six fixed sections do.
        m.Loft(m.Detail > 1
            ? [.. Enumerable.Range(0, 19).Select(static i => Stripe(-.220f * Cos(i * 10), .08f + .192f * MathF.Pow(MathF.Max(Sin(i * 10), 0), .8f)))]
            : [Stripe(-.215f, .08f), Stripe(-.17f, .20f), Stripe(-.06f, .262f), Stripe(.06f, .262f), Stripe(.17f, .20f), Stripe(.215f, .08f)], Cream);
        m.Drum(0, .10f, .175f, .055f, .06f, Brass, 8, .01f);
        // The glow covers the bulb alone. Its front, at z .257, stands out beyond the brass rim at
        // .23.
        using (m.Glowing())
            m.Ball(V(0, .128f, .215f), .042f, Warm, 7, 4);

        // One section, .08 wide. Its inner edge is the outer one drawn a fifth of the way to the
        // origin, which sinks it into the shell: on the crown, .272 outside and about .218 inside,
        // with the shell's top at .255 between.
        static Vector3[] Stripe(float z, float y) => [V(-.04f, y, z), V(.04f, y, z), V(.04f, y * .8f, z * .8f), V(-.04f, y * .8f, z * .8f)];
    }

    /// <summary>Flat cap, spectacles, a long rifle on a tripod.</summary>
    public static void Surveyor(MeshBuilder m)
    {
        // The hands test m.Detail and not f.IsForBattle, because f has no value yet while its own
        // initialiser runs.
        Figure f = new Figure(m)
        {
            Skin = Pale,
            Coat = Denim,
            Trousers = Denim * .6f,
            Girth = .82f,
            TwoHanded = true,
            // Lower in battles, where the rifle would hide the mouth.
            RightHand = m.Detail < 1 ? V(-.16f, .46f, .16f) : V(-.12f, .56f, .15f),
            LeftHand = m.Detail < 1 ? V(-.03f, .50f, .34f) : V(-.04f, .56f, .34f),
            Build = new Build(.94f, .10f),
            Looks = new Looks
            {
                Head = V(.92f, 1.06f, .98f), Nose = V(.85f, 1.45f, 1.6f), Brows = V(1, .9f), Chin = V(.75f, 1.12f),
                Mouth = .8f,
            },
        }.Body().Face(0, .1f, Chestnut);
        using (f.Head())
        {
            f.Hair(Chestnut, .85f);
            f.Glasses(Dark, LightTeal);
        }

        using (f.Hat())
        {
            m.Pebble(V(0, .135f, .01f), V(.215f, .075f, .215f), Cream * .95f, 2.3f, 12, 5, Cream);
            m.Box(0, .10f, .18f, .24f, .02f, .10f, Denim, .008f);
        }

        using (f.Back())
        using (m.At(TurnZ(-38) * Move(0, -.06f, -.03f)))
        {
            // a quiver of rolled maps, which leaves the head free
            m.Drum(0, -.19f, 0, .075f, .29f, Denim * .75f, 8, 0, closed: true);
            // The maps start at .08, inside the quiver that ends at .10, and lean apart. Side also
            // alters the length, so that one ends at .21 and the other at .27.
            foreach (int side in BothSides)
                m.Rod(V(side * .025f, .08f, 0), V(side * .05f, .24f - side * .03f, 0), .036f, Cream, 6, bevel: 0);
        }

        using (f.Hands(isThin: true))
        {
            Stock(m, .04f, -.20f);
            m.Rod(V(0, .03f, -.05f), V(0, .03f, .95f), .023f, Steel, 7);
            m.Rod(V(0, .03f, .88f), V(0, .03f, .99f), .036f, Teal, 8);
            m.Rod(V(0, .10f, .0f), V(0, .10f, .28f), .025f, Brass, 8);
            m.Rod(V(0, .10f, .26f), V(0, .10f, .34f), .038f, Brass, 8);
            m.Locator(Bones.MUZZLE, V(0, .03f, .99f));
        }

        // Lerp does not clamp: 2.1 goes past the left hand by 1.1 times the distance between the
        // hands, along the line of the rifle. Hands at (-.16, .46, .16) and (-.03, .50, .34) give
        // about (.11, .54, .54), then .02 less in height. Moving either hand moves the tripod.
        Vector3 hinge = Vector3.Lerp(f.RightHand, f.LeftHand, 2.1f) - V(0, .02f, 0);
        using (f.On(Bones.GUN))
        using (m.Joint("bn_tripod01", hinge))
        {
            m.Ball(hinge, .045f, Orange, 8, 5);
            // The figure's origin is f.Tall above the ground, so -f.Tall puts the feet on it
            // however tall the build is. Two legs go back and one forward, all measured from the
            // hinge.
            foreach ((float x, float z) in (ReadOnlySpan<(float, float)>)[(-.20f, -.10f), (.20f, -.10f), (0, .24f)])
                m.Rod(hinge, V(hinge.X + x, -f.Tall, hinge.Z + z), .022f, Orange, 6, .015f);
        }
    }

    /// <summary>A round helmet and fins.</summary>
    public static void Diver(MeshBuilder m)
    {
        // Face is not called here; the head is enclosed by the helmet, and Peer supplies what
        // looks out of the front porthole.
        Figure f = new Figure(m)
        {
            Skin = Brown,
            Coat = Hex(0x2C4A9C),
            Trousers = Hex(0x2C4A9C) * .72f,
            Boots = Dark,
            Gloves = Orange,
            Girth = 1.08f,
            TwoHanded = true,
            Build = new Build(1.40f, -.04f),
        }.Body();
        Vector3 helmet = Mix(Copper, Brass, .15f);
        using (f.Head())
        using (f.Made(Fabric.Metal, isHead: true))
        {
            m.Lathe([(.17f, -.20f), (.25f, -.19f), (.25f, -.14f), (.17f, -.11f)], 12, Brass, Brass * 1.1f, Copper);
            m.Pebble(V(0, .02f, 0), V(.235f, .235f, .23f), helmet * .92f, 2.1f, 12, 7, helmet * 1.15f);
            Porthole(m, 0, .02f, .125f);
            // The glass of the front porthole lies at .205 + .047 = .252, so .257 is just before
            // it. Move the porthole and this must move too, or the glass covers it.
            f.Peer(V(0, .02f, .257f));
            Porthole(m, 82, .03f, .08f);
            Porthole(m, -82, .03f, .08f);
            m.Drum(0, .24f, 0, .05f, .04f, Brass, 8, .01f);
        }

        using (f.Back())
        {
            foreach (int side in BothSides)
            {
                // A tank reaches from -.17 to .13, and its valve starts at exactly that height.
                m.Drum(side * .085f, -.17f, -.08f, .08f, .30f, LightTeal, 9, .03f, closed: true);
                m.Drum(side * .085f, .13f, -.08f, .03f, .05f, Brass, 6, .01f);
            }
        }

        foreach (int side in BothSides)
        {
            // Each fin is turned outwards by 16 degrees to its own side. The battle scale works
            // from the foot's origin, so the toe moves from z .33 to about .43.
            using (f.Foot(side))
            using (m.At(0, 0, 0, side * 16, f.IsForBattle ? 1.3f : 1))
            {
                m.Loft(
                    [
                        [V(-.05f, .07f, .08f), V(-.05f, .03f, .08f), V(.05f, .03f, .08f), V(.05f, .07f, .08f)],
                        [V(-.10f, .035f, .33f), V(-.10f, .01f, .33f), V(.10f, .01f, .33f), V(.10f, .035f, .33f)],
                    ],
                    Orange);
            }
        }

        using (f.Hands(isThin: true))
        {
            m.Rod(V(0, 0, -.10f), V(0, 0, .40f), .034f, Dark, 8);
            m.Rod(V(0, .04f, .0f), V(0, .04f, .66f), .012f, Steel, 5);
            m.Rod(V(0, .04f, .64f), V(0, .04f, .78f), .036f, White, 4, .003f);
            m.Box(0, -.11f, .06f, .04f, .11f, .05f, Orange, .01f);
            m.Locator(Bones.MUZZLE, V(0, .04f, .78f));
        }
    }

    /// <summary>
    /// Makes a porthole at the given height, swung around the head by turn degrees. Zero is the
    /// front and also selects the darker glass by an exact comparison, so the front one has to be
    /// passed as plain 0.
    /// </summary>
    private static void Porthole(MeshBuilder m, float turn, float y, float radius)
    {
        // The order is essential: tip the drum to face forward, push it out to the helmet's
        // surface, then swing it around the vertical axis. With TurnY before Move, all would sit
        // at the front, merely facing aside.
        using (m.At(TurnX(90) * Move(0, y, .205f) * TurnY(turn)))
        {
            m.Drum(0, 0, 0, radius, .045f, Brass, 10, .015f);
            // The pane is a flat disc at .047, a hair above the brass at .045, as two faces at one
            // depth would flicker. Its radius is .74 of the frame's, .0925 for the front one.
            using (m.Glowing(.42f))
            using (m.Essential())
                m.Lathe([(radius * .74f, .047f), (0, .047f)], 10, turn == 0 ? Teal : LightTeal * .9f);
        }
    }

    /// <summary>Two flags on long poles and a brass horn.</summary>
    public static void Signaller(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Brown,
            Coat = BandViolet,
            Trousers = Cream,
            Gloves = White,
            Girth = .84f,
            RightHand = V(-.33f, .72f, .12f),
            LeftHand = V(.34f, .50f, .18f),
            Build = new Build(.92f, .09f, Stoop: -8),
            Looks = new Looks
            {
                Head = V(.96f, 1, .98f), Eyes = V(1, 1.05f), Stares = true, Nose = V(1.1f, .8f, .8f), Ears = 1.45f,
                Mouth = 1.15f, Grins = true, Brows = V(.8f, .8f),
            },
        }.Body().Face(-4, 1, Ink);
        using (f.Hat())
        using (m.At(Size(f.IsForBattle ? 1.14f : 1)))
        {
            m.Lathe([(.188f, .07f), (.19f, .10f), (.18f, .27f), (.10f, .285f), (0, .285f)], 12, Brass, BandViolet, BandViolet, BandViolet * 1.2f);
            m.Box(0, .085f, .18f, .19f, .018f, .09f, Dark, .005f);
            m.Drum(0, .27f, .13f, .018f, .10f, White, 5, 0);
        }

        using (f.Back())
        {
            // a satchel of messages
            m.Box(0, -.22f, -.05f, .38f, .28f, .12f, White, 0, closed: true);
            m.Box(0, -.06f, -.06f, .40f, .13f, .14f, BandViolet, 0, closed: true);
        }

        using (f.Upper())
        {
            // the horn: a ring over the shoulder that opens at the hip
            Vector3? last = null;
            // Fewer bends make a coarser ring of the same sweep: 297 degrees in steps of 33, or of
            // 49.5 in battles.
            int bends = f.IsForBattle ? 6 : 9;
            // One more point than there are bends, since a rod needs two. The first pass has no
            // last point and only records its own.
            for (int i = 0; i <= bends; i++)
            {
                // The factor 297f makes the division one of floats. The angle runs from 40 to 337
                // degrees and leaves the ring open.
                float angle = 40 + i * 297f / bends;
                Vector3 next = V(Cos(angle) * .20f - .01f, .46f + Sin(angle) * .17f, .165f + .02f * Cos(angle));
                if (last is { } from)
                    m.Rod(from, next, .026f + .018f * i / bends, Brass, 6);

                last = next;
            }

            m.Rod(V(.15f, .56f, .19f), V(.02f, .66f, .27f), .035f, Brass, 10, .11f);
            m.Locator(Bones.MUZZLE, V(.02f, .66f, .28f));
        }

        float size = f.IsForBattle ? 1.35f : 1;
        // Both flags share one size, but only the right one changes its tilt in battles.
        using (f.InRight(f.IsForBattle ? -30 : 8, 0, f.IsForBattle ? 14 : 8))
        using (m.At(Size(size)))
            SignalFlag(m, -1, Orange, Cream);

        using (f.InLeft(12, 0, -14))
        using (m.At(Size(size)))
            SignalFlag(m, 1, Teal, White);
    }

    /// <summary>
    /// Draws pole and cloth around the hand's origin. The side, -1 or 1, sends the cloth away from
    /// the pole in that direction of x.
    /// </summary>
    private static void SignalFlag(MeshBuilder m, int side, Vector3 colour, Vector3 other)
    {
        m.Rod(V(0, -.16f, 0), V(0, .74f, 0), m.Detail < 1 ? .032f : .017f, Wood, 6);
        m.Ball(V(0, .76f, 0), .03f, Brass, 6, 4);
        for (int i = 0; i < 4; i++)
        {
            // Four strips of .10 follow a sine wave in degrees: the edges lie at z 0, .038, .026,
            // -.02 and -.039. Each strip's z1 is the next one's z0, which keeps the cloth whole.
            float x0 = side * i * .10f, x1 = side * (i + 1) * .10f, z0 = .04f * Sin(i * 70), z1 = .04f * Sin((i + 1) * 70);
            // With the sheet below, this quarters the flag: the split is at height .51 and between
            // strips 1 and 2, and the colours swap across both.
            m.Sheet(V(x0, .30f, z0), V(x1, .30f, z1), V(x1, .51f, z1), V(x0, .51f, z0), i < 2 ? colour : other, i < 2 ? colour * .9f : other * .9f);
            m.Sheet(V(x0, .51f, z0), V(x1, .51f, z1), V(x1, .73f, z1), V(x0, .73f, z0), i < 2 ? other : colour, i < 2 ? other * .9f : colour * .9f);
        }
    }
}
