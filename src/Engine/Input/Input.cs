namespace Ironvale.Engine;

/// <summary>
/// Reads what the player does, once a frame. <see cref="Pointer"/> and <see cref="Keys"/> show it to the game.
/// </summary>
public static class Input
{
    private static ScriptedInput? s_Script;

    /// <summary>Plays in place of the player. From its first use on, hand and keyboard are no longer asked.</summary>
    public static ScriptedInput Inject => s_Script ??= new ScriptedInput();

    internal static InputState State { get; private set; } = new();

    internal static InputState Previous { get; private set; } = new();

    internal static void Update()
    {
        (State, Previous) = (Previous, State);
        State.Clear();
        State.Position = Previous.Position;
        IInputSource? source = s_Script != null ? s_Script : Window.IsOpen ? WindowInput.Instance : null;
        source?.Read(State);
        Pointer.Update();
        Keys.Update();
        if (Keys.Down(Key.F11) || IsFullScreenShortcut)
            Display.FullScreen = !Display.FullScreen;
    }

    internal static bool IsFullScreenShortcut => Keys.Held(Key.Alt) && Keys.Down(Key.Enter);

    internal static void Reset()
    {
        s_Script = null;
        (State, Previous) = (new InputState(), new InputState());
        Pointer.Reset();
    }
}
