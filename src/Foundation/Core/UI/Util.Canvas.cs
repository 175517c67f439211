namespace Ironvale.Game.Core;

/// <summary>Measures of canvases, and conversions between them, the screen and the world.</summary>
public static partial class Util
{
    public static float GetCanvasScale(RectTransform rectTransform) => GetComponentInHighestParent<Canvas>(rectTransform)?.ScaleFactor ?? 1;

    /// <summary>(1, 1) for an element whose canvas is not scaled to the window.</summary>
    public static Vector2 GetCanvasResolution(RectTransform rectTransform) =>
        rectTransform.Object.GetAbove<CanvasScaler>() != null && GetComponentInHighestParent<Canvas>(rectTransform) is { } canvas
            ? canvas.Rect.Size
            : Vector2.One;

    public static Rect ScreenRectForRectTransform(RectTransform rectTransform)
    {
        if (GetComponentInHighestParent<Canvas>(rectTransform) != null)
            return rectTransform.ScreenRect;
        Log.Error($"CoreGameUtil.ScreenRectForRectTransform: RectTransform on {DebugUtil.GetScenePath(rectTransform.Object)} is not a child of a canvas.");
        return default;
    }

    /// <param name="zDepthMultiplier">For a camera's canvas: 0 is on its plane, 1 as far behind it as the point is from the camera.</param>
    public static Vector3 ProjectOntoCanvas(Vector3 worldPosition, Canvas canvas, Camera camera, float zDepthMultiplier = 0)
    {
        if (canvas.Mode != CanvasMode.Camera)
            return canvas.Mode == CanvasMode.Overlay ? camera.ToScreen(worldPosition) with { Z = 0 } : worldPosition;
        Vector3 offset = worldPosition - camera.Transform.Position, direction = Vector3.Normalize(offset);
        float toPlane = canvas.PlaneDistance / Vector3.Dot(direction, camera.Transform.Forward);
        return camera.Transform.Position + (direction * (toPlane + (offset.Length() * Maths.Clamp01(zDepthMultiplier))));
    }

    /// <summary>Scales a world canvas so that it just fits the camera's view at its distance.</summary>
    /// <param name="resizeToMatchAspect">First gives it the view's shape, by changing its width or its height.</param>
    public static void ScaleWorldCanvasToViewport(Canvas? canvas, Camera? camera, bool resizeToMatchAspect, bool resizeHeight)
    {
        if (canvas is { Mode: not CanvasMode.World })
            Log.Error($"Core.Util.SizeWorldCanvasToViewport: Canvas {DebugUtil.GetScenePath(canvas.Object)} is not a world space canvas.");
        if (canvas == null || camera == null)
        {
            Log.Error($"Core.Util.SizeWorldCanvasToViewport: Null {(canvas == null ? "canvas" : "camera")}.");
            return;
        }

        Transform eye = camera.Transform;
        float depth = Vector3.Dot(canvas.Transform.Position - eye.Position, eye.Forward);
        Vector3 diagonal = camera.ToWorld(new Vector3(camera.PixelSize, depth)) - camera.ToWorld(new Vector3(0, 0, depth));
        Vector2 view = Vector2.Abs(eye.DirectionToLocal(diagonal).AsVector2()), size = canvas.Rect.Size;
        if (resizeToMatchAspect && HasArea(view, "to a viewport"))
            canvas.Rect.SizeDelta = size = view * (resizeHeight ? size.X / view.X : size.Y / view.Y);
        if (HasArea(size, "a rect transform"))
            canvas.Transform.LocalScale = new Vector3(MathF.Min(view.X / size.X, view.Y / size.Y));
    }

    private static bool HasArea(Vector2 size, string what)
    {
        string? flat = Approximately(size.X, 0) ? "width"
            : Approximately(size.Y, 0) ? "height"
            : null;
        if (flat != null)
            Log.Error($"CoreGameUtil.ScaleWorldCanvasToViewport: Trying to resize {what} with {flat} 0.");
        return flat == null;
    }
}
