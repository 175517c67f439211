namespace Ironvale.Game.Tests;

public sealed class FigureSpacingTests : UnitTest
{
    [Fact]
    public void Who_made_way_returns_when_the_neighbours_have_gone()
    {
        Unit unit = AddUnit(Team.Attacker, canMove: true);
        Unit[] neighbours = [AddUnit(Team.Attacker, x: .4f), AddUnit(Team.Attacker, x: .3f, z: .3f)];
        var spacing = new FigureSpacing(unit);
        Watch(seconds: 4);
        Assert.True(spacing.Shift.Length() > .4f, $"{spacing.Shift} from its place");

        Array.ForEach(neighbours, static neighbour => Strike(null, neighbour, 100));
        Watch(seconds: 8);
        Assert.True(spacing.Shift.Length() <= .3f, $"still {spacing.Shift} from its place");

        void Watch(int seconds)
        {
            for (int i = 0; i < seconds * 30; i++)
            {
                Host.Step(1 / 30.0);
                spacing.Update();
            }
        }
    }
}
