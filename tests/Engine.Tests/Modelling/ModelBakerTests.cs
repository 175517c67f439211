/*
 * Builds small shapes with MeshBuilder, bakes them and checks the resulting geometry, shading and
 * simplified versions. Whole is the full mesh, Drawn the one without static faces that the camera
 * cannot see, and Levels hold simpler triangle lists that index the same vertex arrays. Uv2.X is
 * the number of the joint that carries a vertex, 0 being the root, and the alpha of a vertex
 * colour tells how open it is to the sky. No engine is started, as baking does not need one.
 */
using System.Numerics;

namespace Ironvale.Engine.Tests;

public class ModelBakerTests
{
    /// <summary>Up, to the left of the viewer, towards the viewer.</summary>
    private static readonly Vector3 s_TowardsCamera = Vector3.Normalize(new Vector3(-.4f, .8f, .5f));

    [Theory]
    [InlineData(ModelFacing.Forward, 1)]
    [InlineData(ModelFacing.Backward, -1)]
    public void A_model_has_the_requested_facing_and_outward_normals(ModelFacing facing, float front)
    {
        MeshBuilder built = new(1, "spine");
        built.Box(0, 0, 0, 1, 1, 1, Vector3.One, .1f);
        using (built.At(0, 1, 0, 90))
        using (built.Joint("gun", new Vector3(0, .2f, 0)))
            built.Box(0, 0, 1, .2f, .2f, 1, Vector3.One);

        Model model = ModelBaker.Bake("Turret", built, facing);

        // The gun was rotated by 90 degrees, from facing the viewer to the viewer's right.
        Vector3 barrel = model.Whole.Vertices.Where((_, i) => model.Whole.Uv2[i].X == 1).Aggregate((a, b) => a + b);
        Matrix4x4 gun = model.RestPoses()[1];
        Vector3 aim = Vector3.TransformNormal(Vector3.UnitZ, gun);
        // The mesh and the joint's rest pose must be turned alike: forward gives -1 for the aim
        // and backward 1, and the barrel has to lie on the side the gun aims at. The height of 1.2
        // is the 1 from At plus the joint's .2.
        Assert.Equal(-front, aim.X, .001f);
        Assert.True(barrel.X * aim.X > 0);
        Assert.Equal(1.2f, gun.Translation.Y, .001f);
        AssertFacesLookOutside(model.Whole, model.Whole.Triangles());
    }

    [Fact]
    public void Simpler_versions_keep_the_outline_and_the_brightness()
    {
        const float resolution = 10;
        MeshBuilder built = new(1, "spine") { PaintHeight = 0 };
        built.Ball(new Vector3(0, 1, 0), 1, new Vector3(.5f), 24, 12);
        // White and far smaller than a cell of 1 / 10, this knob must not brighten the simpler
        // version, whose corners are all expected to stay near .5.
        built.Drum(0, 1.99f, 0, .02f, .02f, Vector3.One);
        using (built.Joint("arm"))
            built.Box(1.5f, 1, 0, .5f, 1, .5f, new Vector3(.5f), .05f);
        using (built.Joint("spear"))
            built.Rod(new Vector3(3, 0, 0), new Vector3(3, 2, 0), .05f, new Vector3(.5f), 8);

        Mesh mesh = ModelBaker.Bake("Robot", built, ModelFacing.Backward, null, resolution).Whole;

        int[] simple = mesh.Levels[0].Triangles;
        Assert.InRange(simple.Length, 1, mesh.Triangles().Length / 2);
        AssertFacesLookOutside(mesh, simple);
        for (int joint = 0; joint < 3; joint++)
        {
            // Compared joint by joint, as a thin part such as the spear could vanish without
            // changing the bounds of the whole. The lower edge is left out by setting its y to 0.
            Bounds before = BoundsOf(mesh, mesh.Triangles(), joint), after = BoundsOf(mesh, simple, joint);
            Assert.True(Vector3.Distance(before.Min with { Y = 0 }, after.Min with { Y = 0 }) < 1 / resolution);
            Assert.True(Vector3.Distance(before.Max, after.Max) < 1 / resolution);
        }

        Assert.All(simple, i => Assert.Equal(.5f, mesh.Colors[i].R, .05f));
    }

    [Fact]
    public void Rounded_parts_are_smooth_around_and_keep_their_sharp_edges_in_all_versions()
    {
        MeshBuilder built = new(1, "spine");
        using (built.Rounded())
            built.Drum(0, 0, 0, 1, 1, Vector3.One, 12, 0);

        Mesh mesh = ModelBaker.Bake("Can", built, ModelFacing.Backward, null, 30).Whole;

        foreach (int corner in mesh.Triangles().Concat(mesh.Levels[0].Triangles))
        {
            Vector3 outwards = Vector3.Normalize(mesh.Vertices[corner] with { Y = 0 });
            // On a flat-shaded drum of 12 sides the normals would be 15 degrees off at the
            // corners, and cos 15° = .966 fails. A corner on the axis has no outward direction;
            // the comparison with NaN is false, so it must pass by pointing up.
            Assert.True(Vector3.Dot(mesh.Normals[corner], outwards) > .98f || mesh.Normals[corner].Y > .98f);
        }
    }

    [Fact]
    public void Simpler_versions_keep_essential_faces_of_any_size()
    {
        MeshBuilder built = new(1, "spine") { PaintHeight = 0 };
        built.Ball(new Vector3(0, 1, 0), 1, Vector3.One);
        // With edges of .01 in cells of .1 this triangle would normally collapse. It is black on a
        // white ball, so its three corners can be counted by colour.
        using (built.Essential())
            built.Triangle(new Vector3(0, 2.1f, 0), new Vector3(0, 2.1f, .01f), new Vector3(.01f, 2.1f, 0), Vector3.Zero);

        Mesh mesh = ModelBaker.Bake("Head", built, ModelFacing.Backward, null, 10).Whole;

        Assert.Equal(3, mesh.Levels[0].Triangles.Count(i => mesh.Colors[i].R == 0));
    }

    /// <summary>
    /// Goes by the triangles' corners and not by the vertex array, which also holds vertices that a
    /// simpler version no longer uses.
    /// </summary>
    private static Bounds BoundsOf(Mesh mesh, int[] triangles, int joint) =>
        Bounds.Of(triangles.Where(i => mesh.Uv2[i].X == joint).Select(i => mesh.Vertices[i]));

    private static void AssertFacesLookOutside(Mesh mesh, int[] t)
    {
        for (int i = 0; i < t.Length; i += 3)
        {
            Vector3 a = mesh.Vertices[t[i]], b = mesh.Vertices[t[i + 1]], c = mesh.Vertices[t[i + 2]];
            // Compares the winding with the normal of the first corner. Being strict, it also
            // rejects triangles without area.
            Assert.True(Vector3.Dot(Vector3.Cross(b - a, c - a), mesh.Normals[t[i]]) > 0);
        }

        // Winding and normals could agree and both point inwards, so the highest vertex has to
        // look up as well.
        Vector3 top = mesh.Normals[Array.FindIndex(mesh.Vertices, v => v.Y == mesh.Vertices.Max(w => w.Y))];
        Assert.True(top.Y > 0);
    }

    [Fact]
    public void Only_static_faces_that_the_camera_never_sees_are_trimmed()
    {
        MeshBuilder built = new();
        built.Box(0, 0, 0, 2, 2, 2, Vector3.One, 0);
        using (built.Joint("wheel"))
            built.Box(0, .5f, 0, 1, 1, 1, Vector3.One, 0);

        Model model = ModelBaker.Bake("House", built, ModelFacing.Backward, s_TowardsCamera);

        IEnumerable<Vector3> still = model.Drawn.Normals.Where((_, i) => model.Drawn.Uv2[i].X == 0).Distinct();
        // Facing backward turns the builder's +z into -z, so the sides towards the viewer, the
        // left and the top remain.
        Assert.Equal([-Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitY], still.OrderBy(n => n.Y).ThenBy(n => n.Z));
        // The wheel is inside the house and yet keeps the sides that look away from the camera,
        // because a joint may move it.
        Assert.Equal(5, model.Drawn.Normals.Where((_, i) => model.Drawn.Uv2[i].X == 1).Distinct().Count());
        Assert.True(model.Whole.Triangles().Length > model.Drawn.Triangles().Length);
    }

    [Fact]
    public void Corners_under_a_roof_see_less_of_the_sky()
    {
        MeshBuilder built = new();
        built.Box(0, 0, 0, 4, .1f, 4, Vector3.One, 0);
        built.Box(0, .6f, 0, 3, .1f, 3, Vector3.One, 0, closed: true);

        Mesh mesh = ModelBaker.Bake("Shelter", built, ModelFacing.Backward).Whole;

        // Averages the openness of upward-facing vertices at one height. The floor's outer corners
        // are 2.8 from the centre, so baking must have added vertices further in, or Average would
        // throw for lack of any.
        float Openness(float height, float distance) => mesh.Colors
            .Where((_, i) => mesh.Normals[i].Y > .9f && Math.Abs(mesh.Vertices[i].Y - height) < .01f && mesh.Vertices[i].Length() < distance)
            .Average(c => c.A);
        Assert.True(Openness(.1f, 1) < .5f);
        Assert.True(Openness(.7f, 9) > .95f);
    }

    [Fact]
    public void A_sleeve_keeps_all_its_sides_between_a_cuff_and_an_elbow()
    {
        MeshBuilder built = new();
        built.Rod(new Vector3(0, 1, 0), new Vector3(.15f, 1, 0), .06f, Vector3.UnitX, 8);
        built.Rod(new Vector3(.02f, 1, 0), new Vector3(.08f, 1, 0), .09f, Vector3.UnitY, 10);
        built.Ball(new Vector3(0, 1, 0), .08f, Vector3.UnitY, 10, 6);
        built.Ball(new Vector3(.15f, 1, 0), .075f, Vector3.UnitY, 10, 6);

        // The coat encloses the whole sleeve but has a joint of its own, so it must not cause the
        // sleeve's sides to be removed.
        using (built.Joint("coat"))
            built.Box(.07f, .8f, 0, .4f, .4f, .4f, Vector3.UnitY, 0, closed: true);

        Mesh mesh = ModelBaker.Bake("Arm", built, ModelFacing.Backward).Whole;

        // The sleeve is the red part, and the limit on x leaves out its end caps: 8 sides of 2
        // triangles make 16.
        int sides = mesh.Triangles().Chunk(3).Count(face => face.All(i => mesh.Colors[i].R > .5f && MathF.Abs(mesh.Normals[i].X) < .1f));
        Assert.Equal(16, sides);
    }

    /// <summary>Posts beside two opposite corners of a wall would otherwise fold it along its diagonal.</summary>
    [Fact]
    public void Even_planes_have_no_crease_between_their_triangles()
    {
        Assert.InRange(GetCrease(hasEvenPlanes: false), .03f, 1);
        Assert.InRange(GetCrease(hasEvenPlanes: true), 0, .01f);
    }

    /// <summary>Returns how far the shades at the four corners of a wall are from an even gradient.</summary>
    private static float GetCrease(bool hasEvenPlanes)
    {
        MeshBuilder built = new(1, "spine") { HasEvenPlanes = hasEvenPlanes };
        Vector3[] wall = [new(-.3f, 1, 0), new(.3f, 1, 0), new(.3f, 1.6f, 0), new(-.3f, 1.6f, 0)];
        built.Quad(wall[0], wall[1], wall[2], wall[3], Vector3.One);
        // The posts stand beside wall[1] and wall[3], which darkens two opposite corners.
        built.Box(.5f, .5f, .2f, .2f, .7f, .3f, Vector3.One, 0);
        built.Box(-.5f, 1.4f, .2f, .2f, .7f, .3f, Vector3.One, 0);
        Mesh mesh = ModelBaker.Bake("wall", built, ModelFacing.Forward).Whole;
        // Facing forward negates x, so the corners are looked up mirrored. The match is exact; a
        // corner that is not found gives -1 and the indexing throws.
        float[] open = [.. wall.Select(corner => mesh.Colors[Array.IndexOf(mesh.Vertices, corner * new Vector3(-1, 1, 1))].A)];
        // On an even gradient both diagonals have the same sum: .9 + .5 = .7 + .7 gives 0, whereas
        // .9, .7, .9, .7 gives .4.
        return MathF.Abs(open[0] + open[2] - open[1] - open[3]);
    }
}
