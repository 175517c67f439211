namespace Ironvale.Game.Island;

/// <summary>What an island consists of before it stands in a scene. Takes a while, but may be made on any thread.</summary>
internal sealed record GeneratedIsland(IslandShape Shape, GroundPainter Painter, Greenery Greenery, Mesh Terrain, Texture Shore, Texture Waves)
{
    /// <param name="data">What designers say about it.</param>
    /// <param name="plan">What people have made of it.</param>
    public static GeneratedIsland Make(IslandData data, GroundPlan plan)
    {
        var shape = new IslandShape(data.Seed);
        var painter = new GroundPainter(shape, new Soil(data.Soil));
        painter.Put(painter.Paint(plan));
        return new GeneratedIsland(
            shape,
            painter,
            new Greenery(shape, data.Seed),
            TerrainMesh.Build(shape),
            ShoreTexture.Make(shape),
            WaveTexture.Make());
    }
}
