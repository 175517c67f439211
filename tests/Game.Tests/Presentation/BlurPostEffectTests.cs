/*
 * Checks that blur requests are counted and that cameras rest as long as a blurred picture can
 * stand in for the world. The image pass pauses them, a new window size wakes them for a new
 * picture, and the last StopBlur ends both blur and pause.
 */
namespace Ironvale.Game.Tests;

public sealed class BlurPostEffectTests : GameTest
{
    /// <summary>Cameras that stayed paused would never render the world again.</summary>
    [Fact]
    public void Cameras_pause_while_any_blur_is_requested()
    {
        SceneObject eye = World.Create("Eye");
        Camera camera = eye.Add<Camera>();
        BlurPostEffect blur = eye.Add<BlurPostEffect>();
        var picture = new RenderTexture(8, 8);
        Assert.False(blur.Enabled);

        BlurPostEffect.StartBlur();
        BlurPostEffect.StartBlur();
        blur.ImagePass(picture, picture);
        // Two requests were made, so one is still open and nothing may change yet.
        BlurPostEffect.StopBlur();
        Assert.Equal((true, true), (blur.Enabled, camera.IsPaused));
        // The blurred picture no longer fits the window, so the camera has to render again until
        // the next image pass.
        Display.Resize(1000, 1000);
        Assert.False(camera.IsPaused);
        blur.ImagePass(picture, picture);
        Assert.True(camera.IsPaused);
        BlurPostEffect.StopBlur();
        Assert.Equal((false, false), (blur.Enabled, camera.IsPaused));
    }
}
