/*
 * Builds the hall for Skarn in two models that share the same coordinates: Build makes what stands
 * in it, Reflection makes its image below the floor. Both call Furnishings, so the image matches
 * the hall. Joints and carpet lie in the floor itself and are made by Build alone. Build marks
 * materials and adds light once all shapes exist, whereas Reflection replaces colour and glow of
 * every corner at the end. Most heights count from FLOOR, but lamps, tubes, windows and the seal
 * also use absolute ones.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// Where crates land for Skarn: a dark hall whose polished floor mirrors counters, tubes and evening windows. The floor itself has no faces but its
/// joints; below it lies the hall upside down, in colours mixed with the stone's.
/// </summary>
internal static class DispatchHall
{
    private const float FLOOR = -.3f, BACK = -6, PITCH = 1.7f;

    /// <summary>How much of its image the floor shows at its far end, and how fast that fades with the height of what is mirrored.</summary>
    private const float REFLECTION = .2f, FADING = .07f;

    /// <summary>The glow that shows a colour as it is.</summary>
    private const float EVEN = .3f;

    /// <summary>
    /// Joints repeats this number for its long bars, so a new stone colour has to be set there too.
    /// </summary>
    private static readonly Vector3 s_Stone = Hex(0x46527A);

    public static void Build(MeshBuilder m)
    {
        m.PaintHeight = 0;
        Furnishings(m);
        Joints(m);
        Carpet(m);
        Weathering.MarkMaterials(m, isClose: true);
        // The first two lights are at the desk lamps and the next two just below the pendants.
        // They are typed in, not derived, so they must follow when Counter or Pendant moves.
        LampLight.Shine(m, V(.66f, .68f, .8f), (V(-3.1f, .95f, -3.2f), 1), (V(3.1f, .95f, -3.2f), 1),
            (V(-1.86f, 1.9f, -3.9f), 1.6f), (V(1.86f, 1.9f, -3.9f), 1.6f), (V(0, 3, 1), 4));
        CargoCrates.TrimStage(m);
    }

    /// <summary>What the floor mirrors.</summary>
    public static void Reflection(MeshBuilder m)
    {
        m.PaintHeight = 0;
        // The height is negated first and then lowered by .6, so y becomes -y - .6: the floor at
        // -.3 stays in place, and .7 goes to -1.3, one unit below it. In the other order the floor
        // itself would move.
        using (m.At(Matrix4x4.CreateScale(1, -1, 1) * Move(0, FLOOR * 2, 0)))
            Furnishings(m);
        CargoCrates.TrimStage(m);
        // This runs after the trim, over the corners present then. It changes colour and glow but
        // no position, on which the share depends.
        for (int i = 0; i < m.Corners.Count; i++)
            m.Corners[i] = Mirrored(m.Corners[i]);
    }

    /// <summary>No light or shade falls on it, so that the stone stays one even surface with a faint image.</summary>
    private static Corner Mirrored(Corner corner)
    {
        // The image fades with depth below the floor: one unit down leaves .2 - .07 = .13 of the
        // colour. From about 2.86 on nothing is left but stone, and the maximum keeps the share
        // from going negative.
        float share = MathF.Max(REFLECTION - (FLOOR - corner.Position.Y) * FADING, 0);
        return corner with { Colour = Mix(s_Stone, corner.Colour, share), Glow = EVEN };
    }

    /// <summary>
    /// Whatever is added here appears in the floor as well; what must not be mirrored belongs in
    /// Build.
    /// </summary>
    private static void Furnishings(MeshBuilder m)
    {
        BackWall(m);
        Podium(m);
        foreach (int side in BothSides)
        {
            Barrier(m, side);
            Counter(m, side);
            Tube(m, side * 3.75f);
            Pendant(m, side * 1.86f, -3.9f);
        }

        Archive(m);
    }

    /// <summary>Brass inlays between the slabs.</summary>
    private static void Joints(MeshBuilder m)
    {
        for (int i = -7; i <= 7; i++)
            m.Box(i * 1.3f, FLOOR - .01f, -.5f, .016f, .012f, 11, Hex(0x46527A), 0);
        for (int i = 0; i < 8; i++)
            m.Box(0, FLOOR - .01f, 4.2f - i * 1.3f, 20, .012f, .016f, Hex(0x46527A), 0);
        // The whole-number division gives the row and the remainder the column: i = 20 is row 1,
        // column 6, thus x = 0 and z = 2.9, where two bars cross. The gold squares rise .006 above
        // the floor and the bars .002, so the squares stay on top.
        for (int i = 0; i < 8 * 14; i++)
        {
            using (m.At((i % 14 - 6.5f) * 1.3f + .65f, FLOOR - .008f, 4.2f - i / 14 * 1.3f, 45))
                m.Box(0, 0, 0, .11f, .014f, .11f, Gold * .6f, 0);
        }
    }

    private static void Carpet(MeshBuilder m)
    {
        // The three layers end .02, .03 and .032 above the floor. These steps keep their upper
        // faces apart, and the wider gold one shows as a rim of .1.
        m.Box(0, FLOOR - .01f, -.8f, 3.1f, .03f, 10.4f, Gold * .85f, 0);
        m.Box(0, FLOOR, -.8f, 2.9f, .03f, 10.4f, Crimson * .8f, 0);
        foreach (int side in BothSides)
            m.Box(side * 1.27f, FLOOR + .002f, -.8f, .05f, .03f, 10.4f, Gold * .85f, 0);
    }

    /// <summary>
    /// The layers add up to .3 above FLOOR, so the top is at 0, where the crate stands.
    /// </summary>
    private static void Podium(MeshBuilder m)
    {
        m.Drum(0, FLOOR, 0, 1.9f, .1f, DarkSlate * .7f, 8);
        using (m.Glowing())
            m.Drum(0, FLOOR + .1f, 0, 1.82f, .05f, Ice * .8f, 8, .01f);
        m.Drum(0, FLOOR + .15f, 0, 1.84f, .12f, Slate * .8f, 8, .03f, LightSlate * .4f);
        m.Drum(0, FLOOR + .26f, 0, 1.56f, .022f, Gold * .8f, 8, 0);
        m.Drum(0, FLOOR + .27f, 0, 1.5f, .03f, LightSlate * .44f, 8, .01f);
    }

    /// <summary>Brass posts with a velvet rope, along the carpet.</summary>
    private static void Barrier(MeshBuilder m, int side)
    {
        for (int i = 1; i < 4; i++)
        {
            Vector3 post = V(side * 2.2f, FLOOR, .55f - i * PITCH * .84f), hook = post + V(0, .66f, 0);
            using (m.At(post))
                m.Lathe([(.18f, 0), (.18f, .04f), (.06f, .09f), (.034f, .14f), (.034f, .68f), (.06f, .7f), (.06f, .74f)], 12, Gold * .9f);
            m.Ball(post + V(0, .8f, 0), .08f, Gold * 1.1f);
            if (i == 3)
                continue;
            Vector3 next = hook - V(0, 0, PITCH * .84f);
            for (int k = 0; k < 6; k++)
                m.Rod(Sagging(hook, next, k / 6f), Sagging(hook, next, (k + 1) / 6f), .038f, Crimson * 1.3f, 7, bevel: 0);
        }
    }

    /// <summary>
    /// The drop is 0 at both ends, so the rope meets its hooks, and greatest half way, at .225.
    /// </summary>
    private static Vector3 Sagging(Vector3 from, Vector3 to, float t) => Vector3.Lerp(from, to, t) - V(0, .9f * t * (1 - t), 0);

    /// <summary>A counter with a lamp, a stamp and today's forms.</summary>
    private static void Counter(MeshBuilder m, int side)
    {
        // The turn and the places on top change sign with the side, so the lamp is always at the
        // end nearer the middle of the hall. The top is at .86, from which lamp, papers and stamp
        // start.
        using (m.At(side * 3.75f, FLOOR, -3.5f, side * -18))
        {
            m.Box(0, 0, 0, 2.1f, .08f, .84f, Gunmetal * 1.3f, .01f);
            m.Box(0, .08f, 0, 2, .68f, .76f, DarkSlate * 1.15f, .04f);
            for (int i = -1; i <= 1; i++)
            {
                m.Box(i * .63f, .15f, .385f, .52f, .5f, .03f, Slate * .95f, .02f);
                SkarnParts.Chevron(m, i * .63f, .46f, .41f, .15f, Gold);
            }

            m.Box(0, .76f, 0, 2.2f, .035f, .94f, Gold * .9f, 0);
            m.Box(0, .79f, 0, 2.2f, .07f, .94f, Hex(0x7A4A3C), .02f, Hex(0x8E5A46));
            m.Box(0, .85f, .1f, 1.1f, .02f, .6f, Crimson * .8f, 0);
            DeskLamp(m, side * -.74f);
            Papers(m, side * .66f, side < 0 ? 5 : 14);
            Stamp(m, side * .16f);
        }
    }

    private static void DeskLamp(MeshBuilder m, float x)
    {
        using (m.At(x, .86f, 0))
        {
            m.Drum(0, 0, 0, .13f, .04f, Gold, 10, .015f);
            m.Rod(V(0, .03f, 0), V(0, .42f, -.04f), .02f, Gold, 6);
            m.Loft([Shade(-.24f), Shade(.24f)], Hex(0x2E9A78), Hex(0x3DB890), Hex(0x2E9A78));
            using (m.Glowing(1))
                m.Box(0, .37f, .02f, .42f, .03f, .12f, Warm, 0, closed: true);
        }
    }

    /// <summary>The cross-section of the glass over a lamp.</summary>
    private static Vector3[] Shade(float x) => [V(x, .39f, .15f), V(x, .5f, .07f), V(x, .5f, -.07f), V(x, .39f, -.15f)];

    private static void Papers(MeshBuilder m, float x, int sheets)
    {
        for (int i = 0; i < sheets; i++)
        {
            using (m.At(x + (Chance(i, 8) - .5f) * .06f, .86f + i * .05f, 0, (Chance(i, 3) - .5f) * 26))
                m.Box(0, 0, 0, .42f, .045f, .3f, i % 4 == 2 ? Crimson * 1.2f : i % 2 == 0 ? Paper : Bone, 0, closed: true);
        }
    }

    private static void Stamp(MeshBuilder m, float x)
    {
        m.Box(x + .2f, .86f, .26f, .2f, .05f, .14f, Gunmetal * 1.4f, .01f, Hex(0x9C3040));
        m.Box(x, .87f, .24f, .16f, .06f, .11f, Wax, .01f);
        using (m.At(x, .93f, .24f))
            m.Lathe([(.035f, 0), (.03f, .09f), (.07f, .15f), (.055f, .22f), (0, .24f)], 8, Hex(0x8A5434));
    }

    /// <summary>Pneumatic post: brass with a glass length, behind which a capsule waits.</summary>
    private static void Tube(MeshBuilder m, float x)
    {
        foreach (int side in BothSides)
        {
            // The pipe runs on behind the glass. Glass and capsule are only wider sleeves, .115
            // and .125 against .1, so the capsule shows without any transparency. Two of the rings
            // cover the ends of the glass.
            float pipe = x + side * .17f, glass = side < 0 ? .95f : 1.7f;
            m.Drum(pipe, FLOOR, BACK + .3f, .1f, 5, Brass * .8f, 10, 0);
            using (m.Glowing(.5f))
                m.Drum(pipe, glass, BACK + .3f, .115f, .62f, Ice * .62f, 10, 0);
            m.Drum(pipe, glass + .16f, BACK + .3f, .125f, .26f, side < 0 ? Crimson * 1.4f : Bone, 10, .02f, closed: true);
            foreach (float ring in (ReadOnlySpan<float>)[.2f, glass - .05f, glass + .6f, 2.75f])
                m.Drum(pipe, ring, BACK + .3f, .14f, .08f, Gold * 1.1f, 10, .02f, closed: true);
        }
    }

    private static void Pendant(MeshBuilder m, float x, float z)
    {
        m.Rod(V(x, 2.35f, z), V(x, 5, z), .014f, Gunmetal, 5);
        using (m.At(x, 2.06f, z))
            m.Lathe([(.3f, 0), (.27f, .08f), (.1f, .22f), (.05f, .32f), (0, .34f)], 12, Crimson, Crimson * 1.2f, Gold, Gold);
        using (m.Glowing(1))
            m.Pebble(V(x, 2.07f, z), V(.17f, .1f, .17f), Warm, 2, 10, 5);
    }

    /// <summary>Shelves of files that nobody has read yet, at both ends of the hall.</summary>
    private static void Archive(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            using (m.At(side * 6.35f, FLOOR, BACK + .75f, side * -24))
            {
                m.Box(0, 0, -.2f, 2.2f, 3.2f, .1f, Gunmetal * 1.2f, 0);
                for (int shelf = 0; shelf < 5; shelf++)
                {
                    m.Box(0, shelf * .72f, 0, 2.2f, .07f, .5f, Slate * .8f, .01f);
                    for (int i = 0; i < 7 && shelf < 4; i++)
                    {
                        // As 5 and 7 have no common factor, exactly one of the seven files on a
                        // shelf is crimson: on the lowest shelf at the right it is i = 4, as 20 +
                        // 0 + 1 = 21.
                        Vector3 colour = (i * 5 + shelf * 3 + side) % 7 is 0 ? Crimson * 1.2f : (i + shelf) % 3 is 0 ? Slate : Bone * .8f;
                        m.Box(i * .3f - .9f, shelf * .72f + .07f, .02f, .26f, .4f + .12f * Chance(i, shelf + side), .4f, colour, .01f);
                        m.Box(i * .3f - .9f, shelf * .72f + .2f, .225f, .15f, .12f, .01f, Paper, 0);
                    }
                }
            }
        }
    }

    private static void BackWall(MeshBuilder m)
    {
        m.Box(0, FLOOR, BACK - .3f, 26, 12, .2f, Hex(0x2C3650), 0);
        m.Box(0, FLOOR, BACK, 26, .34f, .12f, Hex(0x54415C), .03f, Gold * .8f);
        for (int i = -4; i <= 4; i++)
        {
            if (i is not 0)
            {
                // Pilasters stand at 1.25, 3.75, 6.25 and 8.75 on both sides, and the windows at
                // 2.5, 5 and 7.5 between them. The middle stays free for the seal, so 0 gets no
                // pilaster, and -1 to 1 no window.
                float x = (i - MathF.Sign(i) * .5f) * 2.5f;
                m.Box(x, FLOOR, BACK, .4f, 6, .18f, Slate * .75f, .04f);
                m.Box(x, FLOOR, BACK + .02f, .54f, .42f, .24f, LightSlate * .6f, .04f);
            }

            if (i is < -1 or > 1)
                Window(m, (i - MathF.Sign(i)) * 2.5f, i);
        }

        Seal(m);
    }

    /// <summary>The sign of the house on a lit panel.</summary>
    private static void Seal(MeshBuilder m)
    {
        m.Box(0, FLOOR + .34f, BACK - .05f, 2.06f, 6, .08f, Hex(0x6A2434), 0);
        foreach (int side in BothSides)
            m.Pane(side * .98f, FLOOR + .34f, BACK + .01f, .05f, 6, .04f, Ice * .8f, .6f);
        m.Rod(V(0, 1.8f, BACK), V(0, 1.8f, BACK + .12f), .92f, Gold, 8, bevel: .04f);
        m.Rod(V(0, 1.8f, BACK + .08f), V(0, 1.8f, BACK + .17f), .8f, Crimson * 1.15f, 8, bevel: .03f);
        SkarnParts.Chevron(m, 0, 2.2f, BACK + .2f, .55f, Paper);
        SkarnParts.Chevron(m, 0, 1.78f, BACK + .2f, .55f, Paper);
    }

    /// <summary>The evening behind it is warm, as nobody goes home on time: in the towers across the street the lights are on.</summary>
    private static void Window(MeshBuilder m, float x, int seed)
    {
        const float WIDTH = 1.7f, SILL = .36f, HEIGHT = 3.4f;
        using (m.Glowing(.3f))
        {
            // Remembers where the corners of the sky begin. The towers come after the painting, so
            // they keep their own colours.
            int sky = m.Corners.Count;
            for (int i = 0; i < 4; i++)
                m.Quad(Pane(-1, i), Pane(1, i), Pane(1, i + 1), Pane(-1, i + 1), White);
            // Corners are already in their final place here, upside down in the reflection. The
            // distance from the floor is the same in both cases: the sill at .36 and its image at
            // -.96 are both .66 away, which gives 0.
            m.PaintFrom(sky, corner => Evening((MathF.Abs(corner.Position.Y - FLOOR) + FLOOR - SILL) / HEIGHT));
            for (int tower = 0; tower < 4; tower++)
                Tower(m, x - WIDTH * .375f + tower * WIDTH / 4, SILL, WIDTH / 4, .5f + Chance(tower, seed) * 1.1f, seed + tower);
        }

        Vector3 Pane(int side, int row) => V(x + side * WIDTH / 2, SILL + row * HEIGHT / 4, BACK - .06f);

        foreach (int side in BothSides)
            m.Box(x + side * WIDTH / 2, SILL, BACK, .08f, HEIGHT, .12f, Bone * .8f, 0);
        m.Box(x, SILL - .08f, BACK + .04f, WIDTH + .2f, .1f, .24f, Bone * .8f, .02f);
        m.Box(x, SILL, BACK, .045f, HEIGHT, .06f, Bone * .7f, 0);
        for (int i = 1; i < 4; i++)
            m.Box(x, SILL + i * .88f, BACK, WIDTH, .045f, .06f, Bone * .7f, 0);
    }

    /// <summary>
    /// Expects 0 at the sill to 1 at the top. Both halves give the same pink at .4, so no edge
    /// shows there.
    /// </summary>
    private static Vector3 Evening(float height) =>
        height < .4f ? Mix(Hex(0xFFC08A), Hex(0xE07A78), height / .4f) : Mix(Hex(0xE07A78), Hex(0x46508E), (height - .4f) / .6f);

    private static void Tower(MeshBuilder m, float x, float foot, float width, float height, int seed)
    {
        Vector3 wall = Mix(Hex(0x5A4470), Hex(0x86587A), Chance(seed, 1));
        m.Box(x, foot, BACK - .05f, width * .94f, height, .02f, wall, 0);
        // A row is added only if its full .16 fits below the roof: a tower of .5 gets three rows,
        // and the topmost ends at .45.
        for (int i = 0; i < height / .16f - 1; i++)
        {
            for (int k = -1; k <= 1; k++)
            {
                // The term i * 3 + k differs for each window of a tower. Hall and image are built
                // separately, so what is lit must depend on such numbers alone to match in both.
                if (Chance(i * 3 + k, seed) > .45f)
                    m.Box(x + k * width * .27f, foot + .06f + i * .16f, BACK - .035f, width * .14f, .07f, .01f, Hex(0xFFDC9A), 0);
            }
        }
    }
}
