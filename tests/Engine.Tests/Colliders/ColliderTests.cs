/*
 * Casts rays at box, capsule, prism and mesh colliders and checks where they hit. Make creates one
 * collider of the named kind, which the theory raises and turns before it casts a ray straight
 * down from a height of 10. The second test uses two default boxes to check the choice between
 * colliders.
 */
namespace Ironvale.Engine.Tests;

public sealed class ColliderTests : EngineTest
{
    /// <summary>Each shape is about 2 m wide and high, 1 m above the ground and rotated by 90 degrees.</summary>
    [Theory]
    [InlineData("box", 0, 0, 2f)]
    [InlineData("box", .9f, .9f, 2f)]
    [InlineData("box", 1.1f, 0, null)]
    [InlineData("capsule", 0, 0, 2f)]
    [InlineData("capsule", .6f, 0, 1.8f)]
    [InlineData("capsule", .9f, .9f, null)]
    [InlineData("prism", .9f, .9f, null)]
    [InlineData("prism", .9f, -.9f, 2f)]
    [InlineData("mesh", .4f, .4f, 2f)]
    [InlineData("mesh", 1.2f, 0, null)]
    public void A_ray_from_above_hits_the_surface(string kind, float x, float z, float? height)
    {
        Collider collider = Make(kind);
        collider.Transform.Position = new Vector3(0, 1, 0);
        collider.Transform.Euler = new Vector3(0, 90, 0);
        bool hits = collider.Raycast(new Ray(new Vector3(x, 10, z), -Vector3.UnitY), 20, out Vector3 point);
        Assert.Equal(height != null, hits);
        // Tops lie at 1 + 1 = 2. The capsule is as high as it is wide and thus a ball: at x = 0.6
        // its surface is sqrt(1 - 0.36) = 0.8 above the centre, so at 1.8. On a miss the point's
        // height has to be 0.
        Assert.Equal(height ?? 0, point.Y, .01f);
        // The surface is at least 8 below the start, out of reach for a ray of length 5.
        Assert.False(collider.Raycast(new Ray(new Vector3(x, 10, z), -Vector3.UnitY), 5, out _));
    }

    [Fact]
    public void Raycast_finds_the_nearest_on_a_layer_and_misses_from_inside()
    {
        var far = World.Create("Far").Add<BoxCollider>();
        var near = World.Create("Near").Add<BoxCollider>();
        near.Transform.Position = new Vector3(0, 3, 0);
        var ray = new Ray(new Vector3(0, 9, 0), -Vector3.UnitY);
        Assert.Same(near, Collider.Raycast(ray, 20, 1, out Vector3 point));
        // A box has a default height of 1, so the top of the one at 3 is at 3.5.
        Assert.Equal(3.5f, point.Y, .001f);
        near.Object.Layer = 4;
        Assert.Same(far, Collider.Raycast(ray, 20, 1, out _));
        Assert.False(far.Raycast(new Ray(Vector3.Zero, Vector3.UnitX), 5, out _));
    }

    private static Collider Make(string kind)
    {
        SceneObject made = World.Create(kind);
        switch (kind)
        {
            case "box":
                var box = made.Add<BoxCollider>();
                box.Size = new Vector3(2);
                return box;
            case "capsule":
                var capsule = made.Add<CapsuleCollider>();
                capsule.Radius = 1;
                capsule.Height = 2;
                return capsule;
            case "prism":
                // The north-west corner is missing, which is the north-east one after the rotation.
                var prism = made.Add<PrismCollider>();
                // The points are x and z. The gap lies at x < 0, z > 0, and the turn by 90 degrees
                // takes it to x > 0, z > 0, where the ray at (0.9, 0.9) misses.
                prism.Outline = [new(-1, -1), new(1, -1), new(1, 1), new(0, 1), new(0, 0), new(-1, 0)];
                prism.Bottom = -1;
                prism.Top = 1;
                return prism;
            default:
                var mesh = made.Add<MeshCollider>();
                mesh.Mesh = new Mesh { Vertices = [new(-1, 1, -1), new(-1, 1, 1), new(1, 1, 1), new(1, 1, -1)] };
                // Two triangles form a flat square at local height 1, so this shape has a top but
                // no sides.
                mesh.Mesh.SetTriangles([0, 1, 2, 0, 2, 3]);
                mesh.Mesh.Upload();
                return mesh;
        }
    }
}
