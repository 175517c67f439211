using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>Hats, coats and tools shared by several units.</summary>
internal static class Gear
{
    /// <summary>
    /// Degrees by which a boat-hook leans forward and away from the head in battles. Upright it would hide the face, and behind the head it would
    /// seem to be a horn.
    /// </summary>
    public const float AHEAD = 36, ASIDE = 34;

    /// <summary>Of hooks and blades, which must not outshine the faces of their owners.</summary>
    private static readonly Vector3 s_Iron = Steel * 1.08f;

    /// <summary>Brim all round, longer at the back; a band and a crown.</summary>
    /// <param name="isSmall">Whether the brim is narrow: seen from high above, it would hide the face.</param>
    public static void OilskinHat(MeshBuilder m, Vector3 colour, bool isSmall = false)
    {
        float brim = isSmall ? .268f : .345f;
        using (m.At(Matrix4x4.CreateScale(1, 1, 1.08f) * TurnX(isSmall ? -24 : -16) * Move(0, .095f, isSmall ? -.035f : -.02f)))
        {
            m.Lathe([(.16f, -.03f), (brim, -.045f), (brim + .005f, -.025f), (.195f, .028f), (.187f, isSmall ? .095f : .062f), (.170f, .13f), (.10f, .175f), (0, .185f)], 14,
                colour * .72f, colour * 1.12f, colour, colour * .78f, colour, colour * 1.05f, colour * 1.1f);
        }
    }

    /// <summary>A pole with a spike and a hook; the hand is at the origin.</summary>
    public static void BoatHook(MeshBuilder m, float up, float down)
    {
        if (m.Detail < 1)
        {
            LargeHook(m, up, down);
            return;
        }

        // It points away from the face, and towards the viewer of a card.
        const int bends = 5;
        using MeshBuilder.Scope aside = m.At(TurnY(-165));
        m.Rod(V(0, -down, 0), V(0, up - .12f, 0), .024f, Wood, 7);
        m.Rod(V(0, up - .20f, 0), V(0, up - .06f, 0), .034f, Brass, 8);
        m.Rod(V(0, up - .08f, 0), V(0, up + .14f, 0), .030f, s_Iron, 6, .004f);
        Vector3 from = V(0, up - .06f, 0);
        for (int i = 1; i <= bends; i++)
        {
            float angle = 150 - i * 210f / bends;
            Vector3 to = V(.105f + Cos(angle) * .10f, up + Sin(angle) * .10f - .02f, 0);
            m.Rod(from, to, .022f, s_Iron, 6, i == bends ? .008f : .022f);
            from = to;
        }
    }

    /// <summary>
    /// Seen from afar: an open hook as wide as a head, as a small one would close to a knot. It points away from the face, and winds forward like a
    /// screw: a flat one would be a white plank from the side.
    /// </summary>
    private static void LargeHook(MeshBuilder m, float up, float down)
    {
        const int bends = 4;
        m.Rod(V(0, -down, 0), V(0, up - .10f, 0), .024f, Wood, 6);
        m.Rod(V(0, up - .20f, 0), V(0, up - .04f, 0), .036f, Brass, 6);
        using MeshBuilder.Scope essential = m.Essential(), aside = m.At(TurnY(40));
        Vector3 from = V(0, up - .06f, 0);
        for (int i = 1; i <= bends; i++)
        {
            float angle = 180 - i * 235f / bends;
            Vector3 to = V(-.11f - Cos(angle) * .11f, up + .08f + Sin(angle) * .19f, .07f * (i - 1));
            m.Rod(from, to, .034f, s_Iron, 5, i == bends ? .010f : .034f, 0);
            from = to;
        }
    }

    /// <summary>
    /// For battles: broad up to its short point, as a long one would break up into dots. One half is dark, so that the edge shines.
    /// </summary>
    public static void Blade(MeshBuilder m, float foot, float tip)
    {
        const float half = .034f, thick = .022f;
        float neck = float.Lerp(foot, tip, .74f);
        using MeshBuilder.Scope essential = m.Essential();
        foreach ((float x, Vector3 colour) in (ReadOnlySpan<(float, Vector3)>)[(-half / 2, Steel * .8f), (half / 2, s_Iron * 1.25f)])
        {
            m.Horn(V(x, foot, 0), V(half, thick), V(x * 1.2f, neck, 0), V(half * 1.2f, thick), colour);
            m.Horn(V(x * 1.2f, neck, 0), V(half * 1.2f, thick), V(half, tip, 0), V(.004f, .004f), colour);
        }
    }

    /// <summary>
    /// What leaders wear: from the shoulders to the knees, as from above a longer one would hide the man. It is split, so that one sees his legs, and
    /// its folds tell it from a flat board.
    /// </summary>
    public static void Cape(MeshBuilder m, Vector3 colour, float girth, Vector3 hem)
    {
        (float Half, float Y, float Z, float Gap)[] rows =
            [(.17f, .715f, -.06f, 0), (.235f, .58f, -.175f * girth, 0), (.27f, .36f, -.235f * girth, .025f), (.285f, .255f, -.262f * girth, .055f),
                (.285f, .180f, -.29f * girth, .075f)];
        for (int row = 0; row + 1 < rows.Length; row++)
        {
            bool isHem = row == rows.Length - 2;
            using MeshBuilder.Scope band = m.Livery(row == 0 || isHem ? 0 : 1);
            foreach (int side in BothSides)
            {
                for (int i = 0; i < 2; i++)
                {
                    Vector3 paint = isHem ? hem : colour * (i == 0 ? .80f : 1.04f);
                    Vector3 a = At(row, side, i), b = At(row, side, i + 1), c = At(row + 1, side, i + 1), d = At(row + 1, side, i);
                    if (side < 0)
                        m.Sheet(b, a, d, c, paint, colour * .5f);
                    else
                        m.Sheet(a, b, c, d, paint, colour * .5f);
                }
            }
        }

        // From the middle outwards: the slit, a fold and the edge.
        Vector3 At(int row, int side, int column)
        {
            (float half, float y, float z, float gap) = rows[row];
            float across = column / 2f;
            return V(side * MathF.Max(across * half, gap) * girth, y, z + across * across * .13f - (column == 1 ? .05f : 0));
        }
    }

    public static void PickleJar(MeshBuilder m, float size)
    {
        using (m.At(0, 0, 0, 0, size))
        {
            m.Lathe(m.Detail < 1 ? [(.055f, 0), (.068f, .13f)] : [(.05f, 0), (.066f, .02f), (.066f, .10f), (.045f, .13f)], 8, Pickle);
            m.Drum(0, .128f, 0, .055f, .035f, Orange, 8, .01f);
        }
    }

    /// <summary>The lower half of a long coat. It hangs in folds that deepen towards the hem, and opens in front, where one sees both legs.</summary>
    public static void CoatSkirt(MeshBuilder m, Vector3 colour, float girth, float top, float hem, float width)
    {
        const int folds = 6;
        (int columns, int rows) = m.Detail < 1 ? (18, 3) : (48, 7);
        m.Soften();
        for (int row = 0; row < rows; row++)
        {
            for (int i = 0; i < columns; i++)
                m.Sheet(At(i, row), At(i + 1, row), At(i + 1, row + 1), At(i, row + 1), colour, colour * .55f);
        }

        Vector3 At(int column, int row)
        {
            float down = (float)row / rows, along = (float)column / columns, edge = MathF.Pow(MathF.Abs(2 * along - 1), 5);
            float opening = float.Lerp(12, 48, down) + 8 * Sin(270 * down), angle = 90 + opening + (360 - 2 * opening) * along;
            float radius = float.Lerp(.20f * girth, width, MathF.Pow(down, 1.3f)) * (1 + down * (.11f * Cos(360 * folds * along) - .16f * edge));
            return V(Cos(angle) * radius, float.Lerp(top, hem + .07f * edge, down), Sin(angle) * radius * .86f);
        }
    }

    /// <summary>Around the waist of a suit. It parts jacket and trousers, which are one dark shape from afar.</summary>
    public static void Sash(MeshBuilder m, Vector3 colour, float girth) =>
        m.Prism(Outline.Rectangle(.32f * girth, .27f * girth, .05f), .375f, .45f, 0, colour, closed: true);

    /// <summary>A high collar, open in front, that frames the head.</summary>
    public static void Collar(MeshBuilder m, Vector3 outside, Vector3 inside, float height, float width)
    {
        const int panels = 6;
        for (int i = 0; i < panels; i++)
        {
            float a = 158 + i * 224f / panels, b = 158 + (i + 1) * 224f / panels;
            float ha = height * (.72f + .28f * MathF.Abs(Sin(a))), hb = height * (.72f + .28f * MathF.Abs(Sin(b)));
            Vector3 At(float angle, float radius, float y) => V(Cos(angle) * radius, y, Sin(angle) * radius * .85f);
            m.Sheet(At(b, .125f, .67f), At(a, .125f, .67f), At(a, width, .68f + ha), At(b, width, .68f + hb), outside, inside);
        }
    }

    /// <summary>
    /// A small banner on a pole behind the left shoulder, clear of the head. Its joint is in the middle of the body, around which the game turns it.
    /// </summary>
    /// <param name="emblem">Draws the sign of its side, one metre wide, around the origin.</param>
    public static void Pennant(MeshBuilder m, Action<MeshBuilder>? emblem)
    {
        const float height = .32f, length = .42f, slack = .04f;
        Vector3 foot = V(.19f, .55f, -.12f), top = V(.37f, 1.42f, -.14f);
        using MeshBuilder.Scope joint = m.Joint(Bones.PENNANT, V(0, .60f, 0)), essential = m.Essential();
        m.Rod(foot, top, .024f, Gold, 5);
        m.Ball(top, .046f, Gold, 6, 4);
        Strip(0, .14f, White, 0);
        Strip(.14f, .86f, PennantBlue, 1);
        Strip(.86f, 1, White, 0);
        if (emblem == null)
            return;

        // The figure may turn either side of the cloth to the viewer.
        foreach (int side in BothSides)
        {
            using (m.At(Size(.19f) * TurnY(side > 0 ? 0 : 180) * Move(top + V(length * .45f, -slack - height / 2, side * .012f))))
                emblem(m);
        }

        void Strip(float from, float to, Vector3 colour, float livery)
        {
            using MeshBuilder.Scope paint = m.Livery(livery);
            m.Sheet(At(0, from), At(.5f, from), At(.5f, to), At(0, to), colour, colour);
            m.Sheet(At(.5f, from), At(1, from), At(1, to), At(.5f, to), colour * .94f, colour * .94f);
        }

        // Its end is cut like a swallow's tail.
        Vector3 At(float along, float down) =>
            top + V(along * length - (along < 1 ? 0 : .10f * (1 - MathF.Abs(down * 2 - 1))), -slack - down * height, 0);
    }

    /// <summary>The ship's wheel of Ironvale.</summary>
    public static void WheelEmblem(MeshBuilder m)
    {
        const int corners = 8;
        using MeshBuilder.Scope paint = m.Livery(0);
        for (int i = 0; i < corners; i++)
        {
            float angle = i * 360f / corners, next = angle + 360f / corners;
            Vector3 At(float turn, float radius) => V(Cos(turn) * radius, Sin(turn) * radius, 0);
            m.Quad(At(angle, .26f), At(angle, .42f), At(next, .42f), At(next, .26f), White);
            if (i % 2 == 0)
                m.Quad(At(angle - 90, .06f), At(angle - 8, .58f), At(angle + 8, .58f), At(angle + 90, .06f), White);
        }
    }

    /// <summary>The chevron of Skarn.</summary>
    public static void ChevronEmblem(MeshBuilder m)
    {
        using MeshBuilder.Scope paint = m.Livery(0);
        m.Quad(V(-.5f, -.34f, 0), V(0, .06f, 0), V(0, .38f, 0), V(-.5f, -.02f, 0), White);
        m.Quad(V(0, .06f, 0), V(.5f, -.34f, 0), V(.5f, -.02f, 0), V(0, .38f, 0), White);
    }

    /// <summary>A leader's banner that sticks in the ground.</summary>
    public static void PlantedPennant(MeshBuilder m)
    {
        m.Rod(V(0, -.2f, 0), V(0, .5f, 0), .03f, Gold, 5);
        using (m.At(-.19f, -.08f, .12f))
            Pennant(m, emblem: null);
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
