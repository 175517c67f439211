namespace Ironvale.Engine;

/// <summary>
/// Pictures of the light that lies on the scene. A renderer names one by its place in the list; shaders that ask for a
/// "_Lightmap" get it, or plain white where there is none.
/// </summary>
public static class Lightmaps
{
    private static readonly int s_Texture = Shader.Property("_Lightmap");

    public static IReadOnlyList<Texture> List { get; set; } = [];

    /// <summary>Hands a renderer's own materials the light that lies on it.</summary>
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
