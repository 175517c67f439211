/*
 * Checks path finding on a small grid whose cells carry area bits, with boxes as obstacles. The
 * constructor builds the grid; AddObstacle puts boxes on it, and Send creates an agent, gives it a
 * goal and runs one step, after which its status and corners can be read. Obstacles therefore have
 * to stand before Send is called. The last test goes on to drive one agent through many trips.
 */
namespace Ironvale.Engine.Tests;

/// <summary>On 40 × 40 m of land around the origin, with sea east of x = 15.</summary>
public sealed class NavigationTests : EngineTest
{
    private const float RADIUS = .4f;
    private const double STEP = 1 / 30.0;

    private readonly NavGrid m_Grid;

    public NavigationTests()
    {
        m_Grid = World.Create("Grid").Add<NavGrid>();
        m_Grid.Areas = ["Air", "Land", "Sea"];
        m_Grid.Radius = RADIUS;
        m_Grid.Ground = new Rect(-20, -20, 40, 40);
        // Bits follow the order of Areas, so 0b011 is Air and Land, and 0b101 is Air and Sea.
        // Cells are numbered along x first; row 0 will do for the place, as only x decides. Ground
        // must be set before, since Width and Depth are read here.
        m_Grid.Fill([.. Enumerable.Range(0, m_Grid.Width * m_Grid.Depth).Select(i => m_Grid.PlaceOf(i % m_Grid.Width, 0).X < 15 ? 0b011 : 0b101)]);
    }

    [Fact]
    public void A_path_bends_only_at_the_corners_of_a_building()
    {
        AddObstacle(0, 0, 4, 6);
        NavAgent agent = Send("Land", new Vector2(-8, -1), new Vector2(8, -1));

        Assert.Equal(NavPathStatus.Complete, agent.Status);
        Assert.InRange(agent.Corners.Length, 3, 4);
        Assert.Equal(new Vector3(8, 0, -1), agent.Corners[^1]);
        // With the radius added to the box, the shorter way is two slopes of √(5.6² + 2.4²) ≈ 6.1
        // m and 4.8 m between them, about 17 m. Round the other side it would be 19 m.
        Assert.InRange(agent.RemainingDistance, 16.5f, 17.6f);
    }

    /// <summary>
    /// The wall covers x from -1 to 1 and is deeper than the ground, so there is no way round.
    /// Goals slightly off the land (15.6) are still reached, but .9 lies in the wall at its far
    /// face.
    /// </summary>
    [Theory]
    [InlineData("Land", -8, 8, NavPathStatus.Partial)]
    [InlineData("Air", -8, 8, NavPathStatus.Complete)]
    [InlineData("Land", 8, 18, NavPathStatus.Partial)]
    [InlineData("Land", 8, 15.6f, NavPathStatus.Complete)]
    [InlineData("Land", 1, 8, NavPathStatus.Complete)]
    [InlineData("Land", -8, .9f, NavPathStatus.Partial)]
    [InlineData("Lava", 5, 8, NavPathStatus.Invalid)]
    public void A_wall_and_the_sea_divide_the_land(string area, float fromX, float toX, NavPathStatus expected)
    {
        AddObstacle(0, 0, 2, 50);
        Assert.Equal(expected, Send(area, new Vector2(fromX, 0), new Vector2(toX, 0)).Status);
    }

    [Theory]
    [InlineData(8, NavPathStatus.Complete)]
    [InlineData(18, NavPathStatus.Partial)]
    public void A_tunnel_leads_below_a_wall_but_not_below_the_sea(float toX, NavPathStatus expected)
    {
        AddObstacle(0, 0, 2, 50);
        Assert.Equal(expected, Send("Land", new Vector2(-8, 0), new Vector2(toX, 0), NavAreas.BELOW_OBSTACLES).Status);
    }

    [Fact]
    public void A_gap_opens_when_the_last_obstacle_on_it_is_gone()
    {
        AddObstacle(0, 11.5f, 1, 20);
        AddObstacle(0, -11.5f, 1, 20);
        // The walls leave z from -1.5 to 1.5 open. The gate fills that, and so does the bar once
        // its longer side is turned along z, so the way stays shut until both are gone.
        NavObstacle gate = AddObstacle(0, 0, 1, 3), bar = AddObstacle(0, 0, 3, 1);
        bar.Transform.Euler = new Vector3(0, 90, 0);
        NavPathStatus Cross() => Send("Land", new Vector2(-5, 6), new Vector2(5, 6)).Status;

        Assert.Equal(NavPathStatus.Partial, Cross());
        gate.Enabled = false;
        Assert.Equal(NavPathStatus.Partial, Cross());
        World.DestroyNow(bar.Object);
        Assert.Equal(NavPathStatus.Complete, Cross());
    }

    [Fact]
    public void Agents_cross_a_cluttered_field_without_touching_anything_or_allocating()
    {
        var random = new Rng(4);
        Vector2[] boxes = [.. Enumerable.Range(0, 40).Select(_ => new Vector2(random.Int(-12, 9), random.Int(-18, 18)))];
        foreach (Vector2 box in boxes)
            AddObstacle(box.X, box.Y, 2, 2);
        NavAgent agent = Send("Land", new Vector2(-18, 0), new Vector2(-18, 1));
        long allocated = 0;
        for (int trip = 0; trip < 20; trip++)
        {
            var goal = new Vector3(trip % 2 == 0 ? 13 : -18, 0, random.Float(-19, 19));
            agent.SetDestination(goal);
            do
            {
                long before = GC.GetAllocatedBytesForCurrentThread();
                Host.Step(STEP);
                // The first four trips are a warm-up and not counted. SetDestination and the
                // assertions are outside the measured span, as they may allocate.
                allocated += trip < 4 ? 0 : GC.GetAllocatedBytesForCurrentThread() - before;
                Vector2 place = new(agent.Transform.Position.X, agent.Transform.Position.Z);
                // A box reaches 1 m from its centre and the agent's radius adds .4 m, so 1.1
                // leaves .3 m of tolerance.
                Assert.DoesNotContain(boxes, box => Vector2.LessThanAll(Vector2.Abs(place - box), new Vector2(1.1f)));
            }
            while (agent.RemainingDistance > 0);
            Assert.Equal(goal, agent.Transform.Position);
        }

        Assert.Equal(0, allocated);
    }

    private static NavObstacle AddObstacle(float x, float z, float width, float depth)
    {
        var obstacle = World.Create("Obstacle").Add<NavObstacle>();
        obstacle.Transform.Position = new Vector3(x, 0, z);
        obstacle.Size = new Vector3(width, 1, depth);
        return obstacle;
    }

    private static NavAgent Send(string area, Vector2 from, Vector2 to, int below = 0)
    {
        var agent = World.Create("Agent").Add<NavAgent>();
        agent.AreaMask = NavAreas.Mask(area) | below;
        agent.Speed = 4;
        agent.Acceleration = 1000;
        agent.Transform.Position = new Vector3(from.X, 0, from.Y);
        agent.SetDestination(new Vector3(to.X, 0, to.Y));
        Host.Step(STEP);
        return agent;
    }
}
