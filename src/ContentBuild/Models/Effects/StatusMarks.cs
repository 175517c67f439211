using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>The signs above units with a status or an order: glowing strokes with a dark outline, upright in the x-y plane.</summary>
internal sealed class StatusMarks : IModelSource
{
    private const float STROKE = .07f;
    private const float OUTLINE = .075f;

    public IEnumerable<ModelRecipe> Models =>
    [
        new("Mark_Order", m => Exclamation(m, 0, 0, 0x2BF0FF)),
        new("Mark_Taunt", m =>
        {
            foreach (int side in BothSides)
                Exclamation(m, side * .17f, side * -6, 0xFF4A3A);
        }),
        new("Mark_Star", m =>
        {
            m.PaintHeight = 0;
            Star(m, Vector3.Zero, .36f, Hex(0x5A3208));
            using (m.Glowing(.3f))
                Star(m, V(0, 0, .03f), .27f, Hex(0xFFC42E));
        }),
        Mark("Sleep", 0xB9A6FF, [V(-.2f, .46f), V(.2f, .46f), V(-.2f, .04f), V(.2f, .04f)]),
        Mark("Slow", 0x7FB4FF, [V(-.22f, .5f), V(0, .3f), V(.22f, .5f)], [V(-.22f, .24f), V(0, .04f), V(.22f, .24f)]),
        Mark("Rage", 0xFF9A2E, [V(-.22f, .3f), V(0, .5f), V(.22f, .3f)], [V(-.22f, .04f), V(0, .24f), V(.22f, .04f)]),
        Mark("Bolt", 0xFFE14A, [V(.14f, .66f), V(-.16f, .3f), V(.16f, .34f), V(-.12f, 0)]),
        Mark("Key", 0x4DFFC8, [V(0, .36f), V(-.16f, .52f), V(0, .68f), V(.16f, .52f), V(0, .36f), V(0, 0), V(.18f, 0)], [V(0, .17f), V(.14f, .17f)]),
        Mark("Swap", 0xFF7AE0,
            [V(-.3f, .25f), V(.3f, .25f)], [V(-.14f, .43f), V(-.32f, .25f), V(-.14f, .07f)], [V(.14f, .43f), V(.32f, .25f), V(.14f, .07f)]),
        Mark("Shield", 0x8FE3FF, ShieldOutline),
        Mark("Immune", 0xFFD24A, ShieldOutline, [V(0, .1f), V(0, .5f)], [V(-.15f, .34f), V(.15f, .34f)]),
        Mark("Dodge", 0xFFFFFF, [V(-.3f, .46f), V(.3f, .46f)], [V(-.14f, .25f), V(.42f, .25f)], [V(-.36f, .04f), V(.16f, .04f)]),
        Mark("Cross", 0xFF3A4A, [V(-.2f, .04f), V(.2f, .44f)], [V(.2f, .04f), V(-.2f, .44f)]),
        Mark("Down", 0x2BF0FF, [V(0, .7f), V(0, .02f)], [V(-.26f, .3f), V(0, 0), V(.26f, .3f)]),
    ];

    private static Vector2[] ShieldOutline => [V(0, 0), V(-.22f, .22f), V(-.22f, .5f), V(0, .56f), V(.22f, .5f), V(.22f, .22f), V(0, 0)];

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

    /// <summary>A wedge that stands on its thin end, above a dot.</summary>
    private static void Exclamation(MeshBuilder m, float x, float lean, int color)
    {
        m.PaintHeight = 0;
        using (m.At(TurnZ(lean) * Move(x, 0, 0)))
        {
            Strokes(.05f, 0, Ink);
            using (m.Glowing(.42f))
                Strokes(0, .03f, Hex(color));
        }

        void Strokes(float rim, float z, Vector3 colour)
        {
            Wedge(.05f + rim, .30f - rim, .12f + rim, .80f + rim);
            Wedge(.08f + rim, -.02f - rim, .08f + rim, .14f + rim);

            void Wedge(float foot, float low, float top, float high) =>
                m.Sheet(V(-foot, low, z), V(foot, low, z), V(top, high, z), V(-top, high, z), colour);
        }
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
