/*
 * Walks the tree for renderers, destroys those that are not running, and labels the rest with a
 * numbered StaticBatch for each material.
 */
namespace Ironvale.Game.Core;

/// <summary>Groups a level's static renderers by material, and removes those that would never be seen.</summary>
public static class StaticBatcher
{
    public static void SetUpStaticBatching2(SceneObject root)
    {
        List<MeshRenderer> renderers = RecursiveBatchingSearch2(root.Transform);
        foreach (MeshRenderer renderer in renderers)
        {
            // On an active object only the renderer goes, so its other components and children
            // stay; an inactive object goes whole. An earlier destruction may have taken this
            // renderer along, hence the check that it exists.
            if (renderer.Exists() && !renderer.IsRunning)
                World.DestroyNow(renderer.Object.ActiveInTree ? renderer : renderer.Object);
        }

        renderers.RemoveAll(static renderer => !renderer.Exists());
        int batch = 0;
        for (int first = FindWithMaterial(); first >= 0; first = FindWithMaterial())
        {
            batch++;
            Material material = renderers[first].SharedMaterial!;
            // The earliest batch claims a renderer: materials [A, B], [B], [A] put the first and
            // third into batch 1 and the second into batch 2. The group is copied to an array
            // because the loop removes from the list.
            MeshRenderer[] group = [.. renderers.Skip(first).Where(renderer => renderer.SharedMaterials.Contains(material))];
            foreach (MeshRenderer renderer in group)
            {
                renderers.Remove(renderer);
                renderer.IsStatic = true;
                (renderer.Get<StaticBatch>() ?? renderer.Object.Add<StaticBatch>()).Batch = $"Batch_{batch}_{material.Name}";
            }
        }

        int FindWithMaterial() => renderers.FindIndex(static renderer => renderer.SharedMaterial != null);
    }

    /// <summary>Skips everything at and below an object with "dynamic" in its name.</summary>
    public static List<MeshRenderer> RecursiveBatchingSearch2(Transform t) => t.Name.Contains("dynamic", StringComparison.OrdinalIgnoreCase)
        ? []
        : [.. t.Object.Components.OfType<MeshRenderer>().Take(1), .. t.Children.SelectMany(RecursiveBatchingSearch2)];
}
