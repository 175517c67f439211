/*
 * Builds each hero in the same way: a Figure gets its colours, proportions and hand positions,
 * Body and Face make the common parts, and the hero's own shapes follow inside scopes such as
 * f.Head() or f.Upper(). The numbers within a scope belong to that scope, so a shape can't be
 * carried over to another one unchanged. IsForBattle swaps or leans parts that would read badly in
 * battles, and a Detail below 1 moves some hands. Every hero must leave one muzzle locator, which
 * sits in the hand that holds the weapon.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>The heroes of Ironvale.</summary>
internal static class IronvaleHeroes
{
    /// <summary>Degrees by which rifles and staffs lean away from the head in battles, or they would hide the face.</summary>
    private const float ASIDE = 16;

    /// <summary>A greatcoat, a beard and a long boat-hook.</summary>
    public static void Grannik(MeshBuilder m)
    {
        Vector3 coat = Hex(0x1F6F74);
        // Negative x is the right side of the figure and positive z is its front. The hand
        // positions go with the angles given to InRight and InLeft below, so check the weapons
        // after changing them.
        Figure f = new Figure(m)
        {
            Skin = Tan,
            Coat = coat,
            Trousers = Dark,
            Boots = Dark,
            Girth = 1.28f,
            RightHand = V(-.38f, .55f, .18f),
            LeftHand = V(.24f, .42f, .27f),
            Looks = new Looks { Eyes = V(.95f, .9f), Lids = .4f, Brows = V(1.15f, 1.3f), LowBrows = .018f, Nose = V(1.4f, 1.2f, 1.3f), Ears = 1.25f,
                HasMoustache = true },
        }.Body().Face(-16, 0, White, .9f);
        using (f.Head())
        {
            // beard in three lumps, moustache over it
            m.Pebble(V(0, -.12f, .07f), V(.165f, .14f, .125f), White * .88f, 2.2f, 10, 6, White);
            m.Pebble(V(0, -.24f, .10f), V(.10f, .10f, .075f), White * .86f, 2.1f, 8, 5, White * .97f);
            f.Hair(White * .95f, .8f);
            f.Moustache(White * 1.04f, 1.55f);
        }

        using (f.Hat())
            HarbourCap(m, coat * .6f);

        // The 1.28 repeats the Girth above. Change both together, or the skirt no longer fits the
        // body.
        using (f.Skirt())
            Gear.CoatSkirt(m, coat, 1.28f, .36f, .12f, .36f);

        if (f.IsForBattle)
        {
            using (f.Scarf())
                Gear.Cape(m, coat * .9f, 1.2f, Orange);
        }
        else
        {
            // The ring is shrunk first, then tilted and moved, so the offset of -.07 isn't shrunk
            // with it.
            using (f.Back())
            using (m.At(Size(.48f) * TurnX(-62) * Move(0, -.02f, -.07f)))
                Gear.LifeRing(m, 8);
        }

        using (f.Upper())
        {
            for (int i = 0; i < 3; i++)
            {
                // Two columns of three buttons, at heights .36, .455 and .55. The middle pair
                // stands .006 further out to follow the curve of the belly.
                foreach (int side in BothSides)
                    m.Ball(V(side * .075f, .36f + i * .095f, .212f + (i == 1 ? .006f : 0)), .021f, Brass, 6, 4);
            }

            foreach (int side in BothSides)
            {
                m.Box(side * .24f, .665f, 0, .13f, .03f, .15f, Brass, .01f);
                m.Loft([[V(side * .03f, .62f, .19f), V(side * .03f, .62f, .205f), V(side * .10f, .60f, .20f), V(side * .10f, .60f, .18f)],
                    [V(side * .09f, .76f, .13f), V(side * .09f, .76f, .15f), V(side * .22f, .74f, .10f), V(side * .22f, .74f, .08f)]], coat * .72f);
            }
        }

        // Lowered in battles: above the hat it would seem to be a horn, and on the shoulder it would cross the flag.
        using (f.InRight(f.IsForBattle ? 64 : 4, 0, f.IsForBattle ? 18 : 3, isThin: true))
        using (m.At(TurnY(f.IsForBattle ? -70 : 0)))
            Gear.BoatHook(m, f.IsForBattle ? .60f : .50f, .54f);

        using (f.InLeft(0, 24))
        {
            // the rivet scattergun, shaped like a ship's horn
            m.Box(0, -.05f, -.10f, .09f, .13f, .26f, Wood, .015f, closed: true);
            m.Rod(V(0, .03f, .06f), V(0, .03f, .26f), .05f, Steel, 9);
            m.Rod(V(0, .03f, .24f), V(0, .03f, .42f), .055f, Brass, 10, .115f);
            // A dark disc makes the solid horn look hollow. It ends at .425, just in front of the
            // horn's end at .42, or the brass would cover it; its radius of .095 leaves a brass
            // rim, as the horn is .115 wide there.
            m.Rod(V(0, .03f, .415f), V(0, .03f, .425f), .095f, Ink, 10, bevel: 0);
            m.Locator(Bones.MUZZLE, V(0, .03f, .43f));
        }
    }

    /// <summary>Its white top tells him from his bosuns, who wear teal as he does.</summary>
    private static void HarbourCap(MeshBuilder m, Vector3 colour)
    {
        // The pairs are radius and height, from the bottom up, and each colour paints the band
        // between two neighbouring pairs, so six pairs take five colours. The first two bands, up
        // to height .19, have the colour of the coat, and the other three are the white top. The
        // last radius of 0 closes the cap.
        m.Lathe([(.186f, .075f), (.19f, .135f), (.245f, .19f), (.235f, .215f), (.10f, .24f), (0, .24f)], 14, colour, colour, Cream * .9f,
            Cream, Cream);
        // The peak reaches z .275, well beyond the cap's band, whose radius is about .19.
        m.Pebble(V(0, .083f, .16f), V(.165f, .016f, .115f), Ink, 2.4f, 10, 3);
        m.Box(0, .115f, .195f, .07f, .065f, .03f, Brass, .012f);
    }

    /// <summary>Goggles up, scarf in the wind, satchel full.</summary>
    public static void Ottoline(MeshBuilder m)
    {
        Vector3 leather = Hex(0xA8663A);
        Figure f = new Figure(m)
        {
            Skin = Pale,
            Coat = Denim,
            Trousers = Cream * .9f,
            Boots = Chestnut,
            Gloves = Chestnut,
            Tall = .05f,
            RightHand = V(-.30f, .80f, .22f),
            LeftHand = V(.25f, .40f, .14f),
            Looks = new Looks { Eyes = V(1.15f, 1.1f), HasLashes = true, Nose = V(.75f, .75f, .85f), HasFreckles = true, Grins = true },
        }.Body().Face(-4, 1, Ginger, 1.1f);
        using (f.Head())
        {
            // From afar, a hood as light as the face would look like fur.
            Vector3 hood = f.IsForBattle ? leather * .62f : leather;
            m.Pebble(V(0, .03f, -.03f), V(.20f, .195f, .185f), hood * .8f, 2.2f, 12, 7, hood);
            m.Pebble(V(0, .115f, .10f), V(.125f, .05f, .075f), Ginger, 2, 8, 4);
            if (f.IsForBattle)
            {
                // the strap of the goggles, with the corners of the hood
                using (m.At(Matrix4x4.CreateScale(1, 1, .94f) * TurnY(180f / 7) * Move(0, 0, -.03f)))
                    m.Lathe([(.16f, .075f), (.203f, .08f), (.192f, .145f), (.15f, .15f)], 12, Leather);
            }

            foreach (int side in BothSides)
            {
                m.Pebble(V(side * .165f, -.09f, .04f), V(.045f, .075f, .05f), Ginger * .95f, 2, 7, 4);
                using (m.Essential())
                using (m.At(TurnX(68) * Move(side * .07f, .165f, .115f)))
                {
                    // A drum stands on its y axis, so the turn by 68 degrees tips the goggles to
                    // the front. The lens ends at .036 + .014 = .05, just above the brass rim at
                    // .045, and so stays visible.
                    m.Drum(0, 0, 0, .066f, .045f, Brass, 10, .012f);
                    using (m.Glowing(.45f))
                        m.Drum(0, .036f, 0, .046f, .014f, LightTeal, 10, 0);
                }
            }
        }

        using (f.Upper())
        {
            m.Lathe([(.11f, .66f), (.165f, .675f), (.175f, .735f), (.12f, .79f)], 10, Orange * .8f, Orange, Orange * 1.08f);
            m.Box(.27f, .18f, .04f, .14f, .23f, .28f, Teal, .03f, LightTeal, closed: true);
            m.Box(.342f, .22f, .04f, .014f, .13f, .19f, White, 0);
            // The letters start at .40, just below the satchel's top at .41, so they seem to stick
            // out of it.
            m.Box(.29f, .40f, .05f, .03f, .08f, .19f, White, 0);
            m.Box(.25f, .40f, .02f, .03f, .11f, .17f, Sailcloth, 0);
        }

        using (f.Scarf())
        {
            // In battles the scarf streams to the back and its width lies flat, to be seen from
            // above. Otherwise it blows sideways and its width stands upright.
            if (f.IsForBattle)
                FlyingScarf(m, Orange, V(-.24f, -.08f, -.54f), V(.075f, .035f, 0));
            else
                FlyingScarf(m, Orange, V(-.46f, .06f, -.34f), V(.03f, .085f, 0));
        }

        using (f.InRight(-50))
        {
            m.Box(0, -.05f, -.02f, .05f, .12f, .07f, Wood, .01f);
            m.Rod(V(0, .05f, -.03f), V(0, .05f, .20f), .05f, Orange, 9);
            m.Rod(V(0, .05f, .18f), V(0, .05f, .25f), .065f, Brass, 9);
            using (m.Glowing())
                m.Ball(V(0, .05f, .26f), .042f, Warm, 7, 4);
            m.Locator(Bones.MUZZLE, V(0, .05f, .28f));
        }
    }

    /// <param name="way">From the neck to the end.</param>
    /// <param name="side">From the middle to one edge.</param>
    private static void FlyingScarf(MeshBuilder m, Vector3 colour, Vector3 way, Vector3 side)
    {
        Vector3 from = V(-.06f, .72f, -.12f);
        // Five strips, each starting where the last one ended. The sine adds a wave to the
        // straight way: the ends lie about .085, .09, .01, -.079 and -.094 off it, so the scarf
        // rises first and then sinks. The fourth strip is the cream stripe.
        for (int i = 1; i <= 5; i++)
        {
            float t = i / 5f;
            Vector3 to = V(-.06f, .72f + .10f * Sin(t * 290), -.12f) + way * t, half = side + V(0, .025f * t, 0);
            m.Sheet(to - half, from - half, from + half, to + half, i == 4 ? Cream : colour, (i == 4 ? Cream : colour) * .85f);
            from = to;
        }
    }

    /// <summary>A cloak of reeds; Dumpling carries the lantern.</summary>
    public static void Wenna(MeshBuilder m)
    {
        Vector3 reed = Hex(0xA9B05A);
        // Below full detail the right hand is held further out from the body and less far to the
        // front.
        Figure f = new Figure(m)
        {
            Skin = Brown,
            Coat = Teal,
            Trousers = DarkOlive,
            Gloves = Brown,
            RightHand = m.Detail < 1 ? V(-.48f, .56f, .12f) : V(-.36f, .60f, .26f),
            LeftHand = V(.24f, .50f, .32f),
            Looks = new Looks
            {
                Head = V(1.03f, .98f, 1), HasLashes = true, Brows = V(.95f, .8f), Nose = V(1.2f, .9f, .8f),
                IsRosy = true, Gap = 1.05f,
            },
        }.Body().Face(5, .9f, Ink);
        using (f.Head())
        {
            f.Hair(Hex(0x3A2519), 1.08f);
            m.Ball(V(0, .20f, -.10f), .095f, Hex(0x452D1F), 9, 6);
            foreach (int side in BothSides)
            {
                m.Rod(V(side * .02f, .18f, -.10f), V(side * .17f, .36f, -.12f), .012f, reed, 5);
                // The thick head lies on the line of the stalk and ends just past its tip. Move
                // both rods together.
                m.Rod(V(side * .13f, .31f, -.116f), V(side * .175f, .365f, -.12f), .022f, Chestnut, 6);
            }
        }

        using (f.Upper())
        {
            // From above, a long one would hide her.
            ReedCloak(m, reed, f.IsForBattle ? 2 : 4);
            m.Ball(V(0, .675f, .155f), .035f, Orange, 7, 4);
        }

        using (f.InRight(2, 0, f.IsForBattle ? ASIDE : 0, isThin: true))
        {
            m.Rod(V(0, -.56f, 0), V(0, .70f, 0), .022f, Wood, 6);
            m.Ball(V(0, .72f, 0), .045f, LightTeal, 7, 4);
            m.Locator(Bones.MUZZLE, V(0, .72f, 0));
        }
    }

    /// <summary>Rings of overlapping reeds, a hand's width open in front.</summary>
    private static void ReedCloak(MeshBuilder m, Vector3 reed, int rings)
    {
        const int count = 19;
        for (int ring = 0; ring < rings; ring++)
        {
            // Each ring starts .14 lower than the last, but its reeds hang .23, so rings overlap
            // by .09. Ring 0 runs from .78 to .55 and ring 1 from .64 to .41. The upper edge of
            // ring 1, at radius .185, is tucked under ring 0, which is about .194 wide at that
            // height.
            float top = .78f - ring * .14f, bottom = top - .23f, inner = .10f + ring * .085f, outer = inner + .155f, half = 360f / count * .56f;
            for (int i = 0; i < count; i++)
            {
                // Angle 90 is the front. Ring 0 has its reeds from 112 round to about 411, which
                // is 51, so the gap lies between 51 and 112. Odd rings are turned by 8 degrees to
                // cover the joints above. A reed spans about 21 degrees and the step is under 17,
                // so neighbours overlap. The drop makes the hem ragged.
                float angle = 112 + ring % 2 * 8 + i * 316f / count, drop = .05f * Chance(i, ring);
                Vector3 At(float a, float r, float y) => V(Cos(a) * r, y, Sin(a) * r * .92f);
                // Every third reed leans to olive and the rest to oilskin. Lower rings are darker,
                // by factors of 1.08, 1.01, .94 and .87.
                Vector3 colour = Mix(reed, i % 3 == 0 ? Olive : Oilskin * .85f, Chance(i, ring + 5) * .65f) * (1.08f - ring * .07f);
                m.Sheet(At(angle - half, inner, top), At(angle + half, inner, top), At(angle + half * .55f, outer, bottom - drop),
                    At(angle - half * .55f, outer, bottom - drop), colour, colour * .55f);
            }
        }
    }

    /// <summary>A thin, upright figure with a brass rifle.</summary>
    public static void Plumb(MeshBuilder m)
    {
        Figure f = new Figure(m)
        {
            Skin = Tan,
            Coat = Olive,
            Trousers = Chestnut,
            Boots = Chestnut,
            Gloves = Sand,
            Girth = .72f,
            Tall = .24f,
            RightHand = m.Detail < 1 ? V(-.45f, .56f, .08f) : V(-.27f, .58f, .16f),
            LeftHand = V(.20f, .36f, .12f),
            Looks = new Looks { Head = V(.92f, 1.05f, .98f), Nose = V(.75f, 1.4f, 1.6f), Chin = V(.7f, 1.08f), IsRosy = true },
        }.Body().Face(4, 1, Grey * .7f);
        using (f.Head())
        {
            f.Hair(Grey * 1.1f, 1);
            m.Ball(V(0, .05f, -.20f), .08f, Grey * 1.1f, 8, 5);
            f.Glasses(Dark, LightTeal);
        }

        using (f.Hat())
        {
            // The five bands are the underside of the brim, its edge, its upper side, the orange
            // ribbon and the crown.
            m.Lathe([(.15f, .125f), (.29f, .115f), (.29f, .135f), (.15f, .155f), (.135f, .27f), (0, .28f)], 12, Sand * .7f, Sand,
                Sand * 1.05f, Orange, Sand * 1.08f);
        }

        // The .72 is the Girth above; keep the two equal.
        using (f.Skirt())
            Gear.CoatSkirt(m, Olive, .72f, .36f, .04f, .22f);

        if (f.IsForBattle)
        {
            using (f.Scarf())
                Gear.Cape(m, Teal, .85f, Gold);
        }

        using (f.InLeft())
        {
            m.Rod(V(0, -.02f, 0), V(0, -.28f, 0), .006f, Cream, 4);
            // The weight starts .01 above the end of the string and narrows from .036 to .003, so
            // its point hangs down.
            m.Rod(V(0, -.27f, 0), V(0, -.40f, 0), .036f, Brass, 8, .003f);
        }

        using (f.InRight(2, 0, f.IsForBattle ? ASIDE : 2))
        {
            m.Box(0, -.74f, 0, .05f, .34f, .09f, Wood, .015f, closed: true);
            m.Rod(V(0, -.42f, 0), V(0, .76f, 0), .028f, Brass, 8);
            m.Rod(V(0, .70f, 0), V(0, .82f, 0), .044f, Brass * 1.1f, 8);
            m.Rod(V(0, -.25f, .065f), V(0, .12f, .065f), .030f, Teal, 8);
            m.Rod(V(0, .10f, .065f), V(0, .17f, .065f), .045f, Brass, 8);
            // The rifle is modelled upright, so the locator is turned until its z axis points up
            // along the barrel.
            using (m.At(TurnX(-90) * Move(0, .82f, 0)))
                m.Locator(Bones.MUZZLE);
        }
    }
}

