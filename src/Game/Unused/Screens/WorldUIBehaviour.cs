/*
 * Holds a point in the world, as LocalPosition relative to an optional Parent. ScaleToCamera
 * projects it to the screen and sizes the rectangle to cover WorldSize at that depth; it runs once
 * on creation and then from WorldUIManager for elements that check in. It stores Depth first, and
 * sorting, CompareTo and SetScreenPosition rely on that stored value.
 */
namespace Ironvale.Game.Core.UI;

/// <summary>A UI element that follows a world position and is scaled like an object there.</summary>
/// <remarks>Unused: anchored elements use Ironvale.Game.UI.WorldUIManager.</remarks>
public sealed class WorldUIBehaviour : Behaviour, IComparable<WorldUIBehaviour>
{
    private Camera? m_Camera;

    /// <summary>If non-zero, overrides distance sorting; higher values are in front.</summary>
    [Authored] public int ZSortPriority { get; set; }

    /// <summary>Uses the element's own screen position instead of its world position.</summary>
    [Authored] public bool UseRectTransformXY { get; set; }

    [Authored] public bool UseFixedZ { get; set; }
    [Authored] public float FixedZ { get; set; } = 10;

    /// <summary>Width and height in metres.</summary>
    [Authored] public Vector2 WorldSize { get; set; } = Vector2.One;

    [Authored] public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>Whether it registers with the manager.</summary>
    [Authored] public bool WorldUICheckIn { get; private set; } = true;

    [Authored] public Transform? Parent { get; private set; }
    [Authored] public Vector3 LocalPosition { get; private set; }

    /// <summary>Its distance from the camera in this frame.</summary>
    public float Depth { get; private set; }

    /// <summary>
    /// A rectangle governed by an element is moved through it, since a position set directly on the
    /// element would be replaced by the next ScaleToCamera.
    /// </summary>
    public static void SetPosition(RectTransform rect, Vector2 place)
    {
        if (rect.Object.GetAbove<WorldUIBehaviour>() is { } element)
            element.SetScreenPosition(place.X, place.Y);
        else
            rect.Position = new Vector3(place, 0);
    }

    public static void SetScale(RectTransform rect, Vector2 scale)
    {
        if (rect.Object.GetAbove<WorldUIBehaviour>() is { } element)
            element.Scale = scale;
        else
            rect.LocalScale = new Vector3(scale, 0);
    }

    /// <summary>Converts a screen point to a position on the canvas.</summary>
    public static Vector3 ScreenToCanvas(Canvas canvas, Vector3 screenPoint) => canvas.Mode == CanvasMode.Camera && canvas.Camera.Exists()
        ? canvas.Rect.ToWorld(new Vector2(screenPoint.X, screenPoint.Y)) ?? screenPoint
        : screenPoint;

    /// <summary>
    /// Lower results are in front. A priority of 5 gives -5, ahead of any positive depth, while a
    /// priority of -50 ranks like an element 50 metres away.
    /// </summary>
    public float GetSortPriority() => ZSortPriority != 0 ? -ZSortPriority : Depth;

    public RectTransform GetRect() => (RectTransform)Transform;

    public Transform? GetParent() => Parent;

    /// <summary>
    /// LocalPosition is kept and now counts from the new parent, so the element jumps unless
    /// SetWorldPosition is called afterwards.
    /// </summary>
    public void SetParent(Transform? parent) => Parent = parent;

    public Vector3 GetLocalPosition() => LocalPosition;

    public void SetLocalPosition(Vector3 place) => LocalPosition = place;

    public Vector3 GetWorldPosition() => Parent.Exists() ? Parent.ToWorld(LocalPosition) : LocalPosition;

    public void SetWorldPosition(Vector3 place) => LocalPosition = Parent.Exists() ? Parent.ToLocal(place) : place;

    public Vector2 GetScreenPosition()
    {
        Vector3 place = UseRectTransformXY ? Transform.Position : GetCamera()?.ToScreen(GetWorldPosition()) ?? Vector3.Zero;
        return new Vector2(place.X, place.Y);
    }

    public void SetScreenPosition(float x, float y)
    {
        var place = new Vector3(x, y, Depth);
        Transform.Position = place;
        // The world position must follow, because ScaleToCamera derives the screen position from
        // it unless UseRectTransformXY is set.
        if (GetCamera() is { } camera)
            SetWorldPosition(camera.ToWorld(place));
    }

    /// <summary>
    /// Measured along the camera's view direction, not in a straight line: a point 10 metres ahead
    /// and 3 to the side has depth 10, and one behind the camera has a negative depth.
    /// </summary>
    public float CalculateDepth() => UseFixedZ ? FixedZ
        : GetCamera()?.Transform is { } eye ? Vector3.Dot(GetWorldPosition() - eye.Position, eye.Forward) : 0;

    public Camera? GetCamera() => m_Camera.Exists() ? m_Camera : m_Camera = Camera.Main;

    public Transform? GetCameraTransform() => GetCamera()?.Transform;

    public int CompareTo(WorldUIBehaviour? other) => other == null ? 1 : Depth.CompareTo(other.Depth);

    /// <summary>Positions and scales it to match its world position as seen by the camera.</summary>
    public void ScaleToCamera()
    {
        if (Camera.Main is not { } camera)
            return;
        Depth = CalculateDepth();
        Vector2 screen = GetScreenPosition();
        Vector3 world = camera.ToWorld(new Vector3(screen, Depth));
        // In these modes the screen position or the depth is imposed, so the world position is
        // recalculated to agree with it.
        if (UseRectTransformXY || UseFixedZ)
            SetWorldPosition(world);
        // Projects a point WorldSize.X to the right to get the width on screen. If 2 metres cover
        // 200 pixels, a WorldSize of 2 by 1 with Scale 1 gives 200 by 100. WorldSize.X must not be
        // zero, as the height divides by it.
        float width = camera.ToScreen(world + (camera.Transform.Right * WorldSize.X)).X - screen.X;
        RectTransform rect = GetRect();
        rect.LocalScale = new Vector3(Scale, rect.LocalScale.Z);
        rect.SetSize(Axis.Horizontal, width * Scale.X);
        rect.SetSize(Axis.Vertical, WorldSize.Y / WorldSize.X * width * Scale.Y);
        if (Object.GetAbove<Canvas>() is { } canvas)
            rect.Position = ScreenToCanvas(canvas, new Vector3(screen, 0));
    }

    protected override void WhenCreated()
    {
        // Check-in comes first because it moves the element under the manager, and ScaleToCamera
        // then looks for the canvas from there.
        if (WorldUICheckIn)
            WorldUIManager.CheckIn(this);
        ScaleToCamera();
    }

    protected override void WhenDestroyed()
    {
        if (WorldUICheckIn)
            WorldUIManager.CheckOut(this);
    }
}
