namespace Ironvale.Engine;

/// <summary>The keyboard focus. Tab moves in reading order, the arrow keys to the nearest control, and Enter presses it.</summary>
public static class Focus
{
    private const float SAME_LINE = 24;

    private static readonly (Key Key, Vector2 Way)[] s_Arrows =
        [(Key.Left, new(-1, 0)), (Key.Right, new(1, 0)), (Key.Up, new(0, 1)), (Key.Down, new(0, -1))];

    private static readonly List<Control> s_Reachable = [];
    private static readonly CanvasMesh s_RingMesh = new();
    private static Control? s_Current;

    /// <summary>Null until a key or a click on an input field focuses a control.</summary>
    public static Control? Current
    {
        get => s_Current.Exists() && s_Current.IsRunning && s_Current.Rect.Canvas?.IsInputSuspended != true ? s_Current : null;
        set
        {
            Control? former = Current;
            if (former == value)
                return;
            s_Current = value;
            former?.WhenFocusLost();
            value?.WhenFocused();
        }
    }

    /// <summary>The sprite drawn around the focused control while the keyboard is in use.</summary>
    public static string Ring { get; set; } = "Focus";

    /// <summary>The gap between the ring and the control, in canvas units.</summary>
    public static float RingDistance { get; set; } = 6;

    /// <summary>Where the player points: in pixels, the focused control while the keyboard is in use, or else the pointer.</summary>
    public static Vector2 Point => IsRingSeen && Current is { } control ? control.Rect.ScreenRect.Center : Pointer.Position;

    private static bool IsRingSeen { get; set; }

    internal static void Update()
    {
        ForgetHidden();
        if (Keys.Pressed(Key.Tab))
            Step(Keys.Held(Key.Shift) ? -1 : 1);
        if (!Input.IsFullScreenShortcut && Current is { } current)
            Guard.Call(current, static control => DispatchKeys(control));
    }

    /// <summary>Whether a click on the middle of an element would reach it.</summary>
    public static bool IsOnTop(RectTransform rect) => PointerEvents.Find(rect.ScreenRect.Center)?.Transform.IsBelow(rect) == true;

    /// <summary>A reopened popup starts without focus; otherwise Enter would press a control that the player didn't choose.</summary>
    private static void ForgetHidden()
    {
        if (s_Current is not { } control || (control.IsRunning && control.Rect.Canvas?.IsVisible == true))
            return;
        s_Current = null;
        control.WhenFocusLost();
    }

    private static void DispatchKeys(Control current)
    {
        if (current.HandleKeys())
            return;
        // The first press may have opened a popup over the control.
        if ((Keys.Down(Key.Enter) || Keys.Down(Key.Space)) && IsReachable(current))
            current.Press();
        foreach ((Key key, Vector2 way) in s_Arrows)
        {
            if (Keys.Pressed(key))
                Go(current, way);
        }
    }

    /// <summary>A click elsewhere clears the focus.</summary>
    internal static void LeaveTo(SceneObject? target)
    {
        IsRingSeen = false;
        if (Current is { } current && target?.Transform.IsBelow(current.Transform) != true)
            Current = null;
    }

    internal static void DrawRing()
    {
        if (!IsRingSeen || Current is not { } control || Sprites.Find(Ring) is not { } sprite)
            return;
        float scale = control.Rect.Canvas?.ScaleFactor ?? 1;
        Rect place = control.Rect.ScreenRect;
        float distance = RingDistance * scale;
        s_RingMesh.Clear();
        var around = new Rect(place.X - distance, place.Y - distance, place.Width + distance * 2, place.Height + distance * 2);
        ImageShapes.Slice(s_RingMesh, around, sprite, Color.White, scale);
        Batch.Add(s_RingMesh.Vertices, s_RingMesh.Indices, sprite.Texture);
    }

    internal static void Reset()
    {
        s_Current = null;
        IsRingSeen = false;
    }

    private static void Step(int by)
    {
        FindReachable();
        if (s_Reachable.Count == 0)
            return;
        int at = by > 0 ? -1 : 0;
        if (Current is { } current)
            at = s_Reachable.IndexOf(current);
        Choose(s_Reachable[(at + by + s_Reachable.Count) % s_Reachable.Count]);
    }

    private static void Go(Control from, Vector2 way)
    {
        FindReachable();
        Vector2 start = from.Rect.ScreenRect.Center;
        Control? best = null;
        float min = float.MaxValue;
        foreach (Control control in s_Reachable)
        {
            Vector2 distance = control.Rect.ScreenRect.Center - start;
            float along = Vector2.Dot(distance, way), aside = (distance - way * along).Length();
            float length = along + aside * 2;
            if (control == from || along <= 1 || aside > along * 2 || length >= min)
                continue;
            best = control;
            min = length;
        }

        if (best != null)
            Choose(best);
    }

    private static void Choose(Control control)
    {
        IsRingSeen = true;
        Current = control;
        control.Object.GetAbove<ScrollView>()?.Show(control.Rect);
    }

    /// <summary>Whether the pointer could also reach it, if necessary by scrolling.</summary>
    private static bool IsReachable(Control control) =>
        IsOnTop(control.Rect) || (control.Object.GetAbove<ScrollView>() is { } list && IsOnTop((RectTransform)list.Transform));

    /// <summary>Collects the usable controls in reading order.</summary>
    private static void FindReachable()
    {
        s_Reachable.Clear();
        for (int i = 0; i < Stage.Elements.Count; i++)
        {
            SceneObject place = Stage.Elements[i].Graphic.Object;
            if (place.Exists() && place.Get<Control>() is { IsRunning: true, IsUsable: true } control && !s_Reachable.Contains(control) && IsReachable(control))
                s_Reachable.Add(control);
        }

        s_Reachable.Sort(static (a, b) =>
        {
            Vector2 first = a.Rect.ScreenRect.Center, second = b.Rect.ScreenRect.Center;
            return MathF.Abs(first.Y - second.Y) > SAME_LINE ? second.Y.CompareTo(first.Y) : first.X.CompareTo(second.X);
        });
    }
}
