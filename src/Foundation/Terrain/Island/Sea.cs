namespace Ironvale.Game.Island;

/// <summary>Creates the water around the land.</summary>
internal static class Sea
{
    private const int SORTING_ORDER = -10;

    /// <summary>For each of the <see cref="Waters"/>.</summary>
    private static readonly string[] s_Shaders = ["Brask/Sea", "Brask/SeaAtShore", "Brask/SeaPastSurf", "Brask/SeaInTheOpen", "Brask/SeaFarOut"];

    /// <param name="sheet">Its sub-meshes are the <see cref="Waters"/>; it may lack the last ones.</param>
    /// <param name="shore">From <see cref="ShoreTexture"/>.</param>
    /// <param name="waves">From <see cref="WaveTexture"/>.</param>
    /// <returns>The materials of the waters.</returns>
    public static Material[] Create(Transform parent, Mesh sheet, Texture shore, Texture waves, float level)
    {
        Material[] materials = [.. s_Shaders.Take(sheet.SubMeshes).Select(shader => new Material(shader))];
        foreach (Material material in materials)
        {
            material.SetTexture("_ShoreTex", shore);
            material.SetTexture("_NoiseTex", waves);
            material.SetVector("_ShoreArea", ShoreTexture.GetArea());
        }

        SceneObject sea = World.Create("Sea", parent);
        sea.Transform.LocalPosition = new Vector3(0, level, 0);
        sea.Add<MeshFilter>().Own = sheet;
        MeshRenderer renderer = sea.Add<MeshRenderer>();
        renderer.SharedMaterials = materials;
        renderer.SortingOrder = SORTING_ORDER;
        renderer.CastShadows = false;
        return materials;
    }
}
