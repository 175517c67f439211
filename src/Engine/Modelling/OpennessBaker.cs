namespace Ironvale.Engine;

/// <summary>Bakes ambient occlusion: how much of the sky each vertex sees, with the ground at y = 0 as an occluder.</summary>
internal sealed class OpennessBaker(IReadOnlyList<Corner> corners, float size, bool hasGround)
{
    /// <summary>Metres within which things shade each other.</summary>
    private const float REACH = 1.9f;
    private const float DARKEST = .12f;

    private readonly float m_Reach = REACH * size;
    private readonly TriangleTree m_Tree = new(corners);
    private readonly Dictionary<(Vector3, Vector3), float> m_Known = [];

    /// <param name="size">Less than 1 for miniatures.</param>
    /// <param name="hasGround">False for parts that may be far above the ground, and upside down.</param>
    public static List<Corner> Bake(List<Corner> corners, float size = 1, bool hasGround = true)
    {
        var baker = new OpennessBaker(corners, size, hasGround);
        var baked = new List<Corner>(corners.Count);
        for (int i = 0; i < corners.Count; i++)
            baked.Add(corners[i].Glow > 0 ? corners[i] : corners[i] with { Openness = baker.Openness(i) });
        return baked;
    }

    private float Openness(int index)
    {
        Corner corner = corners[index];
        if (m_Known.TryGetValue((corner.Position, corner.Normal), out float openness))
            return openness;

        // Start slightly inside and above the face, or the neighbouring faces would block the rays.
        int first = index / 3 * 3;
        Vector3 middle = (corners[first].Position + corners[first + 1].Position + corners[first + 2].Position) / 3;
        Vector3 start = Vector3.Lerp(corner.Position, middle, .04f) + corner.Normal * .012f;
        return m_Known[(corner.Position, corner.Normal)] = MathF.Max(1 - Blocked(start, corner.Normal), DARKEST);
    }

    private float Blocked(Vector3 start, Vector3 normal)
    {
        var fan = new RayFan(normal);
        float blocked = 0;
        for (int i = 0; i < RayFan.COUNT; i++)
        {
            Vector3 direction = fan[i];
            float ground = hasGround && direction.Y < -.01f && start.Y >= 0 ? -start.Y / direction.Y : m_Reach;
            float hit = m_Tree.Hit(start, direction, MathF.Min(ground, m_Reach));
            blocked += hit < m_Reach ? 1 - hit / m_Reach * .8f : 0;
        }

        return blocked / RayFan.COUNT;
    }
}
