namespace Ironvale.Game.Island;

/// <summary>What an island consists of before it stands in a scene. Takes a while, but may be made on any thread.</summary>
internal sealed record IslandMakings(IslandShape Shape, GroundPainter Painter, Greenery Greenery, Mesh Terrain, Texture Shore, Texture Waves)
{
    public static IslandMakings Make(IslandData data)
    {
        var shape = new IslandShape(data.Seed);
        return new IslandMakings(
            shape,
            new GroundPainter(shape, new Soil(data.Soil)),
            new Greenery(shape, data.Seed),
            TerrainMesh.Build(shape),
            ShoreTexture.Make(shape),
            WaveTexture.Make());
    }
}
