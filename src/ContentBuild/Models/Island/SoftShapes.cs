using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>Softens leaves and rocks, which would look cut from glass beside the painted ground. No face is added.</summary>
internal static class SoftShapes
{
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

    /// <summary>
    /// Round masses of leaves that form one closed crown, dark where they meet and light on top, with light tufts and dark hollows. Faces inside it or
    /// below are left out, as islands are only seen from above.
    /// </summary>
    /// <param name="middle">Around this, it is darkest.</param>
    /// <param name="reach">Metres from there to the lightest leaves.</param>
    public static void Crown(
        MeshBuilder m, (Vector3 Place, float Radius)[] masses, Vector3 dark, Vector3 light, Vector3 middle, float reach, int seed)
    {
        const float UNEVEN = .06f;
        Vector3 inside = V(.60f, .66f, .72f), tip = V(1.24f, 1.18f, 1.02f);
        int from = m.Corners.Count;
        foreach ((int i, (Vector3 place, float radius)) in masses.Index())
        {
            int first = m.Corners.Count;
            Vector3 radii = V(radius, radius * .9f, radius);
            Lump(m, place, radii, dark, light, seed + i, UNEVEN, 1);
            m.PaintFrom(first, corner =>
                corner.Colour * float.Lerp(.86f, 1.12f, Maths.Smooth(1 - UNEVEN, 1 + UNEVEN, ((corner.Position - place) / radii).Length())));
        }

        for (int face = m.Corners.Count - 3; face >= from; face -= 3)
        {
            if (IsHidden(m.Corners[face].Position, m.Corners[face + 1].Position, m.Corners[face + 2].Position, masses))
                m.Corners.RemoveRange(face, 3);
        }

        m.PaintFrom(from, corner => corner.Colour * Mix(inside, tip, Maths.Smooth(.45f, 1, Vector3.Distance(corner.Position, middle) / reach)));
        Bend(m, from, corner => Outwards(corner.Position - middle) + corner.Normal + .2f * Vector3.UnitY);
    }

    private static bool IsHidden(Vector3 a, Vector3 b, Vector3 c, (Vector3 Place, float Radius)[] masses)
    {
        const float UNDERSIDE = -.6f, INSIDE = .85f;
        Vector3 normal = Vector3.Cross(b - a, c - a);
        return normal.Y < UNDERSIDE * normal.Length()
            || Array.Exists(masses, mass => new[] { a, b, c }.All(corner => Vector3.Distance(corner, mass.Place) < mass.Radius * INSIDE));
    }

    private static Vector3 Outwards(Vector3 way) => way == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(way);

    private static void Bend(MeshBuilder m, int from, Func<Corner, Vector3> normal)
    {
        for (int i = from; i < m.Corners.Count; i++)
            m.Corners[i] = m.Corners[i] with { Normal = Vector3.Normalize(normal(m.Corners[i])) };
    }
}
