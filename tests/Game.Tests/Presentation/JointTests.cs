/*
 * Checks components that turn or move a model by building a small scene, stepping the shared Host
 * and reading the transform back. The two joint cases need a single frame, while the sliding model
 * needs Pass to run several. Angles are in degrees and times in seconds.
 */
namespace Ironvale.Game.Tests;

public sealed class JointTests : GameTest
{
    /// <summary>
    /// Half of 90 is 45, so a yaw of 60 is held at 45, and 300, which is -60, at -45 or 315. An arc
    /// of 0 allows no turn.
    /// </summary>
    [Theory]
    [InlineData(90, 60, 45)]
    [InlineData(90, 300, 315)]
    [InlineData(360, 170, 170)]
    [InlineData(0, 20, 0)]
    public void A_joint_turns_half_its_arc_to_either_side(float arc, float animated, float expected)
    {
        Transform joint = World.Create("Joint").Transform;
        joint.Object.Add<JointConstraintBehaviour>().m_Yaw = arc;
        joint.LocalEuler = new Vector3(0, animated, 0);
        Host.Step(FRAME);
        Assert.Equal(expected, joint.LocalEuler.Y, .01f);
    }

    /// <summary>
    /// The target lies at a yaw of 90. A speed of -1 gets there in one frame, while 180 a second
    /// covers 6 in 1/30 second.
    /// </summary>
    [Theory]
    [InlineData(-1, 90)]
    [InlineData(180, 6)]
    public void A_joint_looks_at_its_target_as_fast_as_it_can(float speed, float expected)
    {
        JointLookAtBehaviour joint = World.Create("Turret").Add<JointLookAtBehaviour>();
        joint.m_Speed = speed;
        Transform target = World.Create("Target").Transform;
        target.Position = new Vector3(5, 0, 0);
        joint.LookAtTarget(target);
        Host.Step(FRAME);
        Assert.Equal(expected, joint.Transform.Euler.Y, .01f);
    }

    [Fact]
    public void A_model_slides_to_the_rim_of_its_target_and_back()
    {
        SceneObject unit = World.Create("Unit");
        unit.Transform.Position = new Vector3(1, 0, 0);
        RootRetargetingBehaviour model = World.Create("Model", unit.Transform).Add<RootRetargetingBehaviour>();
        Transform target = World.Create("Target").Transform;
        target.Position = new Vector3(6, 0, 0);
        // The rim is at 6 - 1 = 5, so halfway through the half second the model is near 3.
        model.SetUp(target, 1, new Vector3(0, 0, 0), .5f);
        Pass(.25);
        Assert.InRange(model.Transform.Position.X, 2.5f, 3.5f);
        Pass(.5);
        Assert.Equal(5, model.Transform.Position.X, .01f);
        model.SetUp(unit.Transform, 0, Vector3.Zero, .25f);
        Pass(.5);
        Assert.Equal(1, model.Transform.Position.X, .01f);
    }

    private static void Pass(double seconds)
    {
        for (double time = 0; time < seconds; time += FRAME)
            Host.Step(FRAME);
    }
}
