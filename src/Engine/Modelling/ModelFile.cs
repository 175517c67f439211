/*
 * Turns a finished Model into bytes and back. Writing and reading go through the same fields in
 * the same order: mark, version, name, joints, mesh with its simpler levels, number of visible
 * triangles, glow points. Nothing in the stream is labelled, so a change on one side needs the
 * same change on the other. Arrays follow their counts, and numbers that later serve as indices
 * are checked while reading, because Model's constructor uses them without checks of its own.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Ironvale.Engine;

/// <summary>
/// A compact binary model format: positions in 16 bits within the model's bounds, everything else in 8 bits. Input is validated; corrupt
/// data throws <see cref="InvalidDataException"/>.
/// </summary>
public static class ModelFile
{
    /// <summary>
    /// The reader accepts only this number, so raise it with any change to the order of fields, to
    /// PackedCorner or to the ranges below.
    /// </summary>
    public const ushort VERSION = 3;

    private const uint MARK = 0x4C444F4D; // "MODL"
    private const float MAX_GLOW = 1;
    /// <summary>
    /// Sway is stored as a share of this, and more is clipped. A sway of 1 becomes 63.75, rounded
    /// to 64, and is read as 64 × 4 / 255 ≈ 1.004.
    /// </summary>
    private const float MAX_SWAY = 4;

    /// <summary>
    /// The memory layout is the file layout: 17 bytes for each vertex. Without Pack = 1 the 16-bit
    /// fields would pad it to 18.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    private struct PackedCorner
    {
        public ushort X, Y, Z;
        public sbyte NormalX, NormalY, NormalZ;
        public byte Red, Green, Blue, Openness, Glow, Sway, Joint, Livery;
    }

    // ------------------------------------------------------------------ writing

    public static byte[] Write(Model model)
    {
        var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(MARK);
        writer.Write(VERSION);
        writer.Write(model.Name);
        writer.Write((byte)model.Joints.Count);
        foreach (ModelJoint joint in model.Joints)
        {
            writer.Write(joint.Name);
            // Signed, as a root has the parent −1.
            writer.Write((sbyte)joint.Parent);
            Write(writer, joint.Position);
            Write(writer, joint.Rotation);
        }

        WriteMesh(writer, model.Whole);
        // Drawn is the start of Whole, so its length is enough for Model's constructor to cut it
        // out again.
        writer.Write(model.Drawn.Triangles().Length / 3);
        writer.Write((ushort)model.Glows.Count);
        foreach (GlowPoint glow in model.Glows)
            Write(writer, glow);

        writer.Flush();
        return stream.ToArray();
    }

    /// <summary>
    /// The vertex count and the indices are cast to 16 bits unchecked, so a mesh may have at most
    /// 65,535 vertices. Levels index the same vertices as the full mesh and therefore add only a
    /// resolution and triangles.
    /// </summary>
    private static void WriteMesh(BinaryWriter writer, Mesh mesh)
    {
        var corners = new PackedCorner[mesh.Vertices.Length];
        for (int i = 0; i < corners.Length; i++)
            corners[i] = Pack(mesh, i);

        writer.Write((ushort)corners.Length);
        writer.Write(mesh.Triangles().Length / 3);
        Write(writer, mesh.Bounds);
        writer.Write(MemoryMarshal.AsBytes(corners.AsSpan()));
        WriteIndices(writer, mesh.Triangles());
        writer.Write((byte)mesh.Levels.Count);
        foreach (MeshLevel level in mesh.Levels)
        {
            writer.Write(level.Resolution);
            writer.Write(level.Triangles.Length / 3);
            WriteIndices(writer, level.Triangles);
        }
    }

    private static void WriteIndices(BinaryWriter writer, int[] triangles) =>
        writer.Write(MemoryMarshal.AsBytes(triangles.Select(i => (ushort)i).ToArray().AsSpan()));

    private static PackedCorner Pack(Mesh mesh, int i)
    {
        // Maps the bounds to 0..65535 on each axis, so they must enclose all vertices. The minimum
        // size avoids 0 / 0 on the axis along which a mesh is flat; the result there is 0, which
        // is read as the lower bound.
        Vector3 place = (mesh.Vertices[i] - mesh.Bounds.Min) / Vector3.Max(mesh.Bounds.Size, new Vector3(1e-6f)) * ushort.MaxValue;
        Vector3 normal = mesh.Normals[i] * sbyte.MaxValue;
        Color colour = mesh.Colors[i];
        return new PackedCorner
        {
            X = (ushort)MathF.Round(place.X),
            Y = (ushort)MathF.Round(place.Y),
            Z = (ushort)MathF.Round(place.Z),
            NormalX = (sbyte)MathF.Round(normal.X),
            NormalY = (sbyte)MathF.Round(normal.Y),
            NormalZ = (sbyte)MathF.Round(normal.Z),
            Red = ToByte(colour.R),
            Green = ToByte(colour.G),
            Blue = ToByte(colour.B),
            Openness = ToByte(colour.A),
            Glow = ToByte(mesh.Uv[i].X / MAX_GLOW),
            Sway = ToByte(mesh.Uv[i].Y / MAX_SWAY),
            Joint = (byte)mesh.Uv2[i].X,
            Livery = ToByte(mesh.Uv2[i].Y),
        };
    }

    private static byte ToByte(float share) => (byte)MathF.Round(Math.Clamp(share, 0, 1) * byte.MaxValue);

    /// <summary>
    /// Copies the value's memory as it is, so the field order of types such as GlowPoint and Bounds
    /// is part of the format.
    /// </summary>
    private static void Write<T>(BinaryWriter writer, T value) where T : unmanaged =>
        writer.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));

    // ------------------------------------------------------------------ reading

    /// <exception cref="InvalidDataException">The data is corrupt or from another version.</exception>
    public static Model Read(byte[] bytes)
    {
        // Failed checks already throw InvalidDataException and pass through; only the reader's own
        // exceptions are wrapped.
        try
        {
            return Read(new BinaryReader(new MemoryStream(bytes, writable: false), Encoding.UTF8));
        }
        catch (Exception e) when (e is EndOfStreamException or FormatException or DecoderFallbackException)
        {
            throw new InvalidDataException("The model file is truncated", e);
        }
    }

    private static Model Read(BinaryReader reader)
    {
        Check(reader.ReadUInt32() == MARK, "not a model file");
        Check(reader.ReadUInt16() == VERSION, "from another version");
        string name = reader.ReadString();
        ModelJoint[] joints = ReadJoints(reader);
        Mesh mesh = ReadMesh(reader, joints.Length);
        int seen = reader.ReadInt32();
        // Also keeps seen * 3 in Model's constructor from overflowing, as ReadIndices limits the
        // number of triangles.
        Check(seen >= 0 && seen <= mesh.Triangles().Length / 3, "corrupt: more visible triangles than triangles");
        GlowPoint[] glows = ReadArray<GlowPoint>(reader, reader.ReadUInt16());
        Check(glows.All(g => g.Joint >= 0 && g.Joint < joints.Length), "corrupt: a glow point has no joint");
        return new Model(name, joints, mesh, seen, glows);
    }

    private static ModelJoint[] ReadJoints(BinaryReader reader)
    {
        var joints = new ModelJoint[reader.ReadByte()];
        Check(joints.Length is > 0 and <= Model.MAX_JOINTS, "corrupt: invalid joint count");
        for (int i = 0; i < joints.Length; i++)
        {
            // Arguments are evaluated from left to right, which must stay the order of writing.
            joints[i] = new ModelJoint(reader.ReadString(), reader.ReadSByte(), ReadOne<Vector3>(reader), ReadOne<Quaternion>(reader));
            // Parents come first: joint 2 may have −1, 0 or 1. Model.RestPoses relies on this to
            // compute all poses in one pass, and it rules out cycles.
            Check(joints[i].Parent >= -1 && joints[i].Parent < i, "corrupt: the joints are out of order");
        }

        return joints;
    }

    private static Mesh ReadMesh(BinaryReader reader, int joints)
    {
        int cornerCount = reader.ReadUInt16(), triangleCount = reader.ReadInt32();
        Bounds bounds = ReadOne<Bounds>(reader);
        PackedCorner[] corners = ReadArray<PackedCorner>(reader, cornerCount);
        Check(corners.All(c => c.Joint < joints), "corrupt: a vertex has no joint");
        int[] triangles = ReadIndices(reader, triangleCount, cornerCount);
        var levels = new MeshLevel[reader.ReadByte()];
        for (int i = 0; i < levels.Length; i++)
            levels[i] = new MeshLevel(reader.ReadSingle(), ReadIndices(reader, reader.ReadInt32(), cornerCount));

        var mesh = new Mesh
        {
            Vertices = [.. corners.Select(c => bounds.Min + bounds.Size * new Vector3(c.X, c.Y, c.Z) / ushort.MaxValue)],
            Normals = [.. corners.Select(c => Vector3.Normalize(new Vector3(c.NormalX, c.NormalY, c.NormalZ)))],
            Colors = [.. corners.Select(c => (Color)(new Vector4(c.Red, c.Green, c.Blue, c.Openness) / byte.MaxValue))],
            Uv = [.. corners.Select(c => new Vector2(c.Glow * MAX_GLOW, c.Sway * MAX_SWAY) / byte.MaxValue)],
            Uv2 = [.. corners.Select(c => new Vector2(c.Joint, c.Livery / (float)byte.MaxValue))],
            Levels = levels,
        };
        mesh.SetTriangles(triangles);
        mesh.Upload();
        return mesh;
    }

    private static int[] ReadIndices(BinaryReader reader, int triangles, int corners)
    {
        // Must precede the multiplication: 1,431,655,766 × 3 would wrap around to 2 and pass as a
        // tiny array. The limit also keeps the size in bytes, 6 for each triangle, within an int.
        Check(triangles is >= 0 and < int.MaxValue / 6, "corrupt: invalid size");
        int[] indices = [.. ReadArray<ushort>(reader, triangles * 3).Select(i => (int)i)];
        Check(indices.All(i => i < corners), "corrupt: an index is out of range");
        return indices;
    }

    private static T ReadOne<T>(BinaryReader reader) where T : unmanaged => ReadArray<T>(reader, 1)[0];

    private static T[] ReadArray<T>(BinaryReader reader, int count) where T : unmanaged
    {
        // Compared with the remaining bytes before allocating, so a corrupt count can't demand a
        // huge array. Marshal.SizeOf must equal the size in memory, which holds for plain numbers
        // but not for a bool.
        long size = (long)count * Marshal.SizeOf<T>();
        Check(size <= reader.BaseStream.Length - reader.BaseStream.Position, "truncated");
        var values = new T[count];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }

    /// <summary>
    /// The error completes a sentence, so it starts in lower case and has no full stop.
    /// </summary>
    private static void Check(bool good, string error)
    {
        if (!good)
            throw new InvalidDataException($"The model file is {error}");
    }
}
