/*
 * Checks where FigureSpacing draws a unit that is crowded, hidden by a building or fighting at
 * close range. The unit's own position stays as it is; Shift is the offset to the place where it
 * is drawn. Watch runs the clock and the updates long enough for the figure to settle, after which
 * IsStepping must be false.
 */
namespace Ironvale.Game.Tests;

public sealed class FigureSpacingTests : UnitTest
{
    [Fact]
    public void Who_stands_steps_aside_once_and_stays_there()
    {
        Unit unit = AddUnit(Team.Attacker, canMove: true);
        Unit[] neighbours = [AddUnit(Team.Attacker, x: .4f), AddUnit(Team.Attacker, x: .3f, z: .3f)];
        var spacing = new FigureSpacing(unit);
        Watch(spacing, seconds: 4);
        Assert.True(spacing.Shift.Length() > .4f, $"{spacing.Shift} from its place");

        Vector3 place = spacing.Shift;
        // The blows kill both neighbours and so free the old place. The figure must still not walk
        // back.
        Array.ForEach(neighbours, static neighbour => Strike(null, neighbour, 100));
        Watch(spacing, seconds: 8);
        Assert.Equal(place, spacing.Shift);
        Assert.False(spacing.IsStepping);
    }

    [Fact]
    public void Who_fights_behind_a_tall_building_is_drawn_where_one_sees_the_ground_below_them()
    {
        const float WIDTH = 5, HEIGHT = 6;
        AddBuilding((int)WIDTH, HEIGHT);
        Unit unit = AddUnit(Team.Attacker, x: WIDTH * .3f, z: WIDTH * .7f, canMove: true);
        var walls = new Bounds(new Vector3(-WIDTH / 2, 0, -WIDTH / 2), new Vector3(WIDTH / 2, HEIGHT, WIDTH / 2));
        // Makes sure that the test begins with a hidden unit; otherwise the check after the wait
        // would prove nothing.
        Assert.True(IsHidden(unit.GetPosition()));

        var spacing = new FigureSpacing(unit);
        Watch(spacing, seconds: 5);
        Vector3 place = unit.GetPosition() + spacing.Shift;
        Assert.False(IsHidden(place), $"{place} is behind the building");
        Assert.False(spacing.IsStepping);

        // Follows a ray from the foot towards the camera. A result below zero means that the walls
        // are not hit.
        bool IsHidden(Vector3 foot) => walls.Hit(foot, GameView.TowardsCamera) >= 0;
    }

    [Fact]
    public void Who_strikes_by_hand_is_drawn_beside_the_enemy_instead_of_before_it()
    {
        Unit striker = AddUnit(Team.Attacker, canMove: true, targeting: new AttackerTargetingSO());
        FigureBody body = FigureBody.Of(striker);
        // Puts the enemy in line with the striker along the direction of view, where one figure
        // would be drawn over the other.
        Vector3 behind = FigureBody.View * (1.5f * (body.Depth + body.Height));
        Unit enemy = AddUnit(Team.Defender, behind.X, behind.Z);
        // The passive sets an engage distance of 1, which makes the striker fight at close range.
        // It is in place before the spacing is created.
        striker.PushPassive(striker.GetTunableHandle()!.Instantiate(new Fists()));
        striker.ReplayTarget(enemy);

        var spacing = new FigureSpacing(striker);
        Watch(spacing, seconds: 5);
        Vector3 apart = striker.GetPosition() + spacing.Shift - enemy.GetPosition();
        Assert.InRange(body.GetOverlap(apart, FigureBody.Of(enemy)), 0, .2f);
        Assert.False(spacing.IsStepping);
    }

    private static void Watch(FigureSpacing spacing, int seconds)
    {
        for (int i = 0; i < seconds * 30; i++)
        {
            Host.Step(1 / 30.0);
            spacing.Update();
        }
    }

    private void AddBuilding(int width, float height)
    {
        SceneObject home = World.Create("Building");
        var data = new BuildingData { m_Name = "Test", m_FullName = "Test01", m_GridSize = width, m_GridRadius = width / 2f, m_HP = 100 };
        home.Add<CapsuleCollider>().Height = height;
        Unit building = home.Add<BuildingUnitBattle>();
        building.Register(1, Team.Defender, Unit.NO_SQUAD, data, TunableHandle.Create(DBManager.Tables, data, 0));
        Units.Add(building);
    }

    private sealed class Fists : Passive2
    {
        public override float EngageDistance => 1;
    }
}
