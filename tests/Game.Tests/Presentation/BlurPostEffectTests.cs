namespace Ironvale.Game.Tests;

public sealed class BlurPostEffectTests : GameTest
{
    /// <summary>Cameras that stayed paused would never render the world again.</summary>
    [Fact]
    public void Cameras_pause_while_any_blur_is_requested()
    {
        SceneObject eye = World.Create("Eye");
        Camera camera = eye.Add<Camera>();
        camera.Mask = 5;
        BlurPostEffect blur = eye.Add<BlurPostEffect>();
        var picture = new RenderTexture(8, 8);
        Assert.False(blur.Enabled);

        BlurPostEffect.StartBlur();
        BlurPostEffect.StartBlur();
        blur.ImagePass(picture, picture);
        BlurPostEffect.StopBlur();
        Assert.Equal((true, 0), (blur.Enabled, camera.Mask));
        Display.Resize(1000, 1000);
        Assert.Equal(5, camera.Mask);
        blur.ImagePass(picture, picture);
        Assert.Equal(0, camera.Mask);
        BlurPostEffect.StopBlur();
        Assert.Equal((false, 5), (blur.Enabled, camera.Mask));
    }
}
