namespace Ironvale.Game.Core;

/// <summary>Display density, and conversion from screen to ground positions.</summary>
public static partial class Util
{
    private const float MILLIMETERS_PER_INCH = 25.4f;

    public static float GetDPI() => Approximately(Display.Dpi, 0) ? DEFAULT_DPI : Display.Dpi;

    /// <summary>Dots per millimetre.</summary>
    public static float GetDPMM() => GetDPI() / MILLIMETERS_PER_INCH;

    public static float PixelsPerMeter(Vector3 worldPosition)
    {
        Camera camera = Camera.Main!;
        return (camera.ToScreen(worldPosition + camera.Transform.Right) - camera.ToScreen(worldPosition)).AsVector2().Length();
    }

    /// <param name="screenPosition">Its z is the distance from the camera.</param>
    public static float MetersPerPixel(Vector3 screenPosition)
    {
        Camera camera = Camera.Main!;
        screenPosition.Z = MathF.Max(screenPosition.Z, camera.Near);
        return (camera.ToWorld(screenPosition + Vector3.UnitY) - camera.ToWorld(screenPosition)).AsVector2().Length();
    }

    /// <param name="camera">Null for the main camera.</param>
    public static Vector3 ScreenToGround(Vector2 screenPos, Camera? camera = null) =>
        (camera ?? Camera.Main) is { } eye ? RayToGround(eye.ScreenRay(screenPos)) : Vector3.Zero;

    /// <param name="viewportPos">From (0, 0) in the lower left corner to (1, 1).</param>
    /// <param name="camera">Null for the main camera.</param>
    public static Vector3 ViewportToGround(Vector2 viewportPos, Camera? camera = null) =>
        (camera ?? Camera.Main) is { } eye ? RayToGround(eye.ViewportRay(viewportPos)) : Vector3.Zero;
}
