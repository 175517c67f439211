namespace Ironvale.Engine;

/// <summary>The keys that the game uses. Left and right variants count as one.</summary>
public enum Key
{
    None,
    Escape,
    Enter,
    Tab,
    Space,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    PageUp,
    PageDown,
    Shift,
    Control,
    Alt,
    A,
    C,
    V,
    X,
    F1,
    F2,
    F3,
    F5,
    F11,
}
