/*
 * Checks how a camera maps between world, pixels and rays, which boxes it sees, which camera is
 * the main one, and what a resized window does to aspect ratios and pooled textures. The base
 * constructor starts the engine before the window is set to 1200 by 600 here, an aspect ratio of
 * 2. Make returns cameras with an untouched transform, so they look along +z.
 */
using System.Numerics;

namespace Ironvale.Engine.Tests;

public sealed class CameraTests : EngineTest
{
    public CameraTests() => Display.Resize(1200, 600);

    /// <summary>
    /// The view is 20 metres and 600 pixels high at z = 10, so a metre is 30 pixels and x = 10
    /// lands on 600 + 10 × 30 = 900. Pixel y grows upwards: y = -10 gives 0.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 0, 600, 300)]
    [InlineData(false, 10, 0, 900, 300)]
    [InlineData(false, 0, -10, 600, 0)]
    [InlineData(true, 10, 5, 900, 450)]
    public void World_points_project_to_the_expected_pixels(bool orthographic, float x, float y, float pixelX, float pixelY)
    {
        Camera camera = Make(orthographic);
        var place = new Vector3(x, y, 10);

        Vector3 screen = camera.ToScreen(place);

        Assert.Equal(pixelX, screen.X, .01f);
        Assert.Equal(pixelY, screen.Y, .01f);
        Assert.Equal(10, screen.Z, .001f);
        Assert.True(Vector3.Distance(place, camera.ToWorld(screen)) < .001f);
    }

    [Fact]
    public void A_ray_through_a_pixel_hits_the_ground_under_it()
    {
        Camera camera = Make(orthographic: false);
        camera.Transform.Position = new Vector3(3, 20, -9);
        camera.Transform.Euler = new Vector3(50, 35, 0);

        Vector3 ground = camera.ScreenRay(new Vector2(250, 130)).AtHeight(0)!.Value;

        Vector3 back = camera.ToScreen(ground);
        Assert.Equal(250, back.X, .1f);
        Assert.Equal(130, back.Y, .1f);
    }

    [Fact]
    public void Only_boxes_inside_the_frustum_are_visible()
    {
        Camera camera = Make(orthographic: false);
        var box = new Bounds(-Vector3.One, Vector3.One);

        Assert.True(camera.Sees(Move(box, new Vector3(0, 0, 10))));
        // At z = 10 the view reaches 10 × 2 = 20 to the side. This box spans 19.5 to 21.5 and
        // overlaps it; the next one starts at 29, beyond the 22 reached at its far side.
        Assert.True(camera.Sees(Move(box, new Vector3(20.5f, 0, 10))));
        Assert.False(camera.Sees(Move(box, new Vector3(30, 0, 10))));
        Assert.False(camera.Sees(Move(box, new Vector3(0, 0, -10))));
        Assert.False(camera.Sees(Bounds.Empty));
    }

    [Fact]
    public void The_main_camera_is_the_first_enabled_one_marked_so()
    {
        Camera first = Make(orthographic: false), second = Make(orthographic: false);
        Assert.Null(Camera.Main);
        // Marks second before first, so the expected result does not follow the order of marking.
        first.IsMain = second.IsMain = true;
        Assert.Same(first, Camera.Main);
        first.Enabled = false;
        Assert.Same(second, Camera.Main);
    }

    [Fact]
    public void A_copy_uses_the_aspect_ratio_of_its_own_target()
    {
        Camera original = Make(orthographic: false), copy = World.Copy(original);
        copy.Target = new RenderTexture(100, 100);
        Display.Resize(1000, 1000);
        Assert.Equal((1, 1), (original.Aspect, copy.Aspect));
        copy.Aspect = 3;
        Assert.Equal(3, World.Copy(copy).Aspect);
    }

    [Fact]
    public void Temporary_textures_are_freed_when_the_window_is_resized()
    {
        RenderTexture image = RenderTexture.Temporary(1200, 600);
        RenderTexture.ReturnTemporary(image);
        Assert.Same(image, RenderTexture.Temporary(1200, 600));
        RenderTexture.ReturnTemporary(image);
        // The texture is back in the pool by now. A throwing handler must neither prevent its
        // release nor escape from Resize, and is logged as one problem.
        Display.Changed += () => throw new InvalidOperationException("boom");
        Display.Resize(1000, 600);
        Assert.False(image.Exists());
        Assert.Single(Problems);
    }

    /// <summary>Sees 20 metres of height at a distance of 10.</summary>
    private static Camera Make(bool orthographic)
    {
        Camera camera = World.Create("Camera").Add<Camera>();
        camera.Fov = 90;
        camera.Orthographic = orthographic;
        camera.HalfHeight = 10;
        return camera;
    }

    private static Bounds Move(Bounds box, Vector3 way) => new(box.Min + way, box.Max + way);
}
