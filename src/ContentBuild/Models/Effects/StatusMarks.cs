using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// The signs above units, upright in the x-y plane. A status is a badge with a white picture: round and green if it helps the unit, and of a
/// shape or colour of its own if it hampers it. An order is a glowing stroke with a dark outline.
/// </summary>
internal sealed class StatusMarks : IModelSource
{
    private const float STROKE = .07f;
    private const float OUTLINE = .075f;

    /// <summary>Metres. Half a stroke of a picture is this fraction of it.</summary>
    private const float BADGE_RADIUS = .5f, PICTURE_STROKE = .12f;

    private const int HELPS = 0x1F9D55;
    private const int SLEEPS = 0x4B4FC8, SLOWS = 0x2C6FDC, EXPOSES = 0xC42E78, LURES = 0xE87A12, CUTS_OFF = 0xC98A00, TURNS = 0x128A94;

    /// <summary>Corners of the badges, and what those need more in size that are pointed or have a picture with more parts.</summary>
    private const int TRIANGLE = 3, DIAMOND = 4, ROUND = 10, LARGE = 12;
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
        Badge("Sleep", SLEEPS, ROUND, [V(-.38f, .42f), V(.38f, .42f), V(-.38f, -.42f), V(.38f, -.42f)]),

        // A snail: its shell is nearly solid and stands apart from the horns
        Badge("Slow", SLOWS, LARGE, [V(-.74f, -.52f), V(.5f, -.52f), V(.6f, -.04f)], [V(.6f, -.04f), V(.42f, .48f)], [V(.6f, -.04f), V(.84f, .36f)],
            Shell(.2f), Shell(.3f)),

        // A broken shield
        Badge("Weak", EXPOSES, ROUND, [V(-.1f, -.56f), V(-.5f, -.16f), V(-.5f, .42f), V(-.1f, .5f), V(-.24f, .16f), V(.02f, -.04f), V(-.1f, -.56f)],
            [V(.2f, -.46f), V(.54f, -.14f), V(.54f, .42f), V(.2f, .5f), V(.08f, .2f), V(.32f, -.02f), V(.2f, -.46f)]),
        Badge("Taunt", LURES, TRIANGLE, [V(0, .54f), V(0, -.08f)], [V(0, -.46f), V(0, -.4f)]),
        Badge("Bolt", CUTS_OFF, DIAMOND, [V(.2f, .6f), V(-.24f, .02f), V(.24f, .02f), V(-.16f, -.6f)]),
        Badge("Key", TURNS, ROUND, [V(0, .04f), V(-.24f, .3f), V(0, .56f), V(.24f, .3f), V(0, .04f), V(0, -.54f), V(.26f, -.54f)],
            [V(0, -.24f), V(.2f, -.24f)]),
        Badge("Swap", TURNS, ROUND, [V(-.5f, .24f), V(.46f, .24f)], [V(.22f, .5f), V(.5f, .24f)],
            [V(.5f, -.24f), V(-.46f, -.24f)], [V(-.22f, -.5f), V(-.5f, -.24f)]),
        Badge("Rage", HELPS, ROUND, [V(0, -.54f), V(0, .5f)], [V(-.4f, .12f), V(0, .54f), V(.4f, .12f)]),
        Badge("Shield", HELPS, ROUND, ShieldOutline),
        Badge("Immune", HELPS, ROUND, ShieldOutline, [V(0, -.22f), V(0, .26f)], [V(-.2f, .04f), V(.2f, .04f)]),
        Badge("Dodge", HELPS, ROUND, [V(-.5f, .3f), V(.34f, .3f)], [V(-.24f, 0), V(.56f, 0)], [V(-.56f, -.3f), V(.2f, -.3f)]),
    ];

    private static Vector2[] ShieldOutline => [V(0, -.58f), V(-.46f, -.16f), V(-.46f, .4f), V(0, .52f), V(.46f, .4f), V(.46f, -.16f), V(0, -.58f)];

    private static Vector2[] Shell(float radius) => [.. Enumerable.Range(0, 9).Select(i => V(-.2f, 0) + V(Cos(i * 45), Sin(i * 45)) * radius)];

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

    private static ModelRecipe Badge(string name, int color, int corners, params Vector2[][] lines) => new("Mark_" + name, m =>
    {
        m.PaintHeight = 0;
        using (m.At(Size(BADGE_RADIUS) * Move(0, BADGE_RADIUS, 0)))
        {
            float size = corners switch { ROUND => 1, LARGE => DETAILED, _ => POINTED };
            Plate(m, corners, size, 0, Ink);
            Tail(m, .36f, -1.5f, .01f, Ink);
            using (m.Glowing(.3f))
                Tail(m, .2f, -1.26f, .02f, Hex(color));
            using (m.Glowing(.3f))
                Plate(m, corners, size - (corners == TRIANGLE ? .2f : .1f * size), .03f, Hex(color));
            using (m.Glowing(.42f))
                Draw(m, lines, PICTURE_STROKE, .06f, Hex(0xFFFFFF));
        }
    });

    /// <summary>Points down to the badge's owner.</summary>
    private static void Tail(MeshBuilder m, float half, float tip, float z, Vector3 color) =>
        m.Sheet(V(0, tip, z), V(half, -.8f, z), V(0, -.5f, z), V(-half, -.8f, z), color);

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
