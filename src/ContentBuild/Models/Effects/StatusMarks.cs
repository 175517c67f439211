using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// The signs above units, upright in the x-y plane. A status is a badge with a white picture, and an arrow that points up if it helps the unit and down
/// if it hampers it. Its frame and arrow are blue if that is good for the player, and red if it is bad. An order is a glowing stroke with a dark outline.
/// </summary>
internal sealed class StatusMarks : IModelSource
{
    private const float STROKE = .07f;
    private const float OUTLINE = .075f;

    /// <summary>Metres. Half a stroke of a picture is this fraction of it.</summary>
    private const float BADGE_RADIUS = .5f, PICTURE_STROKE = .12f;

    private const int HELPS = 0x1F9D55, GOOD_FRAME = 0x3CB4FF, BAD_FRAME = 0xFF3A30;
    private const int SLEEPS = 0x4B4FC8, SLOWS = 0x2C6FDC, EXPOSES = 0xC42E78, LURES = 0xE87A12, CUTS_OFF = 0xC98A00, TURNS = 0x128A94;

    /// <summary>Corners of the badges, and what those need more in size that are pointed or have a picture with more parts.</summary>
    private const int DIAMOND = 4, ROUND = 10, LARGE = 12;
    private const float POINTED = 1.3f, DETAILED = 1.2f;

    public IEnumerable<ModelRecipe> Models =>
    [
        // A tick: they have understood. It must not look like a warning.
        Mark("Order", 0x2BF0FF, [V(-.26f, .3f), V(-.07f, .1f), V(.3f, .56f)]),
        Mark("Down", 0x2BF0FF, [V(0, .7f), V(0, .02f)], [V(-.26f, .3f), V(0, 0), V(.26f, .3f)]),

        // They circle above the heads of the stunned, who are about as wide as high.
        new("FX_DizzyStars", static m =>
        {
            const int STARS = 3;
            m.PaintHeight = 0;
            for (int i = 0; i < STARS; i++)
            {
                using (m.At(TurnX(-90) * Move(.62f, .3f, 0) * TurnY(i * 360 / STARS)))
                {
                    Star(m, V(0, 0, 0), .42f, Ink);
                    using (m.Glowing(.42f))
                        Star(m, V(0, 0, .04f), .3f, Hex(0xFFD23C));
                }
            }
        }),
        .. Badge("Sleep", SLEEPS, ROUND, [V(-.38f, .42f), V(.38f, .42f), V(-.38f, -.42f), V(.38f, -.42f)]),

        .. Badge("Slow", SLOWS, LARGE, static m => Snail(m)),

        // The crack ends within the shield. Two halves would look like two commas.
        .. Badge("Weak", EXPOSES, LARGE, static m =>
        {
            using (m.At(Size(1.35f)))
                Shield(m);
            Draw(m, [[V(.14f, .84f), V(-.16f, .36f), V(.16f, .06f), V(-.04f, -.4f)]], .1f, .12f, Ink);
        }),

        // A magnet. An exclamation mark would look like the sign of a squad in danger.
        .. Badge("Taunt", LURES, ROUND, static m =>
        {
            Draw(m, [[V(-.36f, .5f), V(-.36f, -.08f), V(-.25f, -.36f), V(0, -.48f), V(.25f, -.36f), V(.36f, -.08f), V(.36f, .5f)]],
                .15f, .06f, Hex(0xFFFFFF));
            Draw(m, [[V(-.54f, .24f), V(-.18f, .24f)], [V(.18f, .24f), V(.54f, .24f)]], .05f, .08f, Hex(LURES));
        }),
        .. Badge("Bolt", CUTS_OFF, DIAMOND, [V(.2f, .6f), V(-.24f, .02f), V(.24f, .02f), V(-.16f, -.6f)]),
        .. Badge("Key", TURNS, ROUND, static m =>
        {
            Disc(m, V(0, .36f), .38f, .06f, Hex(0xFFFFFF));
            Disc(m, V(0, .36f), .16f, .08f, Hex(TURNS));
            Draw(m, [[V(0, .04f), V(0, -.68f)], [V(0, -.6f), V(.3f, -.6f)], [V(0, -.28f), V(.24f, -.28f)]], PICTURE_STROKE, .06f, Hex(0xFFFFFF));
        }),
        .. Badge("Swap", TURNS, ROUND, [V(-.5f, .24f), V(.46f, .24f)], [V(.22f, .5f), V(.5f, .24f)],
            [V(.5f, -.24f), V(-.46f, -.24f)], [V(-.22f, -.5f), V(-.5f, -.24f)]),
        .. Badge("Rage", HELPS, ROUND, [V(0, -.54f), V(0, .5f)], [V(-.4f, .12f), V(0, .54f), V(.4f, .12f)]),
        .. Badge("Shield", HELPS, ROUND, Shield),
        .. Badge("Immune", HELPS, ROUND, static m =>
        {
            Shield(m);
            Draw(m, [[V(0, -.24f), V(0, .3f)], [V(-.27f, .03f), V(.27f, .03f)]], .11f, .08f, Hex(HELPS));
        }),
        .. Badge("Dodge", HELPS, ROUND, [V(-.5f, .3f), V(.34f, .3f)], [V(-.24f, 0), V(.56f, 0)], [V(-.56f, -.3f), V(.2f, -.3f)]),
    ];

    private static void Shield(MeshBuilder m)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Sheet(V(0, .6f, .06f), V(side * .54f, .46f, .06f), V(side * .5f, -.06f, .06f), V(0, -.06f, .06f), Hex(0xFFFFFF));
            m.Sheet(V(0, -.06f, .06f), V(side * .5f, -.06f, .06f), V(side * .3f, -.42f, .06f), V(0, -.68f, .06f), Hex(0xFFFFFF));
        }
    }

    /// <summary>From the side: a large coloured shell, a foot with a pointed tail, and a head with two feelers.</summary>
    private static void Snail(MeshBuilder m)
    {
        const float TURNS = 1.6f;
        const int STEPS = 22;
        Vector2 shell = V(-.2f, .1f), head = V(.7f, .02f), left = V(.52f, .6f), right = V(.92f, .52f);
        Vector3 white = Hex(0xFFFFFF);
        m.Sheet(V(-1, -.68f, .06f), V(.5f, -.68f, .06f), V(.4f, -.3f, .06f), V(-.5f, -.3f, .06f), white);
        m.Sheet(V(.5f, -.68f, .06f), V(.9f, -.02f, .06f), V(.52f, .06f, .06f), V(.3f, -.4f, .06f), white);
        Draw(m, [[head, left], [head, right]], .06f, .06f, white);
        Disc(m, head, .21f, .06f, white);
        Disc(m, left, .11f, .06f, white);
        Disc(m, right, .11f, .06f, white);
        Disc(m, shell, .66f, .08f, Ink);
        Disc(m, shell, .57f, .1f, Hex(0xFFB02E));
        Draw(m, [[.. Enumerable.Range(0, STEPS + 1).Select(Coil)]], .06f, .12f, Ink);

        Vector2 Coil(int step)
        {
            float share = step / (float)STEPS, angle = -60 + share * TURNS * 360;
            return shell + V(Cos(angle), Sin(angle)) * (.57f * (1 - share));
        }
    }

    /// <summary>A flat star with five points.</summary>
    public static void Star(MeshBuilder m, Vector3 centre, float radius, Vector3 color)
    {
        for (int i = 0; i < 5; i++)
        {
            float tip = 90 + i * 72;
            m.Sheet(centre, Point(tip - 36, .5f), Point(tip, 1), Point(tip + 36, .5f), color);
        }

        Vector3 Point(float degrees, float share) => centre + V(Cos(degrees), Sin(degrees), 0) * (radius * share);
    }

    private static ModelRecipe[] Badge(string name, int color, int corners, params Vector2[][] lines) =>
        Badge(name, color, corners, m => Draw(m, lines, PICTURE_STROKE, .06f, Hex(0xFFFFFF)));

    /// <returns>One for good news, and one for bad news.</returns>
    private static ModelRecipe[] Badge(string name, int color, int corners, Action<MeshBuilder> picture) =>
    [
        new("Mark_" + name, m => OnBadge(m, color, GOOD_FRAME, corners, picture)),
        new($"Mark_{name}_Bad", m => OnBadge(m, color, BAD_FRAME, corners, picture)),
    ];

    private static void OnBadge(MeshBuilder m, int color, int frameColor, int corners, Action<MeshBuilder> picture)
    {
        m.PaintHeight = 0;
        using (m.At(Size(BADGE_RADIUS) * Move(0, BADGE_RADIUS, 0)))
        {
            float size = corners switch { ROUND => 1, LARGE => DETAILED, _ => POINTED };
            bool helps = color == HELPS;
            Vector3 frame = Hex(frameColor);
            Plate(m, corners, size * 1.12f, 0, Ink);
            Tail(m, .36f, -1.5f, .01f, Ink);
            using (m.Glowing(.3f))
            {
                Tail(m, .2f, -1.26f, .02f, frame);
                Plate(m, corners, size * 1.02f, .03f, frame);
                Plate(m, corners, size * .84f, .04f, Hex(color));
            }

            using (m.Glowing(.42f))
                picture(m);
            Arrow(m, V(-.98f * size, helps ? .62f : -.62f), helps ? 1 : -1, frame);
        }
    }

    /// <param name="middle">On the rim of the badge.</param>
    /// <param name="up">1 or -1.</param>
    private static void Arrow(MeshBuilder m, Vector2 middle, int up, Vector3 color)
    {
        Head(.86f, .16f, Ink);
        using (m.Glowing(.42f))
            Head(.58f, .18f, color);

        void Head(float size, float z, Vector3 paint)
        {
            Vector3 centre = new(middle, z), tip = centre + V(0, up * size, 0), low = centre - V(0, up * size * .7f, 0);
            Vector3 left = low - V(size * up, 0, 0), right = low + V(size * up, 0, 0);
            m.Sheet(tip, left, low, right, paint);
        }
    }

    /// <summary>Points down to the badge's owner.</summary>
    private static void Tail(MeshBuilder m, float half, float tip, float z, Vector3 color) =>
        m.Sheet(V(0, tip, z), V(half, -.8f, z), V(0, -.5f, z), V(-half, -.8f, z), color);

    private static void Disc(MeshBuilder m, Vector2 middle, float radius, float z, Vector3 color)
    {
        using (m.At(Move(middle.X, middle.Y, 0)))
            Plate(m, ROUND, radius, z, color);
    }

    private static void Plate(MeshBuilder m, int corners, float radius, float z, Vector3 color)
    {
        float side = corners == ROUND ? radius : radius * Cos(180f / corners);
        for (int i = 0; i < corners; i++)
            m.Sheet(V(0, 0, z), Rim(i, radius), Rim(i + .5f, side), Rim(i + 1, radius), color);

        Vector3 Rim(float corner, float distance) => V(Cos(90 + corner * 360 / corners) * distance, Sin(90 + corner * 360 / corners) * distance, z);
    }

    private static ModelRecipe Mark(string name, int color, params Vector2[][] lines) => new("Mark_" + name, m =>
    {
        m.PaintHeight = 0;
        Draw(m, lines, STROKE + OUTLINE, 0, Ink);
        using (m.Glowing(.42f))
            Draw(m, lines, STROKE, .03f, Hex(color));
    });

    private static void Draw(MeshBuilder m, Vector2[][] lines, float halfWidth, float z, Vector3 color)
    {
        foreach ((Vector2 start, Vector2 end) in lines.SelectMany(static line => line.Zip(line.Skip(1))))
        {
            Vector3 along = new(Vector2.Normalize(end - start) * halfWidth, 0), across = V(-along.Y, along.X, 0);
            Vector3 from = new Vector3(start, z) - along * .7f, to = new Vector3(end, z) + along * .7f;
            m.Sheet(from - across, to - across, to + across, from + across, color);
        }
    }
}
