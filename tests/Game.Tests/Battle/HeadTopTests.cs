using Ironvale.Game.UI;

namespace Ironvale.Game.Tests;

public sealed class HeadTopTests : UnitTest
{
    /// <summary>Metres on the screen for each metre up, and for each metre away from the viewer.</summary>
    private static readonly float s_Up = new Vector2(GameView.TowardsCamera.X, GameView.TowardsCamera.Z).Length() / GameView.TowardsCamera.Length();
    private static readonly float s_Away = GameView.TowardsCamera.Y / GameView.TowardsCamera.Length();

    /// <summary>A fighter who leaps at somebody leaves the place over which the bar hangs.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 1)]
    [InlineData(2, 0)]
    [InlineData(-2, 0)]
    public void A_bar_is_seen_right_above_the_hat_wherever_a_blow_takes_the_head(float away, float up)
    {
        const float HEIGHT = 2;
        Unit unit = AddUnit(Team.Attacker);
        MeshBuilder built = new(1, "spine");
        using (built.Joint(FigureHead.JOINT, new Vector3(0, 1, 0)))
            built.Box(0, 1, 0, 1, HEIGHT - 1, 1, Vector3.One, 0);
        SkinnedRenderer body = unit.Object.Add<SkinnedRenderer>();
        body.Model = ModelBaker.Bake("Soldier", built, ModelFacing.Forward);
        HeadTop head = HeadTop.Find(unit)!;
        Vector3 view = Vector3.Normalize(new Vector3(GameView.Away.X, 0, GameView.Away.Y));

        body.DrawShift = view * away + Vector3.UnitY * up;
        float bar = head.GetHeight(unit.GetPosition()) * s_Up, hat = (HEIGHT + up) * s_Up + away * s_Away;

        Assert.InRange(bar, hat, hat + .4f);
    }
}
