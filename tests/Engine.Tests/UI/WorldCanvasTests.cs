/*
 * Checks how a canvas placed in the world gets clicks through an orthographic camera, and how it
 * ranks against the screen canvas. Both tests build the same sign with OpenSign, whose scale makes
 * a canvas unit one pixel, so positions on both canvases can be worked out by hand.
 */
using Xunit;

namespace Ironvale.Engine.Tests;

public sealed class WorldCanvasTests : UiTest
{
    [Fact]
    public void World_canvases_receive_the_pointer_through_the_camera()
    {
        // Leaves the sign as the canvas under test, with no screen canvas over it.
        Root.Object.Active = false;
        SceneObject sign = OpenSign();
        RectTransform rect = Box(sign.Transform, "Button", 50, 50, 100, 50);
        Add<Image>(rect);
        int clicks = 0;
        Add<Button>(rect).Clicked.Add(() => clicks++);
        // A metre is 100 pixels here, and the origin is at the centre of the window.
        Play(input => input.Click(new Vector2(500 + 160, 300 + 160)));
        Assert.Equal(1, clicks);
        // The button starts 100 + 50 = 150 pixels from the centre, so 160 hits it and 140 misses.
        Play(input => input.Click(new Vector2(500 + 140, 300 + 160)));
        Assert.Equal(1, clicks);
        Rect place = rect.ScreenRect;
        Assert.Equal(100, place.Width, .01f);
        Assert.Equal(650, place.X, .01f);
    }

    [Fact]
    public void A_world_canvas_lies_above_what_is_behind_the_world()
    {
        List<string> clicks = [];
        AddButton(Root, 650, 450, "shade");
        // Lands on the same pixels as the shade: 600 + 50 and 400 + 50.
        AddButton(OpenSign().Transform, 50, 50, "sign");
        Play(static input => input.Click(new Vector2(660, 460)));
        Canvas shades = Add<Canvas>((RectTransform)Root.Child(0));
        (shades.OverrideOrder, shades.IsBehindWorld) = (true, true);
        Play(static input => input.Click(new Vector2(660, 460)));
        Assert.Equal(["shade", "sign"], clicks);

        void AddButton(Transform parent, float x, float y, string name)
        {
            RectTransform rect = Box(parent, name, x, y, 100, 50);
            Add<Image>(rect);
            Add<Button>(rect).Clicked.Add(() => clicks.Add(name));
        }
    }

    /// <summary>Opens a world canvas in which a metre is 100 pixels; its origin is at (600, 400).</summary>
    private static SceneObject OpenSign()
    {
        var camera = World.Create("Camera").Add<Camera>();
        camera.IsMain = true;
        camera.Orthographic = true;
        // Six metres fill the height of the window, 600 pixels, which gives 100 pixels a metre.
        camera.HalfHeight = 3;
        camera.Transform.Position = new Vector3(0, 0, -10);
        SceneObject sign = World.CreateRect("Sign");
        // Stays inactive until the canvas has its mode and size, so it never runs with the
        // defaults.
        sign.Active = false;
        sign.Add<Canvas>().Mode = CanvasMode.World;
        ((RectTransform)sign.Transform).SizeDelta = Vector2.Zero;
        sign.Active = true;
        sign.Transform.LocalPosition = new Vector3(1, 1, 0);
        sign.Transform.LocalScale = new Vector3(.01f);
        return sign;
    }
}
