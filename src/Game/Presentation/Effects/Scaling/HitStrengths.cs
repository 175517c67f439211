namespace Ironvale.Game;

/// <summary>Keeps strong hits large on the screen, however far away the camera is.</summary>
internal static class HitStrengths
{
    /// <summary>The least width, as a share of the screen's height; indexed by <see cref="HitStrength"/>.</summary>
    private static readonly float[] s_Least = [0, .09f, .15f];

    /// <summary>Returns how many metres wide a hit must be at least.</summary>
    public static float GetLeastWidth(this HitStrength strength, Vector3 place) =>
        strength == HitStrength.Shot || Host.Options.Headless || Camera.Main is not { } camera
            ? 0
            : s_Least[(int)strength] * camera.PixelSize.Y / Util.PixelsPerMeter(place);
}
