using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>A bounding volume hierarchy over triangles, for fast ray tests.</summary>
internal sealed class TriangleTree
{
    private const int LEAF_SIZE = 4;

    private readonly List<Node> m_Nodes = [];
    private readonly Vector3[] m_Corner, m_Edge1, m_Edge2, m_Middle;
    private readonly int[] m_Order;

    public TriangleTree(IReadOnlyList<Corner> corners)
    {
        int n = corners.Count / 3;
        m_Corner = new Vector3[n];
        m_Edge1 = new Vector3[n];
        m_Edge2 = new Vector3[n];
        m_Middle = new Vector3[n];
        m_Order = [.. Enumerable.Range(0, n)];
        for (int i = 0; i < n; i++)
        {
            m_Corner[i] = corners[i * 3].Position;
            m_Edge1[i] = corners[i * 3 + 1].Position - m_Corner[i];
            m_Edge2[i] = corners[i * 3 + 2].Position - m_Corner[i];
            m_Middle[i] = m_Corner[i] + (m_Edge1[i] + m_Edge2[i]) / 3;
        }

        if (n > 0)
            Build(0, n);
    }

    private struct Node
    {
        public Vector3 Low, High;
        public int Left, Right, First, Count;
    }

    private int Build(int from, int to)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (int t in m_Order.AsSpan(from..to))
        {
            Vector3 a = m_Corner[t], b = a + m_Edge1[t], c = a + m_Edge2[t];
            low = Vector3.Min(low, Vector3.Min(a, Vector3.Min(b, c)));
            high = Vector3.Max(high, Vector3.Max(a, Vector3.Max(b, c)));
        }

        int self = m_Nodes.Count;
        m_Nodes.Add(new Node { Low = low, High = high, First = from, Count = to - from, Left = -1 });
        if (to - from > LEAF_SIZE)
        {
            int axis = LongestAxis(high - low);
            m_Order.AsSpan(from..to).Sort((p, q) => m_Middle[p][axis].CompareTo(m_Middle[q][axis]));
            int half = (from + to) / 2, left = Build(from, half), right = Build(half, to);
            m_Nodes[self] = m_Nodes[self] with { Left = left, Right = right };
        }

        return self;
    }

    private static int LongestAxis(Vector3 size)
    {
        if (size.X > size.Y && size.X > size.Z)
            return 0;
        return size.Y > size.Z ? 1 : 2;
    }

    /// <summary>Returns the distance to the first triangle hit, or <paramref name="reach"/>.</summary>
    public float Hit(Vector3 start, Vector3 direction, float reach)
    {
        Vector3 inverse = Vector3.One / direction;
        Span<int> open = stackalloc int[64];
        int count = 0;
        ReadOnlySpan<Node> nodes = CollectionsMarshal.AsSpan(m_Nodes);
        if (nodes.Length > 0)
            open[count++] = 0;

        while (count > 0)
        {
            ref readonly Node node = ref nodes[open[--count]];
            Vector3 a = (node.Low - start) * inverse, b = (node.High - start) * inverse;
            Vector3 near = Vector3.Min(a, b), far = Vector3.Max(a, b);
            float enter = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
            if (!(enter <= MathF.Min(MathF.Min(far.X, far.Y), MathF.Min(far.Z, reach))))
                continue;

            if (node.Left >= 0)
            {
                open[count++] = node.Left;
                open[count++] = node.Right;
                continue;
            }

            foreach (int t in m_Order.AsSpan(node.First, node.Count))
                reach = HitTriangle(t, start, direction, reach);
        }

        return reach;
    }

    private float HitTriangle(int t, Vector3 start, Vector3 direction, float reach)
    {
        Vector3 p = Vector3.Cross(direction, m_Edge2[t]);
        float determinant = Vector3.Dot(m_Edge1[t], p);
        if (MathF.Abs(determinant) < 1e-9f)
            return reach;

        Vector3 s = start - m_Corner[t], q = Vector3.Cross(s, m_Edge1[t]);
        float u = Vector3.Dot(s, p) / determinant, v = Vector3.Dot(direction, q) / determinant;
        float distance = Vector3.Dot(m_Edge2[t], q) / determinant;
        return u >= 0 && v >= 0 && u + v <= 1 && distance > .0005f && distance < reach ? distance : reach;
    }
}
