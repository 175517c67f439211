using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>The signs above units, upright in the x-y plane. An order is a glowing stroke with a dark outline.</summary>
internal sealed class StatusMarks : IModelSource
{
    private const float STROKE = .07f;
    private const float OUTLINE = .075f;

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
    ];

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
