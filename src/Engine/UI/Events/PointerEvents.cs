namespace Ironvale.Engine;

/// <summary>
/// Dispatches pointer events to the UI. An event bubbles from the topmost object under the pointer to the nearest one with an enabled handler,
/// where all handlers receive it.
/// </summary>
internal static class PointerEvents
{
    private const float DRAG_MILLIMETRES = 2, USUAL_DPI = 160, MILLIMETRES = 25.4f;

    /// <summary>The longest pause within a double click, in seconds.</summary>
    private const double SLOW_DOUBLE_CLICK = .5;

    private static readonly List<SceneObject> s_Entered = [];
    private static readonly List<SceneObject> s_Below = [];
    private static PointerEvent s_Event = new();
    private static SceneObject? s_PressedOn;
    private static SceneObject? s_ClickedOn;
    private static SceneObject? s_Dragged;
    private static SceneObject? s_DragEndsFor;

    /// <summary>
    /// Where the last click that was not ignored began, and when it ended. Some things open at the press, such as the contents of a crate; a quick
    /// player's next click there counts.
    /// </summary>
    private static (Vector2 Position, double Time) s_LastClick;

    /// <summary>Whether a UI element is under the pointer.</summary>
    public static bool IsOverUI { get; private set; }

    public static void Update()
    {
        Vector2 position = Pointer.Position;
        s_Event.Delta = position - s_Event.Position;
        s_Event.Position = position;
        s_Event.Target = Find(position);
        IsOverUI = s_Event.Target != null;
        Hover();
        if (Pointer.Down)
            Press();
        else if (Pointer.Held)
            Drag();
        if (Pointer.Up)
            Release();
        if (Pointer.Wheel != 0)
        {
            s_Event.Wheel = Pointer.Wheel;
            Dispatch<IPointerScroll>(s_Event.Target, static (listener, e) => listener.PointerScroll(e));
        }
    }

    public static void Reset()
    {
        s_Event = new PointerEvent();
        s_LastClick = default;
        s_Entered.Clear();
        s_PressedOn = s_ClickedOn = s_Dragged = s_DragEndsFor = null;
        IsOverUI = false;
    }

    /// <summary>Returns the topmost pointer target at a screen point.</summary>
    public static SceneObject? Find(Vector2 position)
    {
        for (int i = Stage.Elements.Count - 1; i >= 0; i--)
        {
            if (Stage.Elements[i].IsHit(position))
                return Stage.Elements[i].Graphic.Object;
        }

        return null;
    }

    /// <summary>
    /// Whether a canvas would ignore a press. That includes the second half of a slow double click whose first half has opened it; elsewhere,
    /// a quick player's next click counts.
    /// </summary>
    public static bool IsIgnored(Canvas canvas, Vector2 position) => canvas.IsInputSuspended
        || (canvas.SuspendedAt >= s_LastClick.Time && Time.RealNow < s_LastClick.Time + SLOW_DOUBLE_CLICK && !IsApart(position, s_LastClick.Position));

    public static SceneObject? FindHandler<T>(SceneObject? place) where T : class
    {
        for (Transform? above = place.Exists() ? place.Transform : null; above != null; above = above.Parent)
        {
            if (above.Object.Components.Any(static component => component is T && component.IsRunning))
                return above.Object;
        }

        return null;
    }

    /// <returns>The object that handled the event.</returns>
    private static SceneObject? Dispatch<T>(SceneObject? place, Action<T, PointerEvent> invoke) where T : class
    {
        SceneObject? listener = FindHandler<T>(place);
        if (listener != null)
            DispatchToAll(listener, invoke);
        return listener;
    }

    private static void DispatchToAll<T>(SceneObject? listener, Action<T, PointerEvent> invoke) where T : class
    {
        for (int i = 0; listener.Exists() && i < listener.Components.Count; i++)
        {
            if (listener.Components[i] is T handler && listener.Components[i].IsRunning)
                Guard.Call((handler, invoke), static call => call.invoke(call.handler, s_Event));
        }
    }

    /// <summary>Sends one enter event to the target and each of its ancestors.</summary>
    private static void Hover()
    {
        s_Below.Clear();
        for (Transform? above = s_Event.Target?.Transform; above != null; above = above.Parent)
        {
            if (above.Object.Get<IPointerEnter>() != null || above.Object.Get<IPointerExit>() != null)
                s_Below.Add(above.Object);
        }

        for (int i = s_Entered.Count - 1; i >= 0; i--)
        {
            SceneObject left = s_Entered[i];
            if (s_Below.Contains(left))
                continue;
            s_Entered.RemoveAt(i);
            DispatchToAll<IPointerExit>(left, static (listener, e) => listener.PointerExit(e));
        }

        foreach (SceneObject entered in s_Below)
        {
            if (s_Entered.Contains(entered))
                continue;
            s_Entered.Add(entered);
            DispatchToAll<IPointerEnter>(entered, static (listener, e) => listener.PointerEnter(e));
        }
    }

    private static void Press()
    {
        s_Event = new PointerEvent
        {
            Position = s_Event.Position,
            PressPosition = s_Event.Position,
            Target = s_Event.Target,
            Pressed = s_Event.Target,
        };
        if (s_Event.Target?.GetHighest<Canvas>() is { } canvas && IsIgnored(canvas, s_Event.Position))
            s_Event.CancelClick();
        Focus.LeaveTo(s_Event.Target);
        s_ClickedOn = FindHandler<IPointerClick>(s_Event.Target);

        // Stop the list even if a button inside it handles the press.
        s_Event.Target?.GetAbove<ScrollView>()?.Halt();
        s_PressedOn = Dispatch<IPointerDown>(s_Event.Target, static (listener, e) => listener.PointerDown(e));
    }

    private static void Drag()
    {
        if (!s_Event.IsDragging)
        {
            if (!IsApart(s_Event.Position, s_Event.PressPosition))
                return;
            s_Event.IsDragging = true;

            // Resolved at the press, because a list may recycle the pressed row during the drag.
            s_Dragged = FindHandler<IPointerDrag>(s_Event.Pressed);
            s_DragEndsFor = FindHandler<IPointerDragEnd>(s_Event.Pressed);
            Dispatch<IPointerDragStart>(s_Event.Pressed, static (listener, e) => listener.PointerDragStart(e));
        }

        if (s_Event.Delta != Vector2.Zero)
            DispatchToAll<IPointerDrag>(s_Dragged, static (listener, e) => listener.PointerDrag(e));
    }

    private static void Release()
    {
        if (!s_Event.IsClickCancelled)
            s_LastClick = (s_Event.PressPosition, Time.RealNow);
        DispatchToAll<IPointerUp>(FindHandler<IPointerUp>(s_PressedOn ?? s_Event.Pressed), static (listener, e) => listener.PointerUp(e));

        // Buttons that follow a world object may slide away from under a stationary pointer. A page may have closed since the press.
        if (s_ClickedOn.Exists() && !IsSuspended(s_ClickedOn) && !s_Event.IsClickCancelled
            && (!s_Event.IsDragging || FindHandler<IPointerClick>(s_Event.Target) == s_ClickedOn))
            DispatchToAll<IPointerClick>(s_ClickedOn, static (listener, e) => listener.PointerClick(e));
        DispatchToAll<IPointerDragEnd>(s_DragEndsFor, static (listener, e) => listener.PointerDragEnd(e));
        s_Event.IsDragging = false;
        s_PressedOn = s_ClickedOn = s_Dragged = s_DragEndsFor = null;
    }

    /// <summary>Allows for a hand that isn't quite still.</summary>
    private static bool IsApart(Vector2 a, Vector2 b) =>
        Vector2.Distance(a, b) >= DRAG_MILLIMETRES * (Display.Dpi > 0 ? Display.Dpi : USUAL_DPI) / MILLIMETRES;

    private static bool IsSuspended(SceneObject? place) => place?.GetHighest<Canvas>()?.IsInputSuspended == true;
}
