/*
 * Checks the conventions for angles and directions, and how a transform's world values follow from
 * its parent. Results are compared with a small tolerance where rotations round.
 */
namespace Ironvale.Engine.Tests;

public class TransformTests : EngineTest
{
    /// <summary>
    /// The angles are compared as plain numbers, so ToEuler has to return 350 here and not the
    /// equal -10.
    /// </summary>
    [Theory]
    [InlineData(30, 40, 50)]
    [InlineData(350, 10, 200)]
    [InlineData(0, 90, 0)]
    public void Euler_angles_round_trip(float x, float y, float z)
    {
        Vector3 read = Maths.ToEuler(Maths.Euler(x, y, z));
        Assert.True((read - new Vector3(x, y, z)).Length() < .01f, read.ToString());
    }

    [Fact]
    public void Positive_yaw_turns_forward_to_the_right()
    {
        Transform place = World.Create("place").Transform;
        place.Euler = new Vector3(0, 90, 0);
        Assert.True((place.Forward - Vector3.UnitX).Length() < 1e-5f);
        place.LookAt(new Vector3(0, 0, 5));
        Assert.True((place.Forward - Vector3.UnitZ).Length() < 1e-5f);
        // A zero vector has no direction to look in, so the result is no rotation instead of
        // invalid numbers.
        Assert.Equal(Quaternion.Identity, Maths.Look(Vector3.Zero, Vector3.UnitY));
    }

    [Fact]
    public void Reparenting_can_keep_the_world_transform()
    {
        Transform parent = World.Create("parent").Transform, child = World.Create("child").Transform;
        parent.Position = new Vector3(1, 2, 3);
        parent.Euler = new Vector3(10, 120, 0);
        parent.LocalScale = new Vector3(2);
        child.Position = new Vector3(5, 6, 7);
        child.SetParent(parent);
        Assert.True((child.Position - new Vector3(5, 6, 7)).Length() < 1e-4f);
        // The parent's scale of 2 must be made up for by a local scale of .5, or the child would
        // double in size.
        Assert.True((child.LossyScale - Vector3.One).Length() < 1e-5f);
        parent.Position += Vector3.UnitX;
        Assert.True((child.Position - new Vector3(6, 6, 7)).Length() < 1e-4f);
        child.SetParent(null, keepWorld: false);
        Assert.Equal(child.LocalPosition, child.Position);
    }
}
