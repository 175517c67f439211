/*
 * Builds one free-standing model per public method, without joints or locators. Each method sets
 * PaintHeight before it adds its first shape, and then stacks simple solids on the MeshBuilder,
 * which holds all the state, so the methods don't depend on each other. Planks, Parcel and
 * Pinwheel draw round their own origin, and the m.At block open in the caller decides where they
 * stand and how they lean.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>The showroom models of Ironvale's spells and of the flare that both factions have.</summary>
internal static class IronvaleSpells
{
    /// <summary>A lit ship's flare.</summary>
    public static void Flare(MeshBuilder m)
    {
        m.PaintHeight = 1.2f;
        // The flare leans about the middle of its foot, and the flame has to stay in this block to
        // lean with it.
        using (m.At(TurnZ(-18)))
        {
            // Each drum starts where the last one ends: .12, .42, .52 and .74. A change to one
            // height moves all that follow. The flame starts at .80, just inside the top at .81.
            m.Drum(0, 0, 0, .17f, .12f, Dark, 12, .03f);
            m.Drum(0, .12f, 0, .155f, .30f, Orange, 12, .02f);
            m.Drum(0, .42f, 0, .165f, .10f, Cream, 12, .02f);
            m.Drum(0, .52f, 0, .155f, .22f, Orange, 12, .02f);
            m.Drum(0, .74f, 0, .12f, .07f, Dark, 12, .02f);
            using (m.Glowing(.6f))
            {
                m.Lathe([(.07f, .80f), (.20f, .92f), (.23f, 1.04f), (.17f, 1.20f), (.08f, 1.36f), (0, 1.52f)], 9, Hex(0xFFE9A0), Hex(0xFFD060), Hex(0xFFB038),
                    Hex(0xFF8A20), Hex(0xF56A14));
                foreach ((float x, float y, float r) in (ReadOnlySpan<(float, float, float)>)
                [
                    (-.34f, 1.06f, .05f), (.36f, 1.16f, .06f), (-.27f, 1.36f, .04f), (.25f, 1.44f, .035f),
                ])
                    m.Pebble(V(x, y, 0), V(r, r * 1.6f, r), Hex(0xFFC247), 1.2f, 4, 3);
            }
        }
    }

    /// <summary>A ship's bell.</summary>
    public static void AllHands(MeshBuilder m)
    {
        m.PaintHeight = 1.6f;
        m.Box(0, 0, 0, 1.10f, .10f, .34f, Wood, .03f);
        // The posts start inside the base board, whose top is at .10, and lean inwards up to the
        // beam.
        foreach (int side in BothSides)
            m.Rod(V(side * .46f, .08f, 0), V(side * .40f, 1.36f, 0), .05f, Plank, 7);

        m.Rod(V(-.54f, 1.36f, 0), V(.54f, 1.36f, 0), .065f, Teal, 8);
        using (m.At(TurnZ(16) * Move(0, 1.26f, 0)))
        {
            // The crown is at the origin and the mouth hangs at -.66, so the turn by 16 degrees
            // swings the bell about the point it hangs from. The clapper and its rope share the
            // block and swing along.
            m.Lathe([(.34f, -.66f), (.37f, -.62f), (.28f, -.42f), (.22f, -.18f), (.15f, -.04f), (0, 0)], 14, Brass * .8f, Brass * 1.1f,
                Brass, Brass, Brass * 1.1f);
            m.Ball(V(-.05f, -.70f, 0), .085f, Dark, 8, 5);
            m.Rod(V(-.05f, -.76f, 0), V(-.02f, -.98f, .02f), .022f, Rope, 6);
            m.Ball(V(-.02f, -1.0f, .02f), .045f, Orange, 7, 4);
        }
    }

    /// <summary>The big pot, and the ladle to match.</summary>
    public static void Soup(MeshBuilder m)
    {
        m.PaintHeight = 1.2f;
        // The outline climbs the outside to the rim at .66, crosses it and goes down the inside to
        // .58. The last, darker colour is the inner wall.
        m.Lathe([(.30f, 0), (.50f, .08f), (.56f, .34f), (.52f, .56f), (.60f, .60f), (.60f, .66f), (.50f, .66f), (.48f, .58f)], 14, Copper * .8f, Copper,
            Copper * 1.08f, Brass, Brass, Brass, Copper * .6f);
        // The soup's surface is at .58, where the inner wall ends. Its radius of .49 exceeds the
        // wall's .48, so no gap shows.
        m.Drum(0, .50f, 0, .49f, .08f, Hex(0xE8892B), 14, 0);
        foreach ((float x, float z, Vector3 c) in (ReadOnlySpan<(float, float, Vector3)>)
        [
            (-.2f, .14f, Hex(0x7FA044)), (.16f, .24f, Hex(0xF2B13C)), (.05f, -.1f, Cream), (-.06f, .32f, Orange),
        ])
            m.Box(x, .565f, z, .12f, .05f, .12f, c, .01f);

        foreach (int side in BothSides)
            m.Pipe(.035f, Dark, V(side * .55f, .5f, .12f), V(side * .74f, .46f, .1f), V(side * .74f, .46f, -.1f), V(side * .55f, .5f, -.12f));

        m.Rod(V(.1f, .58f, -.05f), V(.46f, 1.22f, -.22f), .035f, Wood, 7);
        m.Ball(V(.47f, 1.24f, -.22f), .06f, Teal, 8, 5);
        // Three puffs of steam, smaller the higher they are, with different seeds so that they
        // don't look alike.
        m.Blob(V(-.16f, .92f, 0), V(.17f, .15f, .17f), Hex(0xE6E4DC), White, 3, .08f);
        m.Blob(V(-.02f, 1.16f, .04f), V(.13f, .12f, .13f), Hex(0xE6E4DC), White, 5, .08f);
        m.Blob(V(-.20f, 1.32f, .02f), V(.09f, .08f, .09f), Hex(0xE6E4DC), White, 7, .08f);
    }

    /// <summary>A crate that hangs from an umbrella.</summary>
    public static void FallingCrate(MeshBuilder m)
    {
        m.PaintHeight = 1.6f;
        // Only the crate tilts; the umbrella and the ropes stay outside this block and hang
        // straight.
        using (m.At(TurnZ(-9) * TurnY(-8)))
        {
            Planks(m, .78f);
            m.Box(0, .28f, .375f, .36f, .24f, .03f, Teal, .01f);
            m.Box(0, .37f, .385f, .24f, .06f, .03f, Cream, 0);
        }

        // Keep this even: the colours alternate, and with an odd number the last panel would match
        // the first one beside it.
        int n = 10;
        for (int i = 0; i < n; i++)
        {
            float a = i * 360f / n, b = (i + 1) * 360f / n;
            // The .06 moves the axis of the umbrella off the middle of the crate; the stick and
            // the ropes repeat it.
            Vector3 At(float angle, float r, float y) => V(Cos(angle) * r + .06f, y, Sin(angle) * r);
            Vector3 c = i % 2 == 0 ? Orange : Cream;
            m.Sheet(At(b, .66f, 1.36f), At(a, .66f, 1.36f), At(a, .44f, 1.60f), At(b, .44f, 1.60f), c);
            m.Sheet(At(b, .44f, 1.60f), At(a, .44f, 1.60f), At(a, .02f, 1.74f), At(b, .02f, 1.74f), c);
        }

        m.Rod(V(.06f, 1.70f, 0), V(.06f, 1.84f, 0), .03f, Wood, 6);
        // The lower ends follow the tilt of the crate, since .15 is close to the slope of 9
        // degrees: a rope at x -.34 starts at .851 and one at .34 at .749.
        foreach ((float x, float z) in (ReadOnlySpan<(float, float)>)[(-.34f, .34f), (.34f, .34f), (.34f, -.34f), (-.34f, -.34f)])
            m.Rod(V(x, .80f - x * .15f, z), V(x * 1.5f + .06f, 1.38f, z * 1.5f), .016f, Rope, 5);
    }

    private static void Planks(MeshBuilder m, float size)
    {
        float h = size / 2;
        // The inner box is only .93 of the size, so the four posts and eight rails of the frame
        // stand out from it.
        m.Box(0, 0, 0, size * .93f, size * .93f, size * .93f, Plank, .02f);
        foreach (int a in BothSides)
        {
            foreach (int b in BothSides)
                m.Box(a * h * .94f, -.01f, b * h * .94f, size * .15f, size * .98f, size * .15f, Wood, .025f);

            m.Box(0, -.01f, a * h * .95f, size, size * .14f, size * .12f, Wood, .02f);
            m.Box(0, size * .84f, a * h * .95f, size, size * .14f, size * .12f, Wood, .02f);
            m.Box(a * h * .95f, -.01f, 0, size * .12f, size * .14f, size, Wood, .02f);
            m.Box(a * h * .95f, size * .84f, 0, size * .12f, size * .14f, size, Wood, .02f);
        }
    }

    /// <summary>Parcels with wings.</summary>
    public static void AirMail(MeshBuilder m)
    {
        m.PaintHeight = 1.8f;
        foreach ((float x, float y, float z, float turn, float lean, float size,
            Vector3 band) in (ReadOnlySpan<(float, float, float, float, float, float, Vector3)>)
            [
                (-.40f, .95f, -.1f, -18f, -16f, .92f, Orange), (.42f, 1.05f, -.2f, 14f, 12f, .78f, Teal), (-.28f, .16f, .15f, 10f, 10f, .80f, Teal),
                (.36f, .20f, .2f, -14f, -12f, 1f, Orange),
            ])
        {
            // Size comes first, so x, y and z aren't scaled. The parcel then leans, turns and
            // moves, in that order.
            using (m.At(Size(size) * TurnZ(lean) * TurnY(turn) * Move(x, y, z)))
            {
                Parcel(m, .56f, .42f, .46f, Hex(0xC79A62), band);
                // The wings start at .26, inside the parcel's side at .28, so no gap shows.
                foreach (int side in BothSides)
                    m.Sheet(V(side * .26f, .30f, 0), V(side * .26f, .44f, -.05f), V(side * .56f, .68f, -.12f), V(side * .50f, .40f, -.04f), White, Cream);
            }
        }
    }

    private static void Parcel(MeshBuilder m, float w, float h, float d, Vector3 paper, Vector3 band)
    {
        m.Box(0, 0, 0, w, h, d, paper, .03f);
        // The band is a slightly larger box through the whole parcel. It starts .006 below and
        // ends .008 above, and stands out .007 at the front and back, so it shows on all four
        // faces it goes round.
        m.Box(-w * .22f, -.006f, 0, w * .14f, h + .014f, d + .014f, band, .01f);
        m.Box(w * .18f, h * .30f, d / 2, w * .40f, h * .42f, .02f, Cream, 0);
        // The stamp's centre is .008 further out than the label's, which keeps it in front.
        m.Box(w * .28f, h * .54f, d / 2 + .008f, w * .12f, h * .14f, .02f, Teal, 0);
    }

    /// <summary>An oilskin hat in a bank of fog.</summary>
    public static void Fog(MeshBuilder m)
    {
        m.PaintHeight = 0;
        // The first five puffs rest about on the ground, as r * .82 is close to y, and the last
        // two lie on top of them.
        foreach ((float x, float y, float z, float r, int seed) in (ReadOnlySpan<(float, float, float, float, int)>)
        [
            (-.50f, .24f, .1f, .30f, 1), (-.12f, .30f, .24f, .36f, 2), (.34f, .26f, .16f, .33f, 3), (.64f, .20f, 0f, .22f, 4), (-.74f, .18f, 0f, .20f, 5),
            (.10f, .50f, -.1f, .36f, 6), (-.34f, .52f, -.12f, .28f, 7),
        ])
        {
            m.Blob(V(x, y, z), V(r, r * .82f, r), Hex(0xA9B8C8), Hex(0xF2F5F8), seed, .07f, 2);
        }

        // The brim is at about .75, below the top of the sixth puff at about .795, so the hat
        // sinks into the fog.
        m.Lathe([(.02f, .76f), (.40f, .74f), (.42f, .78f), (.22f, .84f), (.19f, 1.02f), (.10f, 1.10f), (0, 1.12f)], 12, Oilskin * .8f, Oilskin, Oilskin,
            Oilskin * .92f, Oilskin, Oilskin);
    }

    /// <summary>A harbour light in a cage.</summary>
    public static void Beacon(MeshBuilder m)
    {
        m.PaintHeight = 1.6f;
        m.Drum(0, 0, 0, .30f, .12f, Stone, 10, .04f);
        m.Drum(0, .12f, 0, .09f, .62f, Wood, 8, .02f);
        m.Drum(0, .74f, 0, .30f, .10f, Teal, 10, .03f);
        using (m.Glowing(.8f))
            m.Drum(0, .84f, 0, .20f, .40f, Hex(0xFFD880), 10, 0);

        // Cos and Sin take degrees, so five bars stand 72 apart. Their inner side is at .24 - .03
        // = .21, just clear of the light's .20.
        for (int i = 0; i < 5; i++)
            m.Rod(V(Cos(i * 72) * .24f, .84f, Sin(i * 72) * .24f), V(Cos(i * 72) * .24f, 1.26f, Sin(i * 72) * .24f), .03f, Brass, 6);

        m.Dome(V(0, 1.24f, 0), .34f, .26f, 10, Orange, Orange, Cream, Orange);
        m.Ball(V(0, 1.54f, 0), .06f, Brass, 8, 5);
    }

    /// <summary>A paper pinwheel.</summary>
    public static void Wind(MeshBuilder m)
    {
        m.PaintHeight = 0;
        m.Rod(V(0, 0, 0), V(0, .98f, 0), .045f, Wood, 8);
        // The wheel sits .06 to the front, so it clears the stick, whose radius is .045.
        using (m.At(Move(0, .98f, .06f)))
            Pinwheel(m);
    }

    /// <summary>Its axis is z.</summary>
    internal static void Pinwheel(MeshBuilder m)
    {
        for (int i = 0; i < 6; i++)
        {
            // A blade goes from its tip at a to its edge at a + 52, 8 degrees short of the next
            // tip. The edge lies .12 further to the front than the tip, which gives the blade its
            // pitch.
            float a = i * 60 + 12;
            Vector3 tip = V(Cos(a) * .56f, Sin(a) * .56f, 0), edge = V(Cos(a + 52) * .46f, Sin(a + 52) * .46f, .12f);
            m.Sheet(Vector3.Zero, tip, edge, V(Cos(a + 40) * .10f, Sin(a + 40) * .10f, .10f), i % 2 == 0 ? Orange : Cream, Teal);
        }

        // The hub is turned from the y axis to the z axis and reaches from z .02 to .10.
        using (m.At(TurnX(90) * Move(0, 0, .02f)))
            m.Drum(0, 0, 0, .08f, .08f, Brass, 10, .02f);
    }

    /// <summary>An accordion.</summary>
    public static void Shanty(MeshBuilder m)
    {
        m.PaintHeight = 1.2f;
        using (m.At(TurnZ(8) * Move(0, .62f, 0)))
        {
            for (int i = -3; i <= 3; i++)
            {
                // Seven folds make an arch: the middle one is upright and raised by .15, and the
                // outer ones lean 21 degrees and aren't raised. The end boxes carry the fan on at
                // 26 degrees.
                using (m.At(TurnZ(i * -7) * Move(i * .115f, .05f * (3 - Math.Abs(i)), 0)))
                    m.Box(0, -.30f, 0, .095f, .60f, .42f, i % 2 == 0 ? Cream : Orange, .02f, closed: true);
            }

            foreach (int side in BothSides)
            {
                using (m.At(TurnZ(side * -26) * Move(side * .50f, -.04f, 0)))
                {
                    m.Box(0, -.36f, 0, .16f, .72f, .52f, Teal, .04f, LightTeal, closed: true);
                    // The buttons are centred at .085, just past the box's side at .08, so about
                    // half of each shows.
                    for (int i = 0; i < 3; i++)
                        m.Ball(V(side * .085f, -.18f + i * .17f, .10f), .040f, Brass, 7, 4);
                }
            }
        }

        foreach ((float x, float y, Vector3 colour) in (ReadOnlySpan<(float, float, Vector3)>)
        [
            (-.40f, 1.22f, Oilskin), (.06f, 1.42f, Orange), (.46f, 1.20f, LightTeal),
        ])
        {
            m.Pebble(V(x, y, 0), V(.075f, .055f, .05f), colour, 2, 8, 5);
            // The stem starts inside the right edge of the note's head, and the flag hangs from
            // the stem's upper end.
            m.Rod(V(x + .062f, y, 0), V(x + .062f, y + .26f, 0), .016f, colour, 5);
            m.Horn(V(x + .062f, y + .26f, 0), V(.03f, .03f), V(x + .15f, y + .15f, 0), V(.02f, .02f), colour);
        }
    }

    /// <summary>Three hats on three pegs.</summary>
    public static void Volunteers(MeshBuilder m)
    {
        m.PaintHeight = 1.4f;
        m.Box(0, 0, -.06f, 1.50f, .10f, .40f, Wood, .03f);
        m.Box(0, .86f, -.14f, 1.50f, .26f, .07f, Plank, .02f);
        foreach (int side in BothSides)
            m.Box(side * .66f, .08f, -.14f, .10f, 1.10f, .10f, Wood, .02f);

        for (int i = -1; i <= 1; i++)
        {
            // Each hat is shrunk and tipped before it is moved to its place, and the outer two
            // lean 9 degrees to either side.
            using (m.At(Size(.78f) * TurnX(52) * TurnZ(i * -9) * Move(i * .47f, .92f, .02f)))
                Gear.OilskinHat(m, Oilskin);
            foreach (int side in BothSides)
            {
                m.Pebble(V(i * .47f + side * .085f, .155f, .08f), V(.075f, .065f, .12f), Leather * .9f, 3, 8, 4, Leather * 1.2f);
                // The leg of the boot starts at .16, inside the foot that ends at .22, and sits
                // further back, so the toe sticks out in front.
                m.Drum(i * .47f + side * .085f, .16f, .02f, .072f, .20f, Teal, 8, .015f, Ink);
            }
        }
    }
}
