/*
 * Converts between finished meshes and editable lists of vertices and corner indices.
 * FromSubMeshes copies the needed part of a mesh and renumbers its corners; GetMesh splits the
 * vertices into one array for each channel and uploads the result. Code that fills a skeleton by
 * hand has to keep each entry of Triangles an index into Vertices.
 */
namespace Ironvale.Game.Core;

public static partial class MeshCombiner
{
    /// <summary>The data of a mesh that is being built.</summary>
    public sealed class MeshSkeleton
    {
        public List<MeshVertex> Vertices { get; } = [];

        public List<int> Triangles { get; } = [];

        /// <summary>Takes the vertices that the sub-meshes use, in world space.</summary>
        public static MeshSkeleton FromSubMeshes(Transform transform, Mesh mesh, IEnumerable<int> submeshs, Vector4 lightmapScaleOffset)
        {
            // Flaws are only logged; the mesh is still taken, and MeshVertex.Read fills in what a
            // channel lacks.
            ReportFlaws(transform, mesh);
            var skeleton = new MeshSkeleton();
            Dictionary<int, int> taken = [];
            foreach (int corner in submeshs.SelectMany(mesh.Triangles))
            {
                // The count is read before the entry is added, so it equals the new vertex's place
                // in the list: corners 7, 3, 7 become 0, 1, 0, and vertex 7 is stored once.
                if (taken.TryAdd(corner, taken.Count))
                    skeleton.Vertices.Add(MeshVertex.Read(mesh, corner).InWorld(transform).InLightmap(lightmapScaleOffset));
                skeleton.Triangles.Add(taken[corner]);
            }

            return skeleton;
        }

        /// <param name="subMeshes">Triangle lists to use in place of its own.</param>
        public Mesh GetMesh(string name, List<int[]>? subMeshes = null)
        {
            // Without lists from the caller, all triangles form a single sub-mesh.
            subMeshes ??= [[.. Triangles]];
            var mesh = new Mesh
            {
                Name = name,
                Vertices = [.. Vertices.Select(static vertex => vertex.Position)],
                Normals = [.. Vertices.Select(static vertex => vertex.Normal)],
                Tangents = [.. Vertices.Select(static vertex => vertex.Tangent)],
                Colors = [.. Vertices.Select(static vertex => vertex.Color)],
                Uv = [.. Vertices.Select(static vertex => vertex.Uv)],
                Uv2 = [.. Vertices.Select(static vertex => vertex.Uv2)],
                SubMeshes = subMeshes.Count,
            };
            for (int i = 0; i < subMeshes.Count; i++)
                mesh.SetTriangles(subMeshes[i], i);
            mesh.Upload();
            return mesh;
        }

        private static void ReportFlaws(Transform transform, Mesh mesh)
        {
            string path = transform.Object.Path;
            if (Vector3.LessThanAny(transform.LossyScale, Vector3.Zero))
                Log.Error($"MeshCombiner.MeshSkeleton.FromSubMeshes: Transform {path} has a negative scale which will interfere with mesh combining.");
            (int Count, string Name)[] channels = [(mesh.Uv.Length, "uvs"), (mesh.Normals.Length, "normals"), (mesh.Tangents.Length, "tangents")];
            // An absent channel has length 0, so it is reported as well, unless the mesh has no
            // vertices either.
            foreach ((int count, string name) in channels.Where(channel => channel.Count != mesh.Vertices.Length))
                Log.Warning($"MeshCombiner.MeshSkeleton.FromSubMesh: Mesh {mesh.Name} on {path} has {mesh.Vertices.Length} verts and {count} {name}");
        }
    }
}
