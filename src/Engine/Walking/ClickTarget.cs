namespace Ironvale.Engine;

/// <summary>Something on screen that a simulated player can press, and the pixel at which the pointer reaches it.</summary>
public readonly record struct ClickTarget(SceneObject Object, Vector2 Point)
{
    private static Rect Screen => new(0, 0, Display.Width, Display.Height);

    /// <summary>False for a disabled control.</summary>
    public bool IsUsable => Object.Get<Control>()?.IsUsable != false;

    /// <summary>The uncovered UI elements that handle clicks or presses.</summary>
    public static List<ClickTarget> FindInUI()
    {
        List<ClickTarget> targets = [];
        foreach (StageElement element in Stage.Elements)
        {
            if (element is not { Graphic: { TouchTarget: true, IsRunning: true } graphic, State.TakesTouches: true }
                || HandlerOf(graphic.Object) is not { } handler
                || targets.Exists(known => known.Object == handler))
                continue;
            Rect area = graphic.Rect.ScreenRect.Intersect(element.State.Clip).Intersect(Screen);

            // A veil behind a popup is only free near its corners.
            Vector2[] points = [area.Center, new(area.X + 2, area.Y + 2)];
            targets.AddRange(points.Where(point => IsOnScreen(point) && HandlerOf(PointerEvents.Find(point)) == handler)
                .Take(1).Select(point => new ClickTarget(handler, point)));
        }

        return targets;
    }

    /// <summary>The colliders in view whose centres no UI covers.</summary>
    public static List<ClickTarget> FindInWorld() =>
    [
        .. from collider in World.All<Collider>()
           let pixel = Camera.Main?.ToScreen(collider.Bounds.Center) ?? default
           let point = new Vector2(pixel.X, pixel.Y)
           where pixel.Z > 0 && IsOnScreen(point) && !IsCovered(point)
           select new ClickTarget(collider.Object, point),
    ];

    /// <summary>Whether the UI keeps the pointer from reaching the world at this pixel.</summary>
    public static bool IsCovered(Vector2 point) => PointerEvents.Find(point) != null;

    private static bool IsOnScreen(Vector2 point) => Screen.Contains(point);

    private static SceneObject? HandlerOf(SceneObject? hit) =>
        PointerEvents.FindHandler<IPointerClick>(hit) ?? PointerEvents.FindHandler<IPointerDown>(hit);
}
