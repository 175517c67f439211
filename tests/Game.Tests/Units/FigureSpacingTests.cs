namespace Ironvale.Game.Tests;

public sealed class FigureSpacingTests : UnitTest
{
    [Fact]
    public void Who_stands_steps_aside_once_and_stays_there()
    {
        Unit unit = AddUnit(Team.Attacker, canMove: true);
        Unit[] neighbours = [AddUnit(Team.Attacker, x: .4f), AddUnit(Team.Attacker, x: .3f, z: .3f)];
        var spacing = new FigureSpacing(unit);
        Watch(seconds: 4);
        Assert.True(spacing.Shift.Length() > .4f, $"{spacing.Shift} from its place");

        Vector3 place = spacing.Shift;
        Array.ForEach(neighbours, static neighbour => Strike(null, neighbour, 100));
        Watch(seconds: 8);
        Assert.Equal(place, spacing.Shift);
        Assert.False(spacing.IsStepping);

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
