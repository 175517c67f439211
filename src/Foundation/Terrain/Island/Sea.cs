namespace Ironvale.Game.Island;

/// <summary>Creates the sheet of water around the land.</summary>
internal static class Sea
{
    private const float REACH = 150;
    private const int SORTING_ORDER = -10;

    /// <param name="shore">From <see cref="ShoreTexture"/>.</param>
    /// <param name="waves">From <see cref="WaveTexture"/>.</param>
    /// <returns>The water's material.</returns>
    public static Material Create(Transform parent, Texture shore, Texture waves, float level)
    {
        var material = new Material("Brask/Sea");
        material.SetTexture("_ShoreTex", shore);
        material.SetTexture("_NoiseTex", waves);
        material.SetVector("_ShoreArea", ShoreTexture.GetArea());
        var sheet = new Mesh
        {
            Vertices = [new(-REACH, 0, -REACH), new(-REACH, 0, REACH), new(REACH, 0, REACH), new(REACH, 0, -REACH)],
            Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
        };
        sheet.SetTriangles([0, 1, 2, 0, 2, 3]);
        sheet.Upload();

        SceneObject sea = World.Create("Sea", parent);
        sea.Transform.LocalPosition = new Vector3(0, level, 0);
        sea.Add<MeshFilter>().Own = sheet;
        MeshRenderer renderer = sea.Add<MeshRenderer>();
        renderer.SharedMaterial = material;
        renderer.SortingOrder = SORTING_ORDER;
        renderer.CastShadows = false;
        return material;
    }
}
