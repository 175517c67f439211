using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>Softens leaves and rocks, which would look cut from glass beside the painted ground. No face is added.</summary>
internal static class SoftShapes
{
    /// <summary>Lights leaves like the round crown that they form, dark inside and with bright tips.</summary>
    /// <param name="from">The first corner to change.</param>
    /// <param name="reach">Metres from the middle to the tips.</param>
    public static void Leaves(MeshBuilder m, int from, Vector3 middle, float reach)
    {
        Vector3 inside = V(.60f, .66f, .72f), tip = V(1.24f, 1.18f, 1.02f);
        m.PaintFrom(from, corner => corner.Colour * Mix(inside, tip, Maths.Smooth(.1f, 1, Vector3.Distance(corner.Position, middle) / reach)));
        Bend(m, from, corner => Outwards(corner.Position - middle) + .3f * corner.Normal + .2f * Vector3.UnitY);
    }

    /// <summary>A lump that is lit as if it were round, and runs from one colour at its foot to the other on top.</summary>
    /// <param name="edges">How much of its edges is still seen.</param>
    public static void Lump(
        MeshBuilder m, Vector3 centre, Vector3 radii, Vector3 low, Vector3 high, int seed, float roughness, int fineness, float edges = 0)
    {
        int from = m.Corners.Count;
        m.Blob(centre, radii, low, high, seed, roughness, fineness);
        Bend(m, from, corner => Outwards((corner.Position - centre) / (radii * radii)) + edges * corner.Normal);
        m.PaintFrom(from, corner => Mix(low, high, Math.Clamp((corner.Position.Y - centre.Y) / radii.Y * .42f + corner.Normal.Y * .2f + .42f, 0, 1)));
    }

    /// <summary>A round mass of leaves. Single ones lie on it like strokes of a brush, so that its outline is ragged and nobody takes it for a stone.</summary>
    public static void Foliage(MeshBuilder m, Vector3 centre, float radius, Vector3 dark, Vector3 light, int leaves, int seed)
    {
        const float GOLDEN_ANGLE = 137.5f, LENGTH = 38, WIDTH = .25f, STEEPEST = 80, LOWEST = 5;
        Lump(m, centre, V(radius, radius * .9f, radius), dark, light, seed, .08f, 0);
        for (int i = 0; i < leaves; i++)
        {
            float turn = i * GOLDEN_ANGLE + seed * 50, up = float.Lerp(LOWEST, STEEPEST, (i + .5f) / leaves);
            Vector3 way = Around(turn, Cos(up), Sin(up)), aside = Around(turn + 90, WIDTH * radius);
            Vector3 root = centre + way * (radius * .9f), tip = centre + Around(turn, Cos(up - LENGTH), Sin(up - LENGTH)) * (radius * 1.08f);
            int from = m.Corners.Count;
            m.Triangle(root - aside, root + aside, tip, Mix(dark, light, .45f + .7f * Chance(i, seed)), plain: true);
            Bend(m, from, _ => way);
        }
    }

    private static Vector3 Outwards(Vector3 way) => way == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(way);

    private static void Bend(MeshBuilder m, int from, Func<Corner, Vector3> normal)
    {
        for (int i = from; i < m.Corners.Count; i++)
            m.Corners[i] = m.Corners[i] with { Normal = Vector3.Normalize(normal(m.Corners[i])) };
    }
}
