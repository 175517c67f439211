/*
 * Merges meshes in two stages. AccumulateAllSubmeshes sorts a renderer's sub-meshes into
 * accumulators, and CreateCombinedMeshes turns each accumulator into objects with a mesh, a
 * renderer and lightmap data. CombineAllChildMeshes runs both for a whole tree; the accumulator
 * list carries the work between them, so several calls can fill one list before it is built.
 * SeperateSubMesh and CombineSubMeshes stand apart: they use a MeshSkeleton directly, weld
 * nothing, and return a mesh without creating objects.
 */
namespace Ironvale.Game.Core;

/// <summary>Prepares a level by merging its meshes into one for each material and lightmap, without duplicate vertices and triangles.</summary>
public static partial class MeshCombiner
{
    public const int MAX_VERTS = 65_534;

    /// <summary>Destroys the objects that it has merged.</summary>
    /// <param name="compareMaterialName">Materials of the same name count as one.</param>
    public static List<Mesh> CombineAllChildMeshes(Transform parentTransform, bool compareMaterialName)
    {
        List<MeshAccumulator> accumulators = [];
        bool addCollider = false;
        foreach (MeshRenderer renderer in parentTransform.Object.GetAllBelow<MeshRenderer>())
        {
            if (renderer.Get<StaticBatch>() != null)
            {
                Log.Error($"MeshAccumulator.CombineAllChildMeshes() Can't combine {renderer.Object.Path} because it's part of static batch");
            }
            else if (renderer.Get<MeshFilter>()?.Shared is { } mesh)
            {
                // One MeshCollider among the merged objects is enough to give each combined piece
                // a collider.
                addCollider |= renderer.Get<MeshCollider>() != null;
                AccumulateAllSubmeshes(renderer, mesh, accumulators, compareMaterialName);
                // The object can go now, because its vertices and triangles have been copied into
                // the accumulators.
                World.Destroy(renderer.Object);
            }
        }

        return CreateCombinedMeshes(parentTransform, accumulators, addCollider);
    }

    public static List<MeshAccumulator> AccumulateAllSubmeshes(
        Renderer renderer, Mesh mesh, List<MeshAccumulator> meshAccumulators, bool compareMaterialName)
    {
        Material?[] materials = renderer.SharedMaterials;
        if (mesh.SubMeshes > materials.Length)
            Log.Error($"MeshCombiner: {renderer.Object.Path} has more submeshes than materials");
        // Sub-meshes of one material are read together, so that vertices they share are taken
        // once: materials A, B, A give the groups (0, 2) and (1). Math.Min leaves out sub-meshes
        // that have no material slot.
        foreach (IGrouping<Material?, int> group in Enumerable.Range(0, Math.Min(mesh.SubMeshes, materials.Length)).GroupBy(i => materials[i]))
        {
            // GroupBy accepts a null key, so the empty slots arrive as one group and are reported
            // together.
            if (group.Key is not { } material)
            {
                Log.Error($"MeshCombiner: {renderer.Object.Path} has no material at {string.Join(", ", group)}");
                continue;
            }

            // The first match wins, and its material draws the whole piece even when the other one
            // only shares its name.
            MeshAccumulator? accumulator = meshAccumulators.Find(one => one.CanAddMesh(material, renderer.LightmapIndex, compareMaterialName));
            if (accumulator == null)
                meshAccumulators.Add(accumulator = new MeshAccumulator(material, renderer.LightmapIndex));
            accumulator.Accumulate(MeshSkeleton.FromSubMeshes(renderer.Transform, mesh, group, renderer.LightmapScaleOffset));
        }

        return meshAccumulators;
    }

    /// <summary>The meshes are in world space; their objects go beside the target.</summary>
    public static List<Mesh> CreateCombinedMeshes(Transform target, List<MeshAccumulator> meshAccumulators, bool addCollider)
    {
        Transform combined = World.Create(target.Name + "(Combined)").Transform;
        combined.SetParent(target.Parent);
        List<Mesh> meshes = [];
        foreach (MeshAccumulator accumulator in meshAccumulators)
        {
            foreach (Mesh mesh in accumulator.GetMeshes(accumulator.GetName(target)))
            {
                AddPiece(combined, mesh, accumulator, addCollider);
                meshes.Add(mesh);
            }
        }

        return meshes;
    }

    /// <summary>A mesh of one sub-mesh alone, with the vertices that it uses in their old order.</summary>
    public static Mesh SeperateSubMesh(Mesh mesh, Renderer renderer, int index)
    {
        // Sorted, because the binary search below relies on it: corners 9, 4, 7 give 4, 7, 9 here
        // and become 2, 0, 1.
        int[] used = [.. mesh.Triangles(index).Distinct().Order()];
        var skeleton = new MeshSkeleton();
        skeleton.Vertices.AddRange(used.Select(i => MeshVertex.Read(mesh, i).InLightmap(renderer.LightmapScaleOffset)));
        skeleton.Triangles.AddRange(mesh.Triangles(index).Select(corner => Array.BinarySearch(used, corner)));
        return skeleton.GetMesh(mesh.Name);
    }

    /// <summary>One mesh with a sub-mesh for each instance; only the positions are transformed.</summary>
    public static Mesh CombineSubMeshes(IReadOnlyList<(Mesh Mesh, Matrix4x4 Place)> meshes)
    {
        var skeleton = new MeshSkeleton();
        List<int[]> parts = [];
        foreach ((Mesh mesh, Matrix4x4 place) in meshes)
        {
            // Shifts the corners past the vertices already taken: after a mesh of 24 vertices,
            // corner 5 becomes 29. It has to be read before this mesh's own vertices are added.
            int offset = skeleton.Vertices.Count;
            parts.Add([.. Enumerable.Range(0, mesh.SubMeshes).SelectMany(mesh.Triangles).Select(corner => corner + offset)]);
            skeleton.Vertices.AddRange(mesh.Vertices.Select((point, i) => MeshVertex.Read(mesh, i) with { Position = Vector3.Transform(point, place) }));
        }

        return skeleton.GetMesh("Combined", parts);
    }

    private static void AddPiece(Transform parent, Mesh mesh, MeshAccumulator accumulator, bool addCollider)
    {
        SceneObject piece = World.Create(mesh.Name);
        piece.Transform.SetParent(parent);
        piece.Add<MeshFilter>().Shared = mesh;
        var renderer = piece.Add<MeshRenderer>();
        renderer.SharedMaterial = accumulator.Material;
        renderer.LightmapIndex = accumulator.LightmapIndex;
        // Only the index is stored; scale and offset keep their neutral default, since InLightmap
        // has already applied them to Uv2.
        piece.Add<RendererInfoStorage>().m_LightmapIndex = accumulator.LightmapIndex;
        if (addCollider)
            piece.Add<MeshCollider>().Mesh = mesh;
    }
}
