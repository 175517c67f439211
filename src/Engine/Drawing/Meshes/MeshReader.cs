/*
 * Builds an uploaded mesh from a parsed content node, checking the triangles before the mesh
 * receives them.
 */
namespace Ironvale.Engine;

/// <summary>Reads small meshes written as text: { "mesh": "Name", "Vertices": […], "Uv": […], "Triangles": […] }.</summary>
internal static class MeshReader
{
    public static Mesh Read(ContentNode file)
    {
        var mesh = new Mesh { Vertices = ReadList<Vector3>(file["Vertices"]), Uv = ReadList<Vector2>(file["Uv"]) };
        int[] triangles = ReadList<int>(file["Triangles"]);
        // Needs the vertices to be read already; an empty list passes.
        if (triangles.Length % 3 != 0 || triangles.Any(index => index < 0 || index >= mesh.Vertices.Length))
            throw file.Error("Triangles must hold three indices into Vertices for each triangle");
        mesh.SetTriangles(triangles);
        mesh.Upload();
        return mesh;
    }

    /// <summary>
    /// A missing list counts as empty, so it raises no error here.
    /// </summary>
    private static T[] ReadList<T>(ContentNode? list) => [.. (list?.AsList() ?? []).Select(ContentValues.Read<T>)];
}
