using Ironvale.Game.Island;

namespace Ironvale.Game.Tests;

public sealed class PlantScatterTests : GameTest
{
    /// <summary>Squads land there, so that trees and buildings leave wide fields of sand.</summary>
    [Theory]
    [InlineData("quarry")]
    [InlineData("smallprint")]
    [InlineData("ironvale")]
    public void Every_landing_beach_has_something_to_look_at(string name)
    {
        const float FAR = 5;
        IslandData island = IslandData.Load(name);
        IslandShape shape = island.CreateShape();
        List<Plant> plants = new Greenery(shape, new Soil(island.Soil, shape), island.Seed).Scatter(GroundPlan.Empty with { IsBattlefield = true });
        Vector2[] seen = [.. plants.Where(static plant => plant.IsTrampled || plant.Kind is PlantKind.Palm or PlantKind.Marram).Select(static plant => plant.Spot.Place)];
        foreach (CoastStroke beach in shape.Beaches)
        {
            for (float share = 0; share <= 1; share += .1f)
            {
                Vector2 place = Vector2.Lerp(new Vector2(beach.From), new Vector2(beach.To), share);
                Assert.Contains(seen, plant => Vector2.Distance(plant, place) < FAR);
            }
        }
    }
}
