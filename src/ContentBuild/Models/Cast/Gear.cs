using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>Hats, coats and tools shared by several units.</summary>
internal static class Gear
{
    /// <summary>Brim all round, longer at the back; a band and a crown. From afar the brim is narrower and darker, so that a body is left below it.</summary>
    public static void OilskinHat(MeshBuilder m, Vector3 colour)
    {
        if (m.Detail < 1)
        {
            Vector3 brim = colour * V(.70f, .60f, .36f);
            using (m.At(0, .105f, -.03f))
            {
                using (m.Livery())
                    m.Lathe([(.16f, -.03f), (.252f, -.03f), (.208f, .02f), (.172f, .065f), (.158f, .14f)], 14, brim * .7f, brim, Leather * .9f, colour);
                using (m.Livery(0))
                    m.Lathe([(.158f, .14f), (.150f, .19f), (.08f, .245f), (0, .25f)], 14, colour, colour * 1.1f, colour * 1.15f);
            }

            return;
        }

        using (m.At(Matrix4x4.CreateScale(1, 1, 1.08f) * TurnX(-16) * Move(0, .095f, -.02f)))
        {
            m.Lathe([(.16f, -.03f), (.345f, -.045f), (.350f, -.025f), (.195f, .028f), (.190f, .062f), (.170f, .13f), (.10f, .175f), (0, .185f)], 14,
                colour * .72f, colour * 1.12f, colour, colour * .78f, colour, colour * 1.05f, colour * 1.1f);
        }
    }

    /// <summary>A pole with a spike and a hook; the hand is at the origin.</summary>
    public static void BoatHook(MeshBuilder m, float up, float down)
    {
        int bends = m.Detail > .6f ? 5 : 3;
        m.Rod(V(0, -down, 0), V(0, up - .12f, 0), .024f, Wood, 7);
        m.Rod(V(0, up - .20f, 0), V(0, up - .06f, 0), .034f, Brass, 8);
        m.Rod(V(0, up - .08f, 0), V(0, up + .14f, 0), .030f, White, 6, .004f);
        Vector3 from = V(0, up - .06f, 0);
        for (int i = 1; i <= bends; i++)
        {
            float angle = 150 - i * 210f / bends;
            Vector3 to = V(.105f + Cos(angle) * .10f, up + Sin(angle) * .10f - .02f, 0);
            m.Rod(from, to, .022f, White, 6, i == bends ? .008f : .022f);
            from = to;
        }
    }

    public static void PickleJar(MeshBuilder m, float size)
    {
        using (m.At(0, 0, 0, 0, size))
        {
            m.Lathe([(.05f, 0), (.066f, .02f), (.066f, .10f), (.045f, .13f)], 8, Pickle);
            m.Drum(0, .128f, 0, .055f, .035f, Orange, 8, .01f);
        }
    }

    /// <summary>The lower half of a long coat, open in front; a little wider behind.</summary>
    public static void CoatSkirt(MeshBuilder m, Vector3 colour, float girth, float top, float hem, float width)
    {
        const int panels = 9;
        for (int i = 0; i < panels; i++)
        {
            float a = 106 + i * 328f / panels, b = 106 + (i + 1) * 328f / panels;
            Vector3 At(float angle, float radius, float y) => V(Cos(angle) * radius, y, Sin(angle) * radius * .86f);
            float r = .20f * girth, fold = i % 2 == 0 ? 1 : .93f;
            m.Sheet(At(b, r, top), At(a, r, top), At(a, width + (i % 2) * .015f, hem), At(b, width + ((i + 1) % 2) * .015f, hem), colour * fold, colour * .55f);
        }
    }

    /// <summary>Around the waist of a suit. It parts jacket and trousers, which are one dark shape from afar.</summary>
    public static void Sash(MeshBuilder m, Vector3 colour, float girth) =>
        m.Prism(Outline.Rectangle(.32f * girth, .27f * girth, .05f), .375f, .45f, 0, colour, closed: true);

    /// <summary>A high collar, open in front, that frames the head.</summary>
    public static void Collar(MeshBuilder m, Vector3 outside, Vector3 inside, float height, float width)
    {
        const int panels = 6;
        using MeshBuilder.Scope livery = m.Livery();
        for (int i = 0; i < panels; i++)
        {
            float a = 158 + i * 224f / panels, b = 158 + (i + 1) * 224f / panels;
            float ha = height * (.72f + .28f * MathF.Abs(Sin(a))), hb = height * (.72f + .28f * MathF.Abs(Sin(b)));
            Vector3 At(float angle, float radius, float y) => V(Cos(angle) * radius, y, Sin(angle) * radius * .85f);
            m.Sheet(At(b, .125f, .67f), At(a, .125f, .67f), At(a, width, .68f + ha), At(b, width, .68f + hb), outside, inside);
        }
    }

    /// <summary>On a pole behind the head, high enough to be seen above it from the front. The game turns it.</summary>
    public static void Pennant(MeshBuilder m)
    {
        Vector3 foot = V(0, .50f, -.24f), top = V(0, 1.62f, -.30f), wide = top - V(0, .16f, 0), tip = wide + V(.50f, -.05f, 0);
        Vector3 middle = Vector3.Lerp(wide, tip, .6f);
        m.Rod(foot, top, .022f, Gold, 5);
        using MeshBuilder.Scope joint = m.Joint(Bones.PENNANT, top);
        m.Ball(top, .045f, Gold, 6, 4);
        m.Rod(middle, tip, .07f, White, 5, .01f);
        using (m.Livery())
            m.Rod(wide, middle, .15f, PennantBlue, 5, .07f);
    }

    /// <summary>Defeated troops float in it, with the water line at y = 0.</summary>
    public static void LifeRing(MeshBuilder m) => LifeRing(m, 12);

    /// <param name="pieces">A multiple of four.</param>
    public static void LifeRing(MeshBuilder m, int pieces)
    {
        Vector3[] Cut(int piece)
        {
            Vector3 At(float radius, float y) => Around(piece * 360f / pieces, radius, y);
            return [At(.24f, .03f), At(.34f, -.06f), At(.44f, .03f), At(.34f, .12f)];
        }

        for (int i = 0; i < pieces; i++)
            m.Loft([Cut(i), Cut(i + 1)], i % (pieces / 4) == 0 ? Orange : White);
    }
}
