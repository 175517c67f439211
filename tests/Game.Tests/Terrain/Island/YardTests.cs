using Ironvale.Game.Island;

namespace Ironvale.Game.Tests;

public sealed class YardTests
{
    [Fact]
    public void Grass_grows_beside_a_single_building_but_not_between_two()
    {
        const float ASIDE = 1.2f;
        Yard yard = default;
        yard.Add(ASIDE, Quarter.Guns);
        Assert.True(yard.ToRim > 0);
        yard.Add(ASIDE, Quarter.Works);
        Assert.True(yard.ToRim < 0);
    }
}
