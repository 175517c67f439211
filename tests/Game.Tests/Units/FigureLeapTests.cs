/*
 * Checks the leap that carries a striker to its target and back, as an offset added to the unit's
 * position. Begin fixes the goal, Watch steps the clock and updates the leap, and OnHit has to
 * follow before the figure returns.
 */
namespace Ironvale.Game.Tests;

public sealed class FigureLeapTests : UnitTest
{
    /// <summary>Seconds from the begin of a blow to its hit, and until the figure is back.</summary>
    private const float HIT = .43f, BACK = .7f;

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    public void The_weapon_meets_the_target_at_the_hit(int framesPerSecond)
    {
        Unit striker = AddUnit(Team.Attacker, canMove: true);
        float height = striker.GetDrawHeight();
        Unit target = AddUnit(Team.Defender, x: height * 1.4f);
        var leap = new FigureLeap(striker);
        leap.Begin(target);
        Watch(leap, HIT, framesPerSecond);
        Assert.InRange(FigureReach.GetWay(striker, target, striker.GetPosition() + leap.Shift).Length(), 0, .01f);
        Assert.Equal(0, leap.Shift.Y);

        leap.OnHit();
        Watch(leap, BACK, framesPerSecond);
        Assert.Equal(Vector3.Zero, leap.Shift);
    }

    /// <summary>
    /// The comrade stands between both. If they were more than 1 apart, 1 must remain; if they were
    /// closer, the leap may not bring them any nearer.
    /// </summary>
    [Fact]
    public void Nobody_leaps_into_a_comrade()
    {
        Unit striker = AddUnit(Team.Attacker, canMove: true);
        float height = striker.GetDrawHeight();
        Unit comrade = AddUnit(Team.Attacker, x: height * 1.2f), target = AddUnit(Team.Defender, x: height * 2);
        FigureBody body = FigureBody.Of(striker);
        float before = body.GetDistance(striker.GetPosition() - comrade.GetPosition(), body);
        var leap = new FigureLeap(striker);
        leap.Begin(target);
        Watch(leap, HIT, 60);
        float distance = body.GetDistance(striker.GetPosition() + leap.Shift - comrade.GetPosition(), body);
        Assert.True(distance >= MathF.Min(before, 1), $"{distance} of the room between both is left");
    }

    [Fact]
    public void A_step_towards_the_target_does_not_carry_the_leap_into_it()
    {
        Unit striker = AddUnit(Team.Attacker, canMove: true);
        float height = striker.GetDrawHeight();
        Unit target = AddUnit(Team.Defender, x: height * 1.4f);
        var leap = new FigureLeap(striker);
        leap.Begin(target);
        // Goal is a place in the world, not an offset. When the unit itself then advances by .4 of
        // its height, Shift must shrink by as much to land at the same spot.
        float landing = leap.Goal.X;
        striker.GetTransform().Position += Vector3.UnitX * (height * .4f);
        Watch(leap, HIT, 60);
        Assert.Equal(landing, striker.GetPosition().X + leap.Shift.X, .01f);
    }

    private static void Watch(FigureLeap leap, float seconds, int framesPerSecond)
    {
        // Rounds up to whole frames: .43 seconds at 20 frames are 8.6, so 9 steps run and the
        // moment of the hit is reached.
        for (int i = 0; i < seconds * framesPerSecond; i++)
        {
            Host.Step(1.0 / framesPerSecond);
            leap.Update();
        }
    }
}
