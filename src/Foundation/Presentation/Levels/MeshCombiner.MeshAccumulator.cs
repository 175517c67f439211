/*
 * Welds the skeletons it is given into a list of its own and turns that list into finished meshes
 * at the end. AccumulateAllSubmeshes asks CanAddMesh before it hands a skeleton to Accumulate,
 * which does not compare material or lightmap itself. GetMeshes only reads the list, so it is
 * called once everything is in.
 */
namespace Ironvale.Game.Core;

public static partial class MeshCombiner
{
    /// <summary>Collects everything of one material and lightmap, in as few meshes as the vertex limit allows.</summary>
    public sealed class MeshAccumulator(Material material, int lightmapIndex)
    {
        private readonly List<MeshSkeleton> m_AccumulatedMeshSkeletons = [];

        public Material Material => material;

        public int LightmapIndex => lightmapIndex;

        public bool CanAddMesh(Material other, int otherLightmap, bool compareMaterialName) =>
            otherLightmap == lightmapIndex && (other == material || (compareMaterialName && other.Name == material.Name));

        public string GetName(Transform parent) => $"{parent.Name}_Material({material.Name})_LMI({lightmapIndex})";

        public List<Mesh> GetMeshes(string name) =>
            [.. m_AccumulatedMeshSkeletons.Select((skeleton, i) => skeleton.GetMesh(m_AccumulatedMeshSkeletons.Count == 1 ? name : $"{name} {i}"))];

        /// <summary>Takes quadratic time; it is meant for preparing a level, not for a frame.</summary>
        public void Accumulate(MeshSkeleton meshSkeleton)
        {
            // The sum is taken before welding: 40,000 + 25,533 vertices may share a skeleton,
            // 40,000 + 25,534 may not, even if many of them would weld.
            MeshSkeleton? target = m_AccumulatedMeshSkeletons.Find(one => one.Vertices.Count + meshSkeleton.Vertices.Count < MAX_VERTS);
            if (target == null)
                m_AccumulatedMeshSkeletons.Add(target = new MeshSkeleton());
            int vertices = target.Vertices.Count + meshSkeleton.Vertices.Count;
            int corners = target.Triangles.Count + meshSkeleton.Triangles.Count;

            // Maps each old index to its index in the target. Vertices of the same mesh weld with
            // each other too, as each one added is visible to the next search.
            List<int> welded = meshSkeleton.Vertices.ConvertAll(vertex => Weld(target.Vertices, vertex));
            HashSet<(int, int, int)> known = [.. target.Triangles.Chunk(3).Select(static triangle => (triangle[0], triangle[1], triangle[2]))];
            foreach (int[] triangle in meshSkeleton.Triangles.Select(corner => welded[corner]).Chunk(3))
            {
                // Corners are compared in order, so a back face with reversed corners is kept, and
                // (0, 1, 2) and (1, 2, 0) count as different.
                if (known.Add((triangle[0], triangle[1], triangle[2])))
                    target.Triangles.AddRange(triangle);
            }

            Log.Info($"MeshAccumulator.Accumulate: Optimization removed {vertices - target.Vertices.Count} vertices "
                + $"{(corners - target.Triangles.Count) / 3} triangles.");
        }

        private static int Weld(List<MeshVertex> vertices, MeshVertex vertex)
        {
            int index = vertices.FindIndex(other => other.Matches(vertex));
            if (index >= 0)
                return index;
            vertices.Add(vertex);
            return vertices.Count - 1;
        }
    }
}
