namespace Ironvale.Game.Tests;

public sealed class ShoreTests : UnitTest
{
    /// <summary>Water lies east of x = 0, a rock at x = −6.</summary>
    public ShoreTests()
    {
        Shore.AddWater(Box(10, 20));
        Shore.AddObstacle(Box(-6, 2));
    }

    [Theory]
    [InlineData(-3, MovementElement.Land, true)]
    [InlineData(-3, MovementElement.Sea, false)]
    [InlineData(3, MovementElement.Sea, true)]
    [InlineData(-.5f, MovementElement.Land, false)]
    [InlineData(-.5f, MovementElement.Sea, false)]
    [InlineData(-.5f, MovementElement.Both, true)]
    [InlineData(-4.2f, MovementElement.Both, false)]
    [InlineData(3, MovementElement.Unassigned, false)]
    public void A_destination_needs_valid_ground_for_the_whole_radius(float x, MovementElement mover, bool isValid) =>
        Assert.Equal(isValid, Shore.IsValidDestination(new Vector2(x, 0), 1, mover));

    [Theory]
    [InlineData(-3, MovementElement.Land)]
    [InlineData(0, MovementElement.Both)]
    [InlineData(3, MovementElement.Sea)]
    public void A_long_unit_can_be_on_land_and_sea_at_once(float x, MovementElement expected)
    {
        Unit boat = AddUnit(Team.Attacker, x, radius: 1);
        boat.Transform.Euler = new Vector3(0, 90, 0);
        Assert.Equal(expected, Shore.GetUnitElement(boat));
    }

    private static BoxCollider Box(float x, float width)
    {
        var box = World.Create("Area").Add<BoxCollider>();
        box.Transform.Position = new Vector3(x, 0, 0);
        box.Size = new Vector3(width, 1, 40);
        return box;
    }
}
