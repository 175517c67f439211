using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>The signs above units with a status or an order: glowing strokes with a dark outline, upright in the x-y plane.</summary>
internal sealed class StatusMarks : IModelSource
{
    private const float STROKE = .065f;
    private const float OUTLINE = .045f;

    public IEnumerable<ModelRecipe> Models =>
    [
        Mark("Order", 0x2BF0FF, [V(0, .62f), V(0, .26f)], [V(0, .03f), V(0, .02f)]),
        Mark("Taunt", 0xFF4A3A,
            [V(-.14f, .62f), V(-.12f, .26f)], [V(-.11f, .03f), V(-.11f, .02f)], [V(.14f, .62f), V(.12f, .26f)], [V(.11f, .03f), V(.11f, .02f)]),
        Mark("Star", 0xFFF8D8, [.. Enumerable.Range(0, 5).Select(static point => new[] { Vector2.Zero, StarPoint(point) })]),
        Mark("Sleep", 0xB9A6FF, [V(-.2f, .46f), V(.2f, .46f), V(-.2f, .04f), V(.2f, .04f)]),
        Mark("Slow", 0x7FB4FF, [V(-.22f, .5f), V(0, .3f), V(.22f, .5f)], [V(-.22f, .24f), V(0, .04f), V(.22f, .24f)]),
        Mark("Rage", 0xFF9A2E, [V(-.22f, .3f), V(0, .5f), V(.22f, .3f)], [V(-.22f, .04f), V(0, .24f), V(.22f, .04f)]),
        Mark("Bolt", 0xFFE14A, [V(.14f, .66f), V(-.16f, .3f), V(.16f, .34f), V(-.12f, 0)]),
        Mark("Key", 0x4DFFC8, [V(0, .36f), V(-.16f, .52f), V(0, .68f), V(.16f, .52f), V(0, .36f), V(0, 0), V(.18f, 0)], [V(0, .17f), V(.14f, .17f)]),
        Mark("Swap", 0xFF7AE0,
            [V(-.3f, .25f), V(.3f, .25f)], [V(-.14f, .43f), V(-.32f, .25f), V(-.14f, .07f)], [V(.14f, .43f), V(.32f, .25f), V(.14f, .07f)]),
        Mark("Shield", 0x8FE3FF, ShieldOutline),
        Mark("Immune", 0xFFD24A, ShieldOutline, [V(0, .1f), V(0, .5f)], [V(-.15f, .34f), V(.15f, .34f)]),
        Mark("Heal", 0x6CF04A, [V(0, .04f), V(0, .52f)], [V(-.24f, .28f), V(.24f, .28f)]),
        Mark("Dodge", 0xFFFFFF, [V(-.3f, .46f), V(.3f, .46f)], [V(-.14f, .25f), V(.42f, .25f)], [V(-.36f, .04f), V(.16f, .04f)]),
        Mark("Cross", 0xFF5B2E, [V(-.2f, .04f), V(.2f, .44f)], [V(.2f, .04f), V(-.2f, .44f)]),
        Mark("Down", 0x2BF0FF, [V(0, .7f), V(0, .02f)], [V(-.26f, .3f), V(0, 0), V(.26f, .3f)]),
    ];

    private static Vector2[] ShieldOutline => [V(0, 0), V(-.22f, .22f), V(-.22f, .5f), V(0, .56f), V(.22f, .5f), V(.22f, .22f), V(0, 0)];

    private static Vector2 StarPoint(int index) => V(MathF.Sin(index * MathF.Tau / 5), MathF.Cos(index * MathF.Tau / 5)) * .2f;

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
