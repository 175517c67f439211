using Xunit;

namespace Ironvale.Engine.Tests;

public sealed class WorldCanvasTests : UiTest
{
    [Fact]
    public void World_canvases_receive_the_pointer_through_the_camera()
    {
        Root.Object.Active = false;
        var camera = World.Create("Camera").Add<Camera>();
        camera.IsMain = true;
        camera.Orthographic = true;
        camera.HalfHeight = 3;
        camera.Transform.Position = new Vector3(0, 0, -10);
        SceneObject sign = World.CreateRect("Sign");
        sign.Active = false;
        sign.Add<Canvas>().Mode = CanvasMode.World;
        ((RectTransform)sign.Transform).SizeDelta = Vector2.Zero;
        sign.Active = true;
        sign.Transform.LocalPosition = new Vector3(1, 1, 0);
        sign.Transform.LocalScale = new Vector3(.01f);
        RectTransform rect = Box(sign.Transform, "Button", 50, 50, 100, 50);
        Add<Image>(rect);
        int clicks = 0;
        Add<Button>(rect).Clicked.Add(() => clicks++);
        // A metre is 100 pixels here, and the origin is at the centre of the window.
        Play(input => input.Click(new Vector2(500 + 160, 300 + 160)));
        Assert.Equal(1, clicks);
        Play(input => input.Click(new Vector2(500 + 140, 300 + 160)));
        Assert.Equal(1, clicks);
        Rect place = rect.ScreenRect;
        Assert.Equal(100, place.Width, .01f);
        Assert.Equal(650, place.X, .01f);
    }
}
