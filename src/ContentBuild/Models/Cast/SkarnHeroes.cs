/*
 * Builds four heroes, each in the same order: a Figure gets its measures and colours, Body and
 * Face draw it, and then scopes of the figure place hair, clothes and tools on its parts. The
 * initialisers must hold all that Body and Face need, since these run right after them. Some parts
 * depend on IsForBattle or on the builder's detail, so a model can differ between a battle and a
 * picture. Those with batons set the muzzle locator at the tip themselves; the others end with
 * StrikePoint.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>The heroes of the Concession.</summary>
internal static class SkarnHeroes
{
    /// <summary>A high collar and a white baton.</summary>
    public static void Vessaline(MeshBuilder m)
    {
        Vector3 cloth = Hex(0x3F4C86);
        // The right hand has a negative x and the left one a positive x, here and for all the
        // heroes, so +x is the figure's own left.
        Figure f = new Figure(m)
        {
            Skin = Pale,
            Coat = cloth * 1.05f,
            Trousers = White,
            Boots = Gunmetal,
            Gloves = White,
            Suit = true,
            Girth = .92f,
            Tall = .14f,
            Lips = Hex(0xB4605A),
            RightHand = V(-.36f, .84f, .20f),
            LeftHand = V(.34f, .58f, .24f),
            Looks = new Looks
            {
                Head = V(.96f, 1.03f, 1), Eyes = V(1.1f, .95f), HasLashes = true, Lids = .5f, Brows = V(1.1f, .75f),
                Nose = V(.7f, 1.25f, 1.15f), Chin = V(.7f, 1.04f), Mouth = .9f,
            },
        }.Body().Face(-13, .3f, Grey * .8f, .9f);
        using (f.Head())
        {
            // wavy hair
            Vector3 hair = f.IsForBattle ? White * .9f : White;
            f.Hair(hair, 1.04f);
            // Both waves lie off the middle, the higher one further, so the hair sweeps up towards
            // the figure's left.
            m.Pebble(V(.035f, .175f, .03f), V(.165f, .075f, .135f), hair * .95f, 2.2f, 10, 5, hair * 1.04f);
            m.Pebble(V(.10f, .225f, -.03f), V(.10f, .065f, .10f), hair, 2.1f, 9, 5);
            foreach (int side in BothSides)
            {
                using (m.Glowing(.9f))
                    m.Ball(V(side * .185f, -.075f, .02f), .022f, Ice, 6, 4);
            }
        }

        using (f.Upper())
        {
            Gear.Collar(m, cloth * .9f, Crimson, .31f, .33f);
            m.Box(0, .375f, .125f, .12f, .05f, .03f, Gold, .01f);
        }

        using (f.Skirt())
            Gear.CoatSkirt(m, cloth * 1.05f, .82f, .40f, .04f, .30f);

        // Only battles show the cape; pictures leave the coat uncovered.
        if (f.IsForBattle)
        {
            using (f.Scarf())
                Gear.Cape(m, cloth, .95f, Gold);
        }

        using (f.InRight(12, 0, f.IsForBattle ? 42 : 20, isThin: true))
        {
            m.Ball(V(0, -.03f, 0), .036f, Crimson, 7, 4);
            m.Rod(V(0, -.02f, 0), V(0, .60f, 0), .016f, White, 6, .009f);
            // The glowing tip is centred at .62 and the rod ends within it at .60. The locator
            // below repeats that centre, so a longer baton needs all three changed.
            using (m.Glowing(1))
                m.Ball(V(0, .62f, 0), .042f, Ice, 8, 5);
            m.Locator(Bones.MUZZLE, V(0, .62f, 0));
        }
    }

    /// <summary>Two blades and short coat tails.</summary>
    public static void Adjuster(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Tan,
            Coat = Hex(0x2FB4C4),
            Trousers = DarkSlate,
            Boots = Gunmetal,
            Gloves = Bone,
            Suit = true,
            Girth = .95f,
            Tall = .12f,
            RightHand = V(-.37f, .66f, .14f),
            LeftHand = V(.36f, .46f, .20f),
            Looks = new Looks { Head = V(.95f, 1.03f, 1), Eyes = V(1.1f, .85f), Lids = .4f, Nose = V(.8f, 1.3f, 1.2f), Brows = V(1.1f, 1.2f),
                HasMoustache = true },
        }.Body().Face(-16, .3f, Ink, .85f);
        using (f.Head())
        {
            // A fencer's head: tied-up hair, a band against the sweat and a pointed beard.
            Vector3 hair = BlackHair(f);
            f.Hair(hair, 1.05f);
            // Pairs of radius and height, joined by bands: four points make three bands, hence the
            // three colours.
            m.Lathe([(.188f, .064f), (.213f, .066f), (.213f, .110f), (.188f, .116f)], 14, Gold, Gold * 1.1f, Gold);
            m.Drum(0, .205f, -.05f, .045f, .03f, Gold, 8, .005f);
            // The knot sits on the golden ring drawn just before, whose top is at .235, and sinks
            // into it, as it reaches down to .213.
            m.Pebble(V(0, .275f, -.06f), V(.075f, .062f, .075f), hair * 1.1f, 2, 8, 5);
            m.Pebble(V(0, -.148f, .124f), V(.056f, .044f, .046f), hair, 2, 8, 5);
            f.Moustache(hair, .75f);
        }

        using (f.Skirt())
            CoatTails(m, f.Coat);

        using (f.InRight(8, 0, f.IsForBattle ? 38 : 10, isThin: true))
            AdjusterBlade(m);

        // The same blade as on the right, but turned by 150 degrees instead of 8, so it points
        // nearly the other way.
        using (f.InLeft(150, 10, 24, isThin: true))
            AdjusterBlade(m);

        f.StrikePoint();
    }

    /// <summary>In battles, anything dark and grey shines like metal.</summary>
    private static Vector3 BlackHair(Figure f) => f.IsForBattle ? Hex(0x0D0F26) : Ink * 1.5f;

    /// <summary>They hang from the coat: long and light ones would be taken for legs.</summary>
    private static void CoatTails(MeshBuilder m, Vector3 coat)
    {
        foreach (int side in BothSides)
        {
            // The inner edges leave a slit between the tails, .024 wide at the top and .06 at the
            // hem, while the hem also swings backwards, away from the legs.
            Vector3 inner = V(side * .012f, .46f, -.115f), outer = V(side * .145f, .46f, -.06f);
            Vector3 innerHem = V(side * .03f, .13f, -.25f), outerHem = V(side * .215f, .17f, -.15f);
            m.Sheet(inner, outer, outerHem, innerHem, coat, coat * .8f);
        }
    }

    /// <summary>A folding rule, sharpened: marks along the blade.</summary>
    private static void AdjusterBlade(MeshBuilder m)
    {
        m.Rod(V(0, -.08f, 0), V(0, .08f, 0), .028f, Crimson, 7);
        m.Drum(0, .07f, 0, .06f, .03f, Gold, 8, .008f, closed: true);
        // Coarser models get a plain blade and none of the marks.
        if (m.Detail < 1)
        {
            Gear.Blade(m, .10f, .72f);
            return;
        }

        m.Horn(V(0, .10f, 0), V(.085f, .022f), V(.025f, .62f, 0), V(.008f, .004f), White);
        // The marks follow the blade as it leans and narrows: the first is .05 wide at height .17,
        // the last .022 at .47. A sixth would be only .015 wide.
        for (int i = 0; i < 5; i++)
            m.Box(.005f + i * .004f, .17f + i * .075f, 0, .05f - i * .007f, .012f, .026f, Crimson, 0);
    }

    /// <summary>A bow tie and two loudspeakers.</summary>
    public static void Interlude(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Umber,
            Coat = Violet * .62f,
            Trousers = Gunmetal * 1.3f,
            Boots = Gunmetal,
            Gloves = White,
            Suit = true,
            Girth = 1.08f,
            Tie = Paper,
            RightHand = V(-.36f, .70f, .22f),
            LeftHand = V(.30f, .66f, .28f),
            Looks = new Looks { Eyes = V(1.05f, 1), Nose = V(1.5f, 1, .95f), Grins = true, Mouth = 1.2f, Chin = V(1.05f, 1.03f) },
        }.Body().Face(12, 1, Ink, .7f);
        using (f.Head())
        {
            // The battle colour of BlackHair is dark but not grey: its blue, 0x26, is nearly three
            // times its red, 0x0D.
            f.Hair(BlackHair(f), .98f);

            // headset
            m.Box(0, .222f, 0, .12f, .035f, .07f, Bone, .01f);
            foreach (int side in BothSides)
            {
                m.Pebble(V(side * .195f, .0f, 0), V(.045f, .07f, .07f), Bone, 2.6f, 8, 5);
                // One rod on each side and the level one below form the arch over the head; they
                // meet at x .14 and height .215.
                m.Rod(V(side * .205f, .05f, 0), V(side * .14f, .215f, 0), .026f, Bone * .9f, 5);
            }

            m.Rod(V(-.14f, .215f, 0), V(.14f, .215f, 0), .026f, Bone * .9f, 5);
            // The microphone's arm starts at the cup on the figure's right and bends forwards to
            // end before the mouth.
            m.Pipe(.010f, Gunmetal * 1.7f, V(-.20f, -.04f, .04f), V(-.15f, -.12f, .17f), V(-.06f, -.115f, .205f));
        }

        using (f.Upper())
        {
            // the oversized bow tie
            foreach (int side in BothSides)
            {
                // The turn comes before the move and points the horn's far end outwards on either
                // side, so each wing widens from .03 at the knot to .12.
                using (m.At(TurnZ(side * 90) * Move(side * .015f, .665f, .19f)))
                    m.Horn(V(0, -.012f, 0), V(.03f, .03f), V(0, -.13f, 0), V(.12f, .04f), Crimson * 1.15f);
            }

            m.Box(0, .645f, .20f, .045f, .045f, .04f, DarkCrimson * 1.5f, .01f, closed: true);
        }

        using (f.Back())
        {
            foreach (int side in BothSides)
            {
                // Factors apply from left to right: the box shrinks and tilts around the middle of
                // its own base and only then moves, so the distance of .29 isn't scaled. The side
                // mirrors both angles.
                using (m.At(Size(.8f) * TurnY(side * -14) * TurnZ(side * -8) * Move(side * .29f, .14f, -.08f)))
                    Loudspeaker(m);
            }
        }

        using (f.Skirt())
        {
            foreach (int side in BothSides)
            {
                // The .62 repeats the factor in Coat; a new coat colour has to be entered here
                // too.
                m.Sheet(V(side * .01f, .44f, -.15f), V(side * .05f, .02f, -.30f), V(side * .24f, .08f, -.26f), V(side * .17f, .44f, -.13f),
                    Violet * .8f, Violet * .62f);
            }
        }

        using (f.InRight(10, 0, 30, isThin: true))
        {
            m.Rod(V(0, -.03f, 0), V(0, .34f, 0), .012f, White, 5, .006f);
            // Exactly at the end of the rod, so both heights must stay equal.
            m.Locator(Bones.MUZZLE, V(0, .34f, 0));
        }
    }

    /// <summary>A box in a violet frame. Its vent glows at the back, which is what a battle shows most.</summary>
    private static void Loudspeaker(MeshBuilder m)
    {
        m.Box(0, 0, 0, .30f, .46f, .20f, Gunmetal * 1.3f, .03f, DarkSlate, closed: true);
        // Frame, panel and vent end at z −.115, −.125 and −.135: each stands .01 further out at
        // the back than the one before, so none is hidden.
        m.Box(0, -.01f, -.085f, .33f, .48f, .06f, Violet * 1.4f, 0, closed: true);
        m.Box(0, .04f, -.10f, .24f, .38f, .05f, Gunmetal * 1.4f, 0);
        using (m.Glowing(.5f))
            m.Box(0, .12f, -.115f, .16f, .22f, .04f, Ice, 0);
        // Height and radius of the two cones. They span .035 to .265 and .275 to .405, so they
        // neither touch nor leave the box, which is .46 high.
        foreach ((float y, float radius) in (ReadOnlySpan<(float, float)>)[(.15f, .115f), (.34f, .065f)])
        {
            using (m.At(TurnX(90) * Move(0, y, .095f)))
            {
                // Three discs on one axis, each narrower than the last and reaching further
                // forwards, to .022, .026 and .038, so all of them remain visible as rings.
                m.Drum(0, 0, 0, radius, .022f, Violet * 1.4f, 12, .006f);
                m.Drum(0, .014f, 0, radius * .78f, .012f, Ink * 1.4f, 12, 0);
                using (m.Glowing(.8f))
                    m.Drum(0, .018f, 0, radius * .45f, .02f, Ice, 8, .005f);
            }
        }
    }

    /// <summary>A very large doorman who carries the door. No squad wears a long coat of cream and gold.</summary>
    public static void Bailiff(MeshBuilder m)
    {
        Vector3 band = Ledger * .55f;
        Figure f = new Figure(m)
        {
            Skin = Pale,
            Coat = Cream * V(1, .95f, .85f),
            Trousers = band,
            Boots = Gunmetal,
            Gloves = White,
            Suit = true,
            Tie = band,
            Girth = 1.62f,
            Tall = .12f,
            RightHand = V(-.44f, .44f, .22f),
            LeftHand = V(.40f, .44f, .30f),
            Looks = new Looks
            {
                Head = V(1.02f, .98f, 1), Eyes = V(.85f, .9f), Gap = .92f, Nose = V(1.5f, 1.15f, 1.2f),
                Brows = V(1.1f, 1.4f), Chin = V(1.25f, 1.1f), HasMoustache = true,
            },
        }.Body().Face(9, .9f, Chestnut, .75f);
        using (f.Head())
        {
            f.Hair(Chestnut, .8f);
            f.Moustache(Chestnut, 1.15f);
            // Eight points of radius and height make seven bands, one per colour: the dark
            // underside of the brim, its edge, its top, the golden hatband, the white crown, its
            // golden rim and the lid. The radius of 0 at the end closes the hat.
            m.Lathe([(.15f, .105f), (.235f, .10f), (.245f, .125f), (.165f, .135f), (.168f, .20f), (.192f, .40f), (.17f, .425f), (0, .43f)], 14,
                Gold * .6f, Gold, Gold * 1.1f, Gold, White, Gold, White);
            m.Box(0, -.20f, .06f, .20f, .08f, .14f, f.Skin * .95f, .03f, closed: true);
        }

        // Broader than those of soldiers. From close by, it would be a box around the pressed jacket.
        if (f.IsForBattle)
        {
            // The scale applies before the move, so a height y becomes 1.4y − .185. Heights near
            // .46 stay where they are, and the sash widens both up and down from there.
            using (f.Upper())
            using (m.At(Matrix4x4.CreateScale(1, 1.4f, 1) * Move(0, -.185f, 0)))
                Gear.Sash(m, Gold * .95f, f.Girth);
        }

        using (f.Upper())
            DoormansGold(m, f.Girth);

        using (f.Skirt())
            Gear.CoatSkirt(m, f.Coat, 1.2f, .37f, .10f, .38f);

        using (f.Back())
            MasterKey(m);

        using (f.InLeft(0, 12))
            Door(m);

        using (f.InRight(-10))
        {
            // the notice
            m.Box(0, -.02f, .09f, .24f, .30f, .02f, Paper, 0, closed: true);
            // The lines reach .005 out of the sheet, whose front is at z .10. Flush with it, they
            // would flicker or vanish.
            m.Box(0, .20f, .102f, .16f, .03f, .006f, Gunmetal * 1.6f, 0);
            m.Box(0, .14f, .102f, .16f, .015f, .006f, Slate, 0);
            m.Box(0, .10f, .102f, .16f, .015f, .006f, Slate, 0);
            m.Drum(.05f, .0f, .10f, .035f, .02f, Crimson, 8, 0);
        }

        f.StrikePoint();
    }

    /// <summary>Epaulettes and two rows of buttons.</summary>
    private static void DoormansGold(MeshBuilder m, float girth)
    {
        foreach (int side in BothSides)
        {
            // Distances to the sides and to the front grow with the girth, heights don't. At 1.62,
            // an epaulette sits at .195 × 1.62 = .316, still on the shoulder.
            using (m.At(TurnZ(side * -14) * Move(side * .195f * girth, .70f, 0)))
                m.Drum(0, 0, 0, .11f, .045f, Gold, 12, .015f, closed: true);
            foreach (float y in (ReadOnlySpan<float>)[.50f, .60f])
                m.Ball(V(side * .085f * girth, y, .128f * girth), .028f, Gold, 7, 5);
        }
    }

    /// <summary>Fits the door, and hangs across the back.</summary>
    private static void MasterKey(MeshBuilder m)
    {
        Vector3 gold = Gold * .85f;
        using MeshBuilder.Scope tilt = m.At(TurnZ(-38) * Move(0, -.04f, -.045f));
        // The tilt declared above lasts to the end of the method, so the shaft, its bits and the
        // head are all laid out upright and slanted together.
        m.Rod(V(0, -.36f, 0), V(0, .18f, 0), .035f, gold, 5);
        foreach (float y in (ReadOnlySpan<float>)[-.34f, -.20f])
            m.Box(.10f, y, 0, .15f, .08f, .05f, gold, 0, closed: true);
        using (m.At(TurnX(-90) * Move(0, .27f, 0)))
        {
            m.Drum(0, -.025f, 0, .15f, .05f, gold, 8, 0);
            // A dark disc in place of a real hole. After the turn it reaches .035 to the back, .01
            // beyond the head, and is seen from behind.
            m.Drum(0, 0, 0, .07f, .035f, Gunmetal, 6, 0);
        }
    }

    private static void Door(MeshBuilder m)
    {
        // Puts the hand .46 above the lower edge of a door that is 1.08 high, so it is held a
        // little below its middle.
        using (m.At(.04f, -.46f, .10f))
        {
            m.Box(0, 0, 0, .62f, 1.08f, .06f, Wood, .02f, closed: true);
            // Bottom and height of the two rows of panels. They leave .45 to .56 free for the
            // golden plate, which spans .47 to .525.
            foreach ((float y, float height) in (ReadOnlySpan<(float, float)>)[(.09f, .36f), (.56f, .40f)])
            {
                foreach (int side in BothSides)
                    m.Box(side * .14f, y, .035f, .20f, height, .02f, Wood * 1.2f, .01f);
            }

            m.Ball(V(-.25f, .50f, .06f), .038f, Gold, 8, 5);
            m.Box(0, .47f, .035f, .22f, .055f, .018f, Gold, .005f);
            // The hinges are on the edge opposite the knob and deeper than the door, .08 against
            // .06, so they show on both faces.
            foreach (float y in (ReadOnlySpan<float>)[.14f, .86f])
                m.Box(.32f, y, 0, .035f, .10f, .08f, LightSlate, .005f);
        }
    }
}

