/*
 * Gathers renderers in one static list, splits them into pieces of one submesh and one material,
 * groups these by lightmap and material, and merges each group into new meshes on objects of their
 * own. Batch does all of it for one object, but first drops whatever was collected before. To
 * merge from several sources, call AddToBatch for each and then CombineBatch, which empties the
 * list for the next user.
 */
namespace Ironvale.Game;

/// <summary>
/// Merges static scenery into a few large meshes, one per material. Collect renderers with <see cref="AddToBatch(SceneObject, bool)"/>,
/// then combine them.
/// </summary>
public static class MeshBatcher
{
    private static readonly List<MeshRenderer> s_Renderers = [];

    static MeshBatcher() => Host.OnReset(s_Renderers.Clear);

    public enum ActionOnEnd
    {
        None,
        Disable,
        Destroy,
    }

    /// <summary>Merges all renderers below an object.</summary>
    public static Mesh[] Batch(SceneObject obj, Transform? newParent, bool includeInactive, ActionOnEnd onEnd)
    {
        s_Renderers.Clear();
        AddToBatch(obj, includeInactive);
        return CombineBatch(newParent, singleBatch: false, onEnd);
    }

    /// <summary>
    /// Ignores null and destroyed renderers. Add each one once, as a duplicate would be merged
    /// twice.
    /// </summary>
    public static void AddToBatch(MeshRenderer? renderer)
    {
        if (renderer.Exists())
            s_Renderers.Add(renderer);
    }

    public static void AddToBatch(SceneObject obj, bool includeInactive) => obj.CollectBelow(s_Renderers, includeInactive);

    /// <param name="newParent">Parent of the merged objects; null for the scene root.</param>
    /// <param name="singleBatch">Use the first material for everything.</param>
    /// <param name="onEnd">What to do with the source renderers.</param>
    public static Mesh[] CombineBatch(Transform? newParent, bool singleBatch, ActionOnEnd onEnd)
    {
        // Renderers may have been destroyed since they were collected. PiecesOf relies on each one
        // left having a mesh.
        s_Renderers.RemoveAll(static renderer => !renderer.Exists() || MeshOf(renderer) == null);
        List<Piece> pieces = [.. s_Renderers.SelectMany(PiecesOf)];
        // Two materials on each of two lightmaps give four groups, or two with singleBatch,
        // because a mesh can use only one lightmap.
        IEnumerable<IGrouping<(int, int), Piece>> batches = pieces.GroupBy(piece => (piece.Renderer.LightmapIndex, singleBatch ? 0 : piece.Material.Id));
        // Building the array runs the lazy queries to their end, before the loop below disables or
        // destroys their sources.
        Mesh[] made = [.. batches.OrderBy(static batch => batch.Key.Item1).SelectMany(batch => Combine([.. batch], newParent))];
        foreach (MeshRenderer renderer in s_Renderers)
        {
            if (onEnd == ActionOnEnd.Disable)
                renderer.Enabled = false;
            else if (onEnd == ActionOnEnd.Destroy)
                World.Destroy(renderer.Object);
        }

        s_Renderers.Clear();
        return made;
    }

    private static Mesh? MeshOf(MeshRenderer renderer) => renderer.Get<MeshFilter>()?.ActiveMesh;

    /// <summary>A renderer without materials uses the default material for all submeshes.</summary>
    private static IEnumerable<Piece> PiecesOf(MeshRenderer renderer)
    {
        Mesh mesh = MeshOf(renderer)!;
        Material[] materials = renderer.SharedMaterials.Length > 0 ? renderer.SharedMaterials : [.. Enumerable.Repeat(Renderer.Standard!, mesh.SubMeshes)];
        // Pairs submeshes and materials by index up to the shorter count: three submeshes with two
        // materials give two pieces.
        for (int part = 0; part < Math.Min(materials.Length, mesh.SubMeshes); part++)
        {
            if (materials[part].Exists())
                yield return new Piece(renderer, mesh, part, materials[part]);
        }
    }

    /// <summary>Starts a new mesh whenever one is full.</summary>
    private static IEnumerable<Mesh> Combine(Piece[] pieces, Transform? parent)
    {
        var merger = new MeshMerger();
        foreach (Piece piece in pieces)
        {
            // The piece that didn't fit opens the next mesh. The same merger is used again, so
            // this relies on Make leaving it empty.
            if (!merger.Fits(piece.Mesh))
                yield return Finish(merger, pieces[0], parent);
            merger.Add(piece.Mesh, piece.Part, piece.Renderer.Transform.Matrix, piece.Renderer.LightmapScaleOffset);
        }

        yield return Finish(merger, pieces[0], parent);
    }

    /// <summary>
    /// The first piece sets material, shadows and sorting order for the whole mesh. Grouping
    /// doesn't compare the last two, so batch renderers separately if they must differ there.
    /// </summary>
    private static Mesh Finish(MeshMerger merger, Piece first, Transform? parent)
    {
        Mesh mesh = merger.Make($"{first.Material.Name}_{first.Renderer.LightmapIndex}_Batch");
        SceneObject made = World.Create(mesh.Name);
        made.Add<MeshFilter>().Own = mesh;
        MeshRenderer renderer = made.Add<MeshRenderer>();
        renderer.SharedMaterial = first.Material;
        renderer.LightmapIndex = first.Renderer.LightmapIndex;
        renderer.CastShadows = first.Renderer.CastShadows;
        renderer.SortingOrder = first.Renderer.SortingOrder;
        renderer.IsStatic = true;
        made.Transform.SetParent(parent);
        return mesh;
    }

    private readonly record struct Piece(MeshRenderer Renderer, Mesh Mesh, int Part, Material Material);
}
