namespace Ironvale.Engine;

/// <summary>
/// The scene's lightmaps. A renderer refers to one by index; shaders that declare "_Lightmap" receive it, or white if it has no lightmap.
/// </summary>
public static class Lightmaps
{
    private static readonly int s_Texture = Shader.Property("_Lightmap");

    public static IReadOnlyList<Texture> List { get; set; } = [];

    /// <summary>Assigns a renderer's lightmap to its own materials.</summary>
    internal static void Light(Renderer renderer)
    {
        foreach (Material material in renderer.Materials)
        {
            if (!material.Shader.Has(s_Texture))
                continue;
            material.SetTexture(s_Texture, renderer.LightmapIndex < List.Count ? List[renderer.LightmapIndex] : null);
            material.SetVector(Shader.PlacementOf(s_Texture), renderer.LightmapScaleOffset);
        }
    }
}
