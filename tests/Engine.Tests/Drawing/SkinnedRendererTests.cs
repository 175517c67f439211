/*
 * Checks that a skinned model's bounds and points follow its joints, its transform and the scale
 * and turn it is drawn with. Each test builds a small mesh, bakes it, gives it to a renderer and
 * moves that to x = 5. No frame is stepped, so results must be up to date as soon as a property or
 * joint has changed. Joint 0 is the "spine" named in the builder's constructor; nested Joint calls
 * number the following ones.
 */
namespace Ironvale.Engine.Tests;

public sealed class SkinnedRendererTests : EngineTest
{
    [Fact]
    public void Bounds_follow_the_joints()
    {
        MeshBuilder built = new(1, "spine");
        built.Box(0, 0, 0, 2, 1, 2, Vector3.One, 0);
        using (built.Joint("arm", new Vector3(0, 1, 0)))
            built.Box(0, 1, 0, 1, 1, 1, Vector3.One, 0);
        SkinnedRenderer renderer = World.Create("Boat").Add<SkinnedRenderer>();
        renderer.Model = ModelBaker.Bake("Boat", built, ModelFacing.Forward);
        renderer.Transform.Position = new Vector3(5, 0, 0);
        AssertBox(new(4, 0, -1), new(6, 2, 1), renderer.Bounds);

        renderer.Joints[1].Position += new Vector3(0, 3, 0);
        AssertBox(new(4, 0, -1), new(6, 5, 1), renderer.Bounds);
        // The arm hangs on the spine and moves along. Were it left behind, the box would still
        // begin near z = -.5 instead of 19.
        renderer.Joints[0].Position += new Vector3(0, 0, 20);
        AssertBox(new(4, 0, 19), new(6, 5, 21), renderer.Bounds);
    }

    [Fact]
    public void A_model_drawn_larger_keeps_its_foot_and_its_joints_in_place()
    {
        MeshBuilder built = new(1, "spine");
        built.Box(0, 0, 0, 2, 1, 2, Vector3.One, 0);
        SkinnedRenderer renderer = World.Create("Soldier").Add<SkinnedRenderer>();
        renderer.Model = ModelBaker.Bake("Soldier", built, ModelFacing.Forward);
        renderer.Transform.Position = new Vector3(5, 0, 0);
        Vector3 joint = renderer.Joints[0].Position;

        renderer.DrawScale = 2;

        // The box of 2 by 1 by 2 doubles around its foot, so y still starts at 0 and x spans 5 - 2
        // to 5 + 2.
        AssertBox(new(3, 0, -2), new(7, 2, 2), renderer.Bounds);
        Assert.Equal(joint, renderer.Joints[0].Position);
    }

    [Fact]
    public void A_part_turns_around_its_joint_where_the_model_is_drawn()
    {
        MeshBuilder built = new(1, "spine");
        built.Box(0, 0, 0, 2, 1, 2, Vector3.One, 0);
        // Both joints lie .5 off the upright axis, so scaling or turning about a wrong point would
        // displace them.
        Vector3 neck = new(0, 1, .5f), crown = new(0, 2, .5f);
        using (built.Joint("head", neck))
        {
            built.Box(0, 1, .5f, 1, 1, 1, Vector3.One, 0);
            using (built.Joint("face", crown))
                built.Box(0, 1.4f, 1, .2f, .2f, .2f, Vector3.One, 0);
        }

        SkinnedRenderer renderer = World.Create("Soldier").Add<SkinnedRenderer>();
        renderer.Model = ModelBaker.Bake("Soldier", built, ModelFacing.Forward);
        renderer.Transform.Position = new Vector3(5, 0, 0);
        renderer.DrawScale = 2;
        renderer.DrawTurn = MathF.PI / 2;
        Vector3 place = renderer.PlaceOf(neck, 1), spine = renderer.PlaceOf(crown, 0);

        // Leans towards +z of the world, whatever way the model is turned.
        renderer.TurnJoint(1, Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2));

        Assert.Equal(0, Vector3.Distance(place, renderer.PlaceOf(neck, 1)), .001f);
        // The crown is 1 above the neck, drawn as 2. Leaning by 90 degrees turns that upward
        // offset into +z, while the neck, as the pivot, stays.
        Assert.Equal(0, Vector3.Distance(place + new Vector3(0, 0, 2), renderer.PlaceOf(crown, 1)), .001f);
        // The face is a child of the head, so neck and crown must land on the same places
        // whichever of the two joints carries them.
        Assert.Equal(0, Vector3.Distance(renderer.PlaceOf(neck, 1), renderer.PlaceOf(neck, 2)), .001f);
        Assert.Equal(0, Vector3.Distance(renderer.PlaceOf(crown, 1), renderer.PlaceOf(crown, 2)), .001f);
        // The same point carried by the spine must not move, as turning a joint leaves its parent
        // alone.
        Assert.Equal(spine, renderer.PlaceOf(crown, 0));
    }

    private static void AssertBox(Vector3 min, Vector3 max, Bounds box) =>
        Assert.True(Vector3.Distance(min, box.Min) + Vector3.Distance(max, box.Max) < .001f, box.ToString());
}
