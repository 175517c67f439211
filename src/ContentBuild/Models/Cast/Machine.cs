using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>Parts shared by several vehicles.</summary>
internal static class Machine
{
    /// <summary>
    /// Parts so thin that the coloured band around a figure would hide them: battles draw only a line around these, as around what people hold.
    /// </summary>
    public static MeshBuilder.Scope Thin(MeshBuilder m) => m.Livery(Figure.TOOL_LIVERY);

    /// <summary>Pairs of wheels, from the front to the back; both wheels of an axle turn as one.</summary>
    public static void Axles(MeshBuilder m, ReadOnlySpan<float> places, float halfTrack, float radius, float width, Vector3 hub, int sides)
    {
        for (int i = 0; i < places.Length; i++)
        {
            using (m.Spinning(Bones.Wheel(i + 1), V(0, radius, places[i])))
            {
                foreach (int side in BothSides)
                    Wheel(m, V(side * halfTrack, radius, places[i]), radius, width, hub, sides);
            }
        }
    }

    private static void Wheel(MeshBuilder m, Vector3 place, float radius, float width, Vector3 hub, int sides)
    {
        using (m.At(TurnZ(90) * Move(place)))
        {
            m.Prism(m.Polygon(sides, radius), -width / 2, width / 2, .035f, Rubber, Rubber * 1.3f, closed: true);
            m.Prism(Outline.Polygon(5, radius * .55f), -width / 2 - .025f, width / 2 + .025f, .015f, hub, closed: true);
        }
    }

    /// <summary>
    /// What one sees of blades that spin: each fades into the sector that it has just left. Without it, they would seem to stand still.
    /// </summary>
    /// <param name="m">The builder, on the joint of the rotor.</param>
    /// <param name="blades">Their number.</param>
    /// <param name="inner">Where they begin.</param>
    /// <param name="outer">Where they end.</param>
    /// <param name="sweep">Degrees that a blade and its trail cover.</param>
    /// <param name="way">1 for those that turn clockwise as seen from above, −1 for the others.</param>
    /// <param name="colour">That of the blades.</param>
    /// <param name="behind">What is seen between them.</param>
    public static void Sweep(MeshBuilder m, int blades, float inner, float outer, float sweep, int way, Vector3 colour, Vector3 behind)
    {
        const int steps = 3;
        float width = sweep / steps;
        for (int i = 0; i < blades * steps; i++)
        {
            float from = 360f * (i / steps) / blades - way * width * (i % steps), to = from - way * width;
            (float near, float far) = way > 0 ? (from, to) : (to, from);
            m.Quad(Around(near, inner), Around(near, outer), Around(far, outer), Around(far, inner), Mix(colour, behind, i % steps / (float)steps));
        }
    }

    /// <summary>A riveted repair plate.</summary>
    public static void Patch(MeshBuilder m, float width, float height, Vector3 colour)
    {
        m.Box(0, -height / 2, 0, width, height, .03f, colour, .006f);
        if (m.Detail <= .8f)
            return;

        foreach ((int x, int y) in (ReadOnlySpan<(int, int)>)[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            m.Ball(V(x * width * .38f, y * height * .36f, .02f), .014f, Brass, 5, 3);
    }

    public static void Funnel(MeshBuilder m, float x, float y, float z, float radius, float height, Vector3 colour, Vector3 band)
    {
        m.Drum(x, y, z, radius, height, colour, 12, .02f, lean: radius * .08f);
        m.Drum(x, y + height * .62f, z, radius * .99f, height * .16f, band, 12, 0);
        m.Drum(x, y + height - .02f, z, radius * 1.08f, .08f, Dark, 12, .02f, Ink);
    }
}
