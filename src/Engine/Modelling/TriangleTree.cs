using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Ironvale.Engine;

/// <summary>A bounding volume hierarchy over triangles, for fast ray tests.</summary>
internal sealed class TriangleTree
{
    private const int LEAF_SIZE = 4;

    /// <summary>No half has less than an eighth of the triangles, so this is enough for far more than a mesh can hold.</summary>
    private const int DEEPEST = 128;

    private static readonly (Vector3 Low, Vector3 High) s_Nothing = (new Vector3(float.MaxValue), new Vector3(float.MinValue));

    /// <summary>A parent's first child follows it at once.</summary>
    private readonly List<Node> m_Nodes = [];

    /// <summary>In the order of the leaves.</summary>
    private readonly Triangle[] m_Triangles;

    public TriangleTree(IReadOnlyList<Corner> corners)
    {
        m_Triangles = new Triangle[corners.Count / 3];
        for (int i = 0; i < m_Triangles.Length; i++)
            m_Triangles[i] = new Triangle(corners[i * 3].Position, corners[i * 3 + 1].Position, corners[i * 3 + 2].Position);
        if (m_Triangles.Length > 0)
            Build(0, m_Triangles.Length);
    }

    private readonly struct Triangle(Vector3 a, Vector3 b, Vector3 c)
    {
        private readonly Vector3 m_Corner = a, m_Edge1 = b - a, m_Edge2 = c - a;

        public Vector3 Low => Vector3.Min(m_Corner, Vector3.Min(m_Corner + m_Edge1, m_Corner + m_Edge2));

        public Vector3 High => Vector3.Max(m_Corner, Vector3.Max(m_Corner + m_Edge1, m_Corner + m_Edge2));

        public Vector3 Middle => m_Corner + (m_Edge1 + m_Edge2) / 3;

        public float Hit(Vector3 start, Vector3 direction, float reach)
        {
            Vector3 p = Vector3.Cross(direction, m_Edge2);
            float determinant = Vector3.Dot(m_Edge1, p);
            if (MathF.Abs(determinant) < 1e-9f)
                return reach;

            Vector3 s = start - m_Corner;
            float u = Vector3.Dot(s, p) / determinant;
            if (!(u is >= 0 and <= 1))
                return reach;

            Vector3 q = Vector3.Cross(s, m_Edge1);
            float v = Vector3.Dot(direction, q) / determinant;
            float distance = Vector3.Dot(m_Edge2, q) / determinant;
            return v >= 0 && u + v <= 1 && distance > .0005f && distance < reach ? distance : reach;
        }
    }

    /// <summary>The fourth lane of the box lets a ray begin at its start and end nowhere.</summary>
    private struct Node
    {
        public Vector4 Low, High;
        public int Second, First, Count;
    }

    private int Build(int from, int to)
    {
        (Vector3 Low, Vector3 High) box = s_Nothing;
        foreach (ref readonly Triangle triangle in m_Triangles.AsSpan(from..to))
            Grow(ref box, triangle);
        int self = m_Nodes.Count;
        m_Nodes.Add(new Node { Low = new Vector4(box.Low, 0), High = new Vector4(box.High, float.MaxValue), First = from, Count = to - from });
        if (to - from > LEAF_SIZE)
        {
            int middle = from + Split(m_Triangles.AsSpan(from..to));
            Build(from, middle);
            m_Nodes[self] = m_Nodes[self] with { Second = Build(middle, to) };
        }

        return self;
    }

    /// <summary>Orders the triangles so that two boxes around them have the smallest surfaces, which the fewest rays hit.</summary>
    /// <returns>The number of triangles in the first box.</returns>
    private static int Split(Span<Triangle> triangles)
    {
        (float Cost, int Axis, int Place) best = (float.MaxValue, 0, triangles.Length / 2);
        Span<float> after = new float[triangles.Length];
        for (int axis = 0; axis < 3; axis++)
        {
            Sort(triangles, axis);
            (Vector3 Low, Vector3 High) box = s_Nothing;
            for (int i = triangles.Length - 1; i > 0; i--)
                after[i] = Grow(ref box, triangles[i]) * (triangles.Length - i);
            box = s_Nothing;
            for (int i = 1; i < triangles.Length; i++)
            {
                float cost = Grow(ref box, triangles[i - 1]) * i + after[i];
                if (cost < best.Cost && Math.Min(i, triangles.Length - i) > triangles.Length / 8)
                    best = (cost, axis, i);
            }
        }

        Sort(triangles, best.Axis);
        return best.Place;
    }

    private static void Sort(Span<Triangle> triangles, int axis)
    {
        Span<float> places = new float[triangles.Length];
        for (int i = 0; i < places.Length; i++)
            places[i] = triangles[i].Middle[axis];
        places.Sort(triangles);
    }

    /// <summary>Adds the triangle to the box and returns half of its surface.</summary>
    private static float Grow(ref (Vector3 Low, Vector3 High) box, in Triangle triangle)
    {
        box = (Vector3.Min(box.Low, triangle.Low), Vector3.Max(box.High, triangle.High));
        Vector3 size = box.High - box.Low;
        return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
    }

    /// <summary>Whether the ray reaches this far without a hit.</summary>
    public bool IsClear(Vector3 start, Vector3 direction, float reach) => Cast(start, direction, reach, stopAtOnce: true) >= reach;

    /// <summary>Returns the distance to the first triangle hit, or <paramref name="reach"/>.</summary>
    public float Hit(Vector3 start, Vector3 direction, float reach) => Cast(start, direction, reach, stopAtOnce: false);

    /// <summary>Visits the nearer child first, so that most of the others lie beyond the first hit.</summary>
    private float Cast(Vector3 start, Vector3 direction, float reach, bool stopAtOnce)
    {
        ReadOnlySpan<Node> nodes = CollectionsMarshal.AsSpan(m_Nodes);
        if (nodes.Length == 0)
            return reach;

        // A component of zero would make the box test undefined.
        Vector128<float> from = new Vector4(start, 0).AsVector128(), inverse = (Vector4.One / new Vector4(direction + new Vector3(1e-12f), 1)).AsVector128();
        Span<(int Node, float Enter)> open = stackalloc (int, float)[DEEPEST];
        open[0] = (0, Enter(nodes[0], from, inverse));
        for (int count = 1; count > 0;)
        {
            (int index, float enter) = open[--count];
            if (enter >= reach)
                continue;

            ref readonly Node node = ref nodes[index];
            if (node.Second == 0)
            {
                float limit = reach;
                foreach (ref readonly Triangle triangle in m_Triangles.AsSpan(node.First, node.Count))
                    reach = triangle.Hit(start, direction, reach);
                if (stopAtOnce && reach < limit)
                    return reach;
                continue;
            }

            (int Node, float Enter) near = (index + 1, Enter(nodes[index + 1], from, inverse)), far = (node.Second, Enter(nodes[node.Second], from, inverse));
            if (near.Enter > far.Enter)
                (near, far) = (far, near);
            open[count++] = far;
            open[count++] = near;
        }

        return reach;
    }

    /// <summary>Returns the distance at which the ray enters the node's box, or infinity.</summary>
    private static float Enter(in Node node, Vector128<float> start, Vector128<float> inverse)
    {
        Vector128<float> a = (node.Low.AsVector128() - start) * inverse, b = (node.High.AsVector128() - start) * inverse;
        Vector128<float> near = Vector128.MinNative(a, b), far = Vector128.MaxNative(a, b);
        near = Vector128.MaxNative(near, Vector128.Shuffle(near, Vector128.Create(2, 3, 0, 1)));
        far = Vector128.MinNative(far, Vector128.Shuffle(far, Vector128.Create(2, 3, 0, 1)));
        near = Vector128.MaxNative(near, Vector128.Shuffle(near, Vector128.Create(1, 0, 3, 2)));
        far = Vector128.MinNative(far, Vector128.Shuffle(far, Vector128.Create(1, 0, 3, 2)));
        return near.ToScalar() <= far.ToScalar() ? near.ToScalar() : float.PositiveInfinity;
    }
}
