namespace Ironvale.Engine;

/// <summary>Polls input once per frame. The game reads it through <see cref="Pointer"/> and <see cref="Keys"/>.</summary>
public static class Input
{
    private static ScriptedInput? s_Script;

    /// <summary>Scripted input. After its first use, real input is ignored.</summary>
    public static ScriptedInput Inject => s_Script ??= new ScriptedInput();

    internal static InputState State { get; private set; } = new();

    internal static InputState Previous { get; private set; } = new();

    internal static void Update()
    {
        (State, Previous) = (Previous, State);
        State.Clear();
        State.Position = Previous.Position;
        IInputSource? source = s_Script;
        if (source == null && Window.IsOpen)
            source = WindowInput.Instance;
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
        State = new InputState();
        Previous = new InputState();
        Pointer.Reset();
    }
}
