namespace Ironvale.Engine;

/// <summary>Simulates pointer and keyboard input. Each command takes one frame.</summary>
public sealed class ScriptedInput : IInputSource
{
    private readonly Queue<Action<InputState>> m_Commands = new();
    private readonly bool[] m_Buttons = new bool[InputState.BUTTONS];
    private Vector2 m_Position;

    /// <summary>Whether commands are still queued.</summary>
    public bool IsBusy => m_Commands.Count > 0;

    /// <param name="position">Pixels from the lower left corner.</param>
    public void Move(Vector2 position) => m_Commands.Enqueue(_ => m_Position = position);

    public void Press(int button = 0) => m_Commands.Enqueue(_ => m_Buttons[button] = true);

    public void Release(int button = 0) => m_Commands.Enqueue(_ => m_Buttons[button] = false);

    public void Click(Vector2 position)
    {
        Move(position);
        Press();
        Release();
    }

    /// <param name="notches">Positive is away from the player.</param>
    public void Wheel(float notches) => m_Commands.Enqueue(state => state.Wheel = notches);

    public void Type(string text) => m_Commands.Enqueue(state => state.Typed = text);

    /// <summary>Presses a key for one frame.</summary>
    /// <param name="key">The key to press.</param>
    /// <param name="with">Modifier keys to hold.</param>
    public void Press(Key key, params Key[] with) => m_Commands.Enqueue(state =>
    {
        state.Pressed.Add(key);
        state.Held.Add(key);
        state.Held.UnionWith(with);
    });

    void IInputSource.Read(InputState state)
    {
        if (m_Commands.TryDequeue(out Action<InputState>? order))
            order(state);
        state.Position = m_Position;
        m_Buttons.CopyTo(state.Buttons, 0);
    }
}
