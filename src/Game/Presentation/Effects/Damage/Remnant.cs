using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// What stays of a building once its rubble has sunk: two low walls at the far corner of its plot, where they hide nobody, and burnt beams across them.
/// All is charred, less so towards the top, and only a few torn edges still have the building's colour.
/// </summary>
internal static class Remnant
{
    /// <summary>Where the corner of the walls is, as a share of the plot's half width, and how long they are, as shares of its width.</summary>
    private const float CORNER = .84f, LONG = .7f, SHORT = .46f;

    /// <summary>Metres: the height of the corner, for each metre of width, and at most; people stand out above it.</summary>
    private const float HEIGHT = .42f, HIGHEST = 1.5f;

    /// <summary>Metres, and by how much of its height a wall leans outwards.</summary>
    private const float THICKNESS = .24f, LEAN = .12f;

    private const int RAFTERS = 3;

    /// <summary>How high a wall still is, from the corner outwards, as shares of its highest point.</summary>
    private static readonly float[] s_Torn = [1, .68f, .84f, .4f, .52f, .14f];

    private static readonly Vector3 s_Char = Hex(0x2C2A2B), s_Soot = Hex(0x484546), s_Stone = Hex(0x87827D), s_Timber = Hex(0x332C2A), s_Steel = Hex(0x3C414A);

    /// <summary>Built like any model, with +z towards the viewer and the ground at 0.</summary>
    /// <param name="plate">What the building stands on.</param>
    /// <param name="hasBeams">Without them, only the walls are left.</param>
    public static MeshBuilder Build(Model intact, Bounds plate, int seed, bool hasBeams)
    {
        var m = new MeshBuilder { PaintHeight = 0 };
        float width = MathF.Min(plate.Size.X, plate.Size.Z), height = MathF.Min(width * HEIGHT, HIGHEST), reach = width / 2 * CORNER;
        Vector3 paint = ModelColors.Find(intact).Main is var main ? V(main.R, main.G, main.B) : default;
        bool isSwapped = seed % 2 == 0;
        // The inner sides of the walls point along +x and +z.
        var frame = Matrix4x4.CreateScale(-MathF.Sign(GameView.Away.X), 1, MathF.Sign(GameView.Away.Y));
        using (m.At(frame * Move(reach * MathF.Sign(GameView.Away.X), 0, -reach * MathF.Sign(GameView.Away.Y))))
        {
            AddWall(m, V(1, 0, 0), V(0, 0, 1), width * (isSwapped ? SHORT : LONG), height, paint, seed);
            AddWall(m, V(0, 0, 1), V(1, 0, 0), width * (isSwapped ? LONG : SHORT), height * .92f, paint, seed + 5);
            if (hasBeams)
                AddBeams(m, width, height, !isSwapped, intact.Name.StartsWith('S') ? s_Steel : s_Timber, seed);
        }

        return m;
    }

    /// <param name="inwards">Towards the middle of the building.</param>
    private static void AddWall(MeshBuilder m, Vector3 along, Vector3 inwards, float length, float height, Vector3 paint, int seed)
    {
        int last = s_Torn.Length - 1;
        for (int i = 0; i < last; i++)
        {
            ((Vector3 foot, Vector3 top), (Vector3 nextFoot, Vector3 nextTop)) = (At(i), At(i + 1));
            bool isPainted = i == 1 + seed % (last - 1);
            Vector3 edge = isPainted ? Mix(paint, s_Soot, .35f) : Mix(s_Stone, s_Soot, .3f + .4f * Chance(i, seed + 4));
            Vector3 thick = inwards * THICKNESS;
            Face(m, foot + thick, nextFoot + thick, nextTop + thick, top + thick, inwards, s_Char, Mix(edge, s_Soot, isPainted ? .35f : .6f));
            Face(m, top, nextTop, nextTop + thick, top + thick, Vector3.UnitY, edge, edge);
            Face(m, foot, nextFoot, nextTop, top, -inwards, s_Char, s_Soot);
        }

        (Vector3 end, Vector3 highest) = At(last);
        Face(m, end, end + inwards * THICKNESS, highest + inwards * THICKNESS, highest, along, s_Char, s_Soot);

        (Vector3 Foot, Vector3 Top) At(int i)
        {
            float up = height * s_Torn[i] * (i == 0 ? 1 : .8f + .35f * Chance(i, seed));
            Vector3 foot = along * (length * (i + (i % last == 0 ? 0 : .5f * Chance(i, seed + 1) - .25f)) / last);
            return (foot, foot + Vector3.UnitY * up - inwards * (i == 0 ? 0 : up * LEAN));
        }
    }

    /// <summary>A quad that is seen from one side, and whose first two corners have another colour than the others.</summary>
    private static void Face(MeshBuilder m, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 seenFrom, Vector3 low, Vector3 high)
    {
        int from = m.Corners.Count;
        if (Vector3.Dot(Vector3.Cross(b - a, c - a), seenFrom) > 0)
            m.Quad(a, b, c, d, Vector3.One);
        else
            m.Quad(b, a, d, c, Vector3.One);
        float foot = m.Corners.Skip(from).Min(static corner => corner.Position.Y), top = m.Corners.Skip(from).Max(static corner => corner.Position.Y);
        m.PaintFrom(from, corner => Mix(low, high, (corner.Position.Y - foot) / MathF.Max(top - foot, .01f)));
    }

    /// <summary>
    /// Rafters lean against the wall side by side, as the roof had them, and one lies on the ground. Of some buildings only one is left, or stumps of
    /// the posts that carried them.
    /// </summary>
    private static void AddBeams(MeshBuilder m, float width, float height, bool isAlongX, Vector3 colour, int seed)
    {
        const int STUMPS = 2;
        float thick = .06f + .014f * width, step = width * .2f;
        int kind = seed / 2 % 3, broken = (int)(RAFTERS * Chance(seed, 6));
        for (int i = 0; i < (kind == STUMPS ? 0 : RAFTERS); i++)
        {
            if (kind > 0 && i != broken)
                continue;
            float along = step * (.75f + i), aside = step * .3f * (Chance(i, seed + 7) - .5f);
            Vector3 foot = Way(along + aside + step * .35f, width * (.52f + .1f * Chance(i, seed + 8)), -.05f);
            Vector3 top = Way(along, THICKNESS * .6f, height * (1.02f - .1f * i));
            AddBeam(foot, i == broken && kind == 0 ? Vector3.Lerp(foot, top, .45f) : top, i);
        }

        for (int i = 0; i < (kind == STUMPS ? RAFTERS : 0); i++)
        {
            Vector3 foot = Way(width * (.16f + .26f * i), width * (.62f - .05f * i), -.1f);
            AddBeam(foot, foot + Way(.1f * i - .1f, -.1f, height * (.34f + .4f * Chance(i, seed + 8))), i);
        }

        AddBeam(Way(width * .2f, width * .56f, .05f), Way(width * .62f, width * (.3f + .3f * Chance(seed, 10)), .09f), RAFTERS);

        void AddBeam(Vector3 from, Vector3 to, int i) => m.Rod(from, to, thick, Mix(colour, s_Soot, .5f * Chance(i, seed + 9)), 4, bevel: 0);
        Vector3 Way(float along, float inwards, float up) => isAlongX ? V(along, up, inwards) : V(inwards, up, along);
    }
}
