namespace Ironvale.Engine;

/// <summary>The mouse with its left button, or the first touch. The UI never consumes this input; check <see cref="OverUI"/>.</summary>
public static class Pointer
{
    private static readonly List<Touch> s_Touches = [];

    /// <summary>Pixels from the lower left corner.</summary>
    public static Vector2 Position => Input.State.Position;

    /// <summary>Pressed in this frame.</summary>
    public static bool Down => Button(0).Down;

    /// <summary>False while the pointer is outside the window or another window has the focus.</summary>
    public static bool InWindow => !Input.State.IsUnfocused && new Rect(0, 0, Display.Width, Display.Height).Contains(Position);

    public static bool Held => Button(0).Held;

    /// <summary>Released in this frame.</summary>
    public static bool Up => Button(0).Up;

    /// <summary>Notches in this frame; positive is away from the player.</summary>
    public static float Wheel => Input.State.Wheel;

    /// <summary>Whether a control or panel is under the pointer.</summary>
    public static bool OverUI => PointerEvents.IsOverUI;

    /// <summary>The control or panel that a click at a screen point would reach; null for the world.</summary>
    public static SceneObject? FindUI(Vector2 screenPoint) => PointerEvents.Find(screenPoint);

    /// <summary>Empty without a touch screen.</summary>
    public static IReadOnlyList<Touch> Touches => s_Touches;

    /// <param name="number">0 is left, 1 right, 2 middle.</param>
    public static ButtonState Button(int number)
    {
        bool now = Input.State.Buttons[number], before = Input.Previous.Buttons[number];
        return new ButtonState(now && !before, now, before && !now);
    }

    internal static void Update()
    {
        s_Touches.Clear();
        foreach ((int id, Vector2 position) in Input.State.Fingers)
        {
            int before = Input.Previous.Fingers.FindIndex(finger => finger.Id == id);
            TouchPhase phase = before < 0 ? TouchPhase.Began
                : Input.Previous.Fingers[before].Position == position ? TouchPhase.Resting
                : TouchPhase.Moved;
            s_Touches.Add(new Touch(id, position, phase));
        }

        foreach ((int id, Vector2 position) in Input.Previous.Fingers)
        {
            if (Input.State.Fingers.TrueForAll(finger => finger.Id != id))
                s_Touches.Add(new Touch(id, position, TouchPhase.Ended));
        }
    }

    internal static void Reset() => s_Touches.Clear();
}
