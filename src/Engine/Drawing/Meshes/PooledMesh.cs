using System.Buffers;

namespace Ironvale.Engine;

/// <summary>One mesh of one renderer in the <see cref="MeshPool"/>.</summary>
internal sealed class PooledMesh
{
    private const int VALUES = Shader.MAX_INSTANCE_VALUES;

    private const int MATRIX_ROWS = 3;

    private readonly int m_JointRows;
    private readonly int m_Joints;
    private readonly int m_FirstVertex;
    private readonly int m_Palette;
    private readonly int m_PaletteLength;
    private readonly int m_Version;
    private readonly Mesh m_Mesh;
    private readonly int m_VertexCount;
    private readonly int[][] m_Triangles;
    private readonly (Material? Material, int Version)[] m_Materials;

    /// <param name="tinted">Each joint has a colour of its own, see <see cref="Tint"/>, instead of the material's values.</param>
    public PooledMesh(Mesh mesh, int joints = 1, bool tinted = false)
    {
        m_JointRows = MATRIX_ROWS + (tinted ? 1 : 0);
        m_Mesh = mesh;
        m_Joints = joints;
        m_Version = mesh.Version;
        m_VertexCount = mesh.Vertices.Length;
        m_FirstVertex = MeshPool.AllocateVertices(m_VertexCount);
        m_PaletteLength = VALUES * mesh.SubMeshes + joints * m_JointRows;
        m_Palette = MeshPool.AllocatePalette(m_PaletteLength);
        m_Materials = new (Material?, int)[mesh.SubMeshes];
        m_Triangles = new int[mesh.SubMeshes][];
        for (int i = 0; i < m_Triangles.Length; i++)
            m_Triangles[i] = mesh.Triangles(i);
        PoolVertex[] vertices = ArrayPool<PoolVertex>.Shared.Rent(m_VertexCount);
        FillVertices(vertices.AsSpan(0, m_VertexCount));
        GpuPool.Write(m_FirstVertex, vertices.AsSpan(0, m_VertexCount));
        ArrayPool<PoolVertex>.Shared.Return(vertices);
    }

    public int SubMeshes => m_Triangles.Length;

    /// <inheritdoc cref="Mesh.HasLevels"/>
    public bool HasLevels => m_Mesh.HasLevels;

    /// <summary>The size of a metre of the mesh in the world, by its first joint.</summary>
    public float Scale { get; private set; }

    /// <summary>Returns how many indices a sub-mesh has.</summary>
    public int CountIndices(int subMesh) => m_Triangles[subMesh].Length;

    /// <summary>Copies the first triangles of a sub-mesh as indices into the whole pool.</summary>
    public void Copy(int subMesh, Span<int> target) => CopyShifted(m_Triangles[subMesh], target);

    /// <summary>Copies a level's triangles as indices into the whole pool.</summary>
    /// <param name="level">One of the mesh's levels.</param>
    /// <param name="view">Leaves out the faces that it can't see; null copies all.</param>
    /// <param name="isCut">Whether a part of the mesh is beside the screen.</param>
    /// <param name="count">How many of its indices are looked at.</param>
    /// <param name="target">Must have room for them.</param>
    /// <returns>The number of indices.</returns>
    public int Copy(MeshLevel level, in View? view, bool isCut, int count, Span<int> target)
    {
        if (view is not { } viewer)
        {
            CopyShifted(level.Triangles, target[..count]);
            return count;
        }

        Span<Vector4> eyes = stackalloc Vector4[m_Joints];
        for (int i = 0; i < eyes.Length; i++)
            eyes[i] = ToJoint(viewer.Eye, i);
        Span<Vector4> sides = stackalloc Vector4[isCut ? m_Joints * View.SIDES : 0];
        for (int i = 0; i < sides.Length; i += View.SIDES)
            FindSides(viewer, i / View.SIDES, sides.Slice(i, View.SIDES));
        return level.CopySeen(m_Mesh, eyes, sides, m_FirstVertex, count, target);
    }

    public bool Shows(Mesh mesh) => m_Mesh == mesh && m_Version == mesh.Version;

    public void Free()
    {
        MeshPool.FreeVertices(m_FirstVertex, m_VertexCount);
        MeshPool.FreePalette(m_Palette, m_PaletteLength);
    }

    /// <param name="joint">The joint index.</param>
    /// <param name="matrix">From mesh space to world space.</param>
    public void Place(int joint, in Matrix4x4 matrix)
    {
        if (joint == 0)
            Scale = new Vector3(matrix.M21, matrix.M22, matrix.M23).Length();
        Span<Vector4> rows = MeshPool.EditPalette(PlaceOf(joint), MATRIX_ROWS);
        rows[0] = new Vector4(matrix.M11, matrix.M21, matrix.M31, matrix.M41);
        rows[1] = new Vector4(matrix.M12, matrix.M22, matrix.M32, matrix.M42);
        rows[2] = new Vector4(matrix.M13, matrix.M23, matrix.M33, matrix.M43);
    }

    /// <summary>Collapses the joint's vertices to a point.</summary>
    public void Hide(int joint) => Place(joint, default);

    /// <summary>Multiplies the joint's vertex colours.</summary>
    public void Tint(int joint, Color color) => MeshPool.EditPalette(PlaceOf(joint) + MATRIX_ROWS, 1)[0] = color;

    /// <summary>Copies the per-instance values of a sub-mesh's material into the palette.</summary>
    public void ApplyMaterial(Material material, int subMesh)
    {
        if (m_Materials[subMesh] == (material, material.Version))
            return;
        m_Materials[subMesh] = (material, material.Version);
        material.WriteInstanceValues(MeshPool.EditPalette(m_Palette + subMesh * VALUES, VALUES));
    }

    /// <summary>
    /// Returns the eye in a joint's space, times the determinant of its matrix, which is below 0 where a mirrored joint swaps the sides of
    /// its faces. The sign of w fits the distance in <see cref="MeshLevel"/>'s planes.
    /// </summary>
    private Vector4 ToJoint(Vector4 eye, int joint)
    {
        ReadOnlySpan<Vector4> rows = MeshPool.Palette.Slice(PlaceOf(joint), MATRIX_ROWS);
        Vector3 x = rows[0].AsVector3(), y = rows[1].AsVector3(), z = rows[2].AsVector3(), yz = Vector3.Cross(y, z);
        Vector3 way = eye.AsVector3() - new Vector3(rows[0].W, rows[1].W, rows[2].W) * eye.W;
        return new Vector4(yz * way.X + Vector3.Cross(z, x) * way.Y + Vector3.Cross(x, y) * way.Z, -Vector3.Dot(x, yz) * eye.W);
    }

    /// <summary>Finds the sides of the view in a joint's space.</summary>
    private void FindSides(in View view, int joint, Span<Vector4> sides)
    {
        ReadOnlySpan<Vector4> rows = MeshPool.Palette.Slice(PlaceOf(joint), MATRIX_ROWS);
        view.GetSides(sides);
        foreach (ref Vector4 side in sides)
        {
            side = rows[0] * side.X + rows[1] * side.Y + rows[2] * side.Z + new Vector4(0, 0, 0, side.W);
            side /= side.AsVector3().Length();
        }
    }

    private void CopyShifted(ReadOnlySpan<int> indices, Span<int> target)
    {
        for (int i = 0; i < target.Length; i++)
            target[i] = indices[i] + m_FirstVertex;
    }

    private int PlaceOf(int joint) => m_Palette + m_Materials.Length * VALUES + joint * m_JointRows;

    private void FillVertices(Span<PoolVertex> corners)
    {
        Mesh mesh = m_Mesh;
        ReadOnlySpan<Vector3> vertices = mesh.Vertices, normals = mesh.Normals;
        ReadOnlySpan<Vector2> uv = mesh.Uv, uv2 = mesh.Uv2;
        ReadOnlySpan<Color> colors = mesh.Colors;
        for (int i = 0; i < corners.Length; i++)
        {
            Vector2 second = i < uv2.Length ? uv2[i] : Vector2.Zero;
            int joint = m_Joints > 1 ? (int)second.X : 0;
            corners[i] = new PoolVertex(
                vertices[i],
                i < uv.Length ? uv[i] : Vector2.Zero,
                i < normals.Length ? Pack(normals[i]) : 0,
                i < colors.Length ? colors[i].Packed : uint.MaxValue,
                second,
                (ushort)(m_JointRows > MATRIX_ROWS ? PlaceOf(joint) + MATRIX_ROWS : m_Palette),
                (ushort)PlaceOf(joint));
        }

        for (int part = 1; part < mesh.SubMeshes; part++)
        {
            foreach (int corner in mesh.Triangles(part))
                corners[corner] = corners[corner] with { Values = (ushort)(m_Palette + part * VALUES) };
        }
    }

    private static uint Pack(Vector3 normal)
    {
        normal *= sbyte.MaxValue;
        return (byte)(sbyte)normal.X | (uint)(byte)(sbyte)normal.Y << 8 | (uint)(byte)(sbyte)normal.Z << 16;
    }
}
