/*
 * Gathers vertices and triangle indices in two reusable lists that are handed out as spans for
 * drawing. Graphic clears the mesh, lets Build fill it, adds any shadow and calls Measure last,
 * because Bounds changes nowhere else.
 */
using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>A graphic's triangles in local space, cached until it changes.</summary>
public sealed class CanvasMesh
{
    private readonly List<BatchVertex> m_Vertices = [];
    private readonly List<ushort> m_Indices = [];

    /// <summary>
    /// A view of the list's own storage, not a copy, so take a new span after adding or clearing.
    /// </summary>
    public ReadOnlySpan<BatchVertex> Vertices => CollectionsMarshal.AsSpan(m_Vertices);

    public ReadOnlySpan<ushort> Indices => CollectionsMarshal.AsSpan(m_Indices);

    /// <summary>The bounding rectangle of all vertices.</summary>
    public Rect Bounds { get; private set; }

    public void Clear()
    {
        m_Vertices.Clear();
        m_Indices.Clear();
    }

    /// <param name="place">In the graphic's local space.</param>
    /// <param name="uv">The texture region.</param>
    /// <param name="color">Multiplied with the texture.</param>
    /// <param name="inside">The quad's region within the whole graphic, 0 to 1, for shader effects.</param>
    public void Add(Rect place, Rect uv, Color color, Rect inside) => Add(place, uv, color.Packed, inside);

    internal void Add(Rect place, Rect uv, uint color, Rect inside)
    {
        // Corners run lower left, upper left, upper right, lower right. With four vertices already
        // present, the triangles are 4, 5, 6 and 4, 6, 7.
        int first = m_Vertices.Count;
        m_Vertices.Add(new(new(place.X, place.Y, 0), new(uv.X, uv.Y), color, new(inside.X, inside.Y)));
        m_Vertices.Add(new(new(place.X, place.Top, 0), new(uv.X, uv.Top), color, new(inside.X, inside.Top)));
        m_Vertices.Add(new(new(place.Right, place.Top, 0), new(uv.Right, uv.Top), color, new(inside.Right, inside.Top)));
        m_Vertices.Add(new(new(place.Right, place.Y, 0), new(uv.Right, uv.Y), color, new(inside.Right, inside.Y)));
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first, first + 2, first + 3);
    }

    internal int Add(BatchVertex corner)
    {
        m_Vertices.Add(corner);
        return m_Vertices.Count - 1;
    }

    internal void AddTriangle(int a, int b, int c)
    {
        // Indices have 16 bits, so no vertex index may exceed 65535. A shadow doubles the vertex
        // count and uses up that room twice as fast.
        m_Indices.Add((ushort)a);
        m_Indices.Add((ushort)b);
        m_Indices.Add((ushort)c);
    }

    /// <summary>Duplicates the current geometry behind itself, offset and in one colour.</summary>
    internal void AddShadow(Vector2 offset, Color color)
    {
        // Copied first because Clear empties both lists. The shadow's triangles then go in ahead
        // of the originals, which are therefore drawn over it.
        BatchVertex[] corners = [.. m_Vertices];
        ushort[] indices = [.. m_Indices];
        Clear();
        foreach (BatchVertex corner in corners)
        {
            // The top byte holds alpha. A corner at 255 keeps the shadow's full alpha, and a faded
            // corner fades its shadow equally.
            float alpha = (corner.Color >> 24) / 255f;
            m_Vertices.Add(corner with { Position = corner.Position + new Vector3(offset, 0), Color = color.WithAlpha(color.A * alpha).Packed });
        }

        m_Indices.AddRange(indices);
        m_Vertices.AddRange(corners);
        // The original corners now follow the shadow's, so their indices shift: for one quad, 0
        // becomes 4.
        foreach (ushort index in indices)
            m_Indices.Add((ushort)(index + corners.Length));
    }

    internal void Measure()
    {
        if (m_Vertices.Count == 0)
        {
            Bounds = default;
            return;
        }

        // Starting from a real corner rather than zero keeps the origin out of the bounds.
        Vector3 min = m_Vertices[0].Position, max = min;
        foreach (ref readonly BatchVertex corner in Vertices)
        {
            min = Vector3.Min(min, corner.Position);
            max = Vector3.Max(max, corner.Position);
        }

        Bounds = new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }
}
