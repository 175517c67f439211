namespace Ironvale.Game.Island;

/// <summary>The generated data of an island, before it is added to a scene. Slow to create, but may be created on any thread.</summary>
/// <param name="Sea">From <see cref="SeaSheet"/>.</param>
/// <param name="Sun">The direction towards the sun.</param>
internal sealed record GeneratedIsland(
    IslandShape Shape, TerrainMap Kinds, TidePool Pool, GroundPainter Painter, Greenery Greenery, Mesh Terrain, Texture Shore, Texture Waves,
    Mesh Sea, Vector3 Sun)
{
    public static GeneratedIsland Make(IslandData data, GroundPlan plan)
    {
        IslandShape shape = data.CreateShape();
        var soil = new Soil(data.Soil, shape);
        var greenery = new Greenery(shape, soil, data.Seed);
        var painter = new GroundPainter(shape, soil);
        if (HomeIsland.IsDressed)
        {
            painter.Load(data);
            painter.Put(painter.Paint(plan.With(greenery.Scatter(plan))));
        }

        Texture shore = HomeIsland.IsDressed ? ShoreTexture.Make(data, shape, greenery) : new Texture(1, 1);
        return new GeneratedIsland(
            shape,
            TerrainMap.Get(data, shape),
            soil.Pool,
            painter,
            greenery,
            HomeIsland.IsDressed ? TerrainMesh.Build(shape) : new Mesh(),
            shore,
            HomeIsland.IsDressed ? WaveTexture.Make() : new Texture(1, 1),
            HomeIsland.IsDressed ? SeaSheet.Build(shore) : new Mesh(),
            Daylight.SunOf(data.Light));
    }
}
