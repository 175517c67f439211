using System.Text;
using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>Mouse, keyboard and touch screen, as the window reports them.</summary>
internal sealed class WindowInput : IInputSource
{
    private static readonly (Key Key, KeyboardKey Physical)[] s_Keys =
    [
        (Key.Escape, KeyboardKey.Escape), (Key.Enter, KeyboardKey.Enter), (Key.Enter, KeyboardKey.KpEnter), (Key.Tab, KeyboardKey.Tab),
        (Key.Space, KeyboardKey.Space), (Key.Backspace, KeyboardKey.Backspace), (Key.Delete, KeyboardKey.Delete),
        (Key.Left, KeyboardKey.Left), (Key.Right, KeyboardKey.Right), (Key.Up, KeyboardKey.Up), (Key.Down, KeyboardKey.Down),
        (Key.Home, KeyboardKey.Home), (Key.End, KeyboardKey.End), (Key.PageUp, KeyboardKey.PageUp), (Key.PageDown, KeyboardKey.PageDown),
        (Key.Shift, KeyboardKey.LeftShift), (Key.Shift, KeyboardKey.RightShift), (Key.Alt, KeyboardKey.LeftAlt),
        (Key.Control, KeyboardKey.LeftControl), (Key.Control, KeyboardKey.RightControl),
        (Key.Control, KeyboardKey.LeftSuper), (Key.Control, KeyboardKey.RightSuper),
        (Key.A, KeyboardKey.A), (Key.C, KeyboardKey.C), (Key.V, KeyboardKey.V), (Key.X, KeyboardKey.X),
        (Key.F1, KeyboardKey.F1), (Key.F2, KeyboardKey.F2), (Key.F3, KeyboardKey.F3), (Key.F5, KeyboardKey.F5), (Key.F11, KeyboardKey.F11),
    ];

    private static readonly MouseButton[] s_Buttons = [MouseButton.Left, MouseButton.Right, MouseButton.Middle];

    private readonly StringBuilder m_Typed = new();
    private readonly MissedEvents m_Missed = new();
    private bool m_IsHere;

    public static WindowInput Instance { get; } = new();

    /// <summary>Empty if the clipboard holds something other than text.</summary>
    public static string Clipboard
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    /// <summary>Call before each poll of the window.</summary>
    public void CountMissed() => m_Missed.Update();

    public void Read(InputState state)
    {
        // While another window has the focus, held buttons count as released and clicks are ignored.
        bool wasHere = m_IsHere;
        m_IsHere = Raylib.IsWindowFocused();
        state.IsUnfocused = !m_IsHere;
        if (!m_IsHere)
            return;
        state.Position = ToPixels(Raylib.GetMousePosition());
        state.Wheel = Raylib.GetMouseWheelMove() * Math.Max(m_Missed.WheelTurns, 1);
        for (int i = 0; i < s_Buttons.Length; i++)
            state.Buttons[i] = Raylib.IsMouseButtonDown(s_Buttons[i]);

        // A click that has already ended is reported as down in this frame and up in the next.
        state.Buttons[0] |= m_Missed.HasClick && wasHere && Raylib.IsCursorOnScreen() && !Input.Previous.Buttons[0];
        ReadKeys(state);
        ReadTyped(state);
        ReadFingers(state);
    }

    private static void ReadKeys(InputState state)
    {
        foreach ((Key key, KeyboardKey physical) in s_Keys)
        {
            if (Raylib.IsKeyDown(physical))
                state.Held.Add(key);
            if (Raylib.IsKeyPressedRepeat(physical))
                state.Pressed.Add(key);
        }

        // Includes keys that were released again within the frame.
        for (int pressed; (pressed = Raylib.GetKeyPressed()) != 0;)
        {
            Key key = Array.Find(s_Keys, known => (int)known.Physical == pressed).Key;
            state.Pressed.Add(key);
            state.Held.Add(key);
        }
    }

    private void ReadTyped(InputState state)
    {
        m_Typed.Clear();
        for (int letter; (letter = Raylib.GetCharPressed()) != 0;)
            m_Typed.Append(new Rune(letter));
        if (m_Typed.Length > 0)
            state.Typed = m_Typed.ToString();
    }

    private static void ReadFingers(InputState state)
    {
        for (int i = 0; i < Raylib.GetTouchPointCount(); i++)
            state.Fingers.Add((Raylib.GetTouchPointId(i), ToPixels(Raylib.GetTouchPosition(i))));
        if (state.Fingers.Count == 0)
            return;
        state.Position = state.Fingers[0].Position;
        state.Buttons[0] = true;
    }

    /// <summary>Window coordinates start at the top left and, on macOS, are in points rather than pixels.</summary>
    private static Vector2 ToPixels(Vector2 point)
    {
        float scale = OperatingSystem.IsMacOS() ? (float)Window.Width / Raylib.GetScreenWidth() : 1;
        return new Vector2(point.X * scale, Window.Height - point.Y * scale);
    }
}
