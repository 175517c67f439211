using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Engine;

/// <summary>Measures for each corner how much of the sky it sees, the ground at y = 0 included.</summary>
internal sealed class OpennessBaker(IReadOnlyList<Corner> corners)
{
    private const int RAYS = 36;
    private const float REACH = 1.9f;
    private const float DARKEST = .12f;

    private static readonly Vector3[] s_Fan = MakeFan();

    private readonly TriangleTree m_Tree = new(corners);
    private readonly Dictionary<(Vector3, Vector3), float> m_Known = [];

    public static List<Corner> Bake(List<Corner> corners)
    {
        var baker = new OpennessBaker(corners);
        var baked = new List<Corner>(corners.Count);
        for (int i = 0; i < corners.Count; i++)
            baked.Add(corners[i].Glow > 0 ? corners[i] : corners[i] with { Openness = baker.Openness(i) });
        return baked;
    }

    private static Vector3[] MakeFan()
    {
        var fan = new Vector3[RAYS];
        for (int i = 0; i < RAYS; i++)
        {
            float share = (i + .5f) / RAYS, radius = MathF.Sqrt(share), angle = i * 137.5078f;
            fan[i] = V(radius * Cos(angle), radius * Sin(angle), MathF.Sqrt(1 - share));
        }

        return fan;
    }

    private float Openness(int index)
    {
        Corner corner = corners[index];
        if (m_Known.TryGetValue((corner.Position, corner.Normal), out float openness))
            return openness;

        // Start a little inside the face and above it, or the neighbours would already block the way.
        int first = index / 3 * 3;
        Vector3 middle = (corners[first].Position + corners[first + 1].Position + corners[first + 2].Position) / 3;
        Vector3 start = Vector3.Lerp(corner.Position, middle, .04f) + corner.Normal * .012f;
        return m_Known[(corner.Position, corner.Normal)] = MathF.Max(1 - Blocked(start, corner.Normal), DARKEST);
    }

    private float Blocked(Vector3 start, Vector3 normal)
    {
        Vector3 side = Vector3.Normalize(Vector3.Cross(MathF.Abs(normal.Y) > .9f ? Vector3.UnitX : Vector3.UnitY, normal));
        Vector3 over = Vector3.Cross(normal, side);
        float blocked = 0;
        foreach (Vector3 ray in s_Fan)
        {
            Vector3 direction = side * ray.X + over * ray.Y + normal * ray.Z;
            float hit = m_Tree.Hit(start, direction, REACH);
            if (direction.Y < -.01f && start.Y >= 0)
                hit = MathF.Min(hit, -start.Y / direction.Y);
            blocked += hit < REACH ? 1 - hit / REACH * .8f : 0;
        }

        return blocked / RAYS;
    }
}
