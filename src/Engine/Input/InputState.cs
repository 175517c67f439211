namespace Ironvale.Engine;

/// <summary>What hand and keyboard do in one frame, whoever tells it.</summary>
internal sealed class InputState
{
    public const int BUTTONS = 3;

    /// <summary>Pixels from the lower left corner.</summary>
    public Vector2 Position;

    /// <summary>In notches; positive is away from the player.</summary>
    public float Wheel;

    public string Typed = "";

    public bool IsUnfocused;

    public bool[] Buttons { get; } = new bool[BUTTONS];

    /// <summary>Those that are down.</summary>
    public HashSet<Key> Held { get; } = [];

    /// <summary>Those that went down, and those that are held long enough to repeat.</summary>
    public HashSet<Key> Pressed { get; } = [];

    /// <summary>Fingers and their places; empty where there is no touch screen.</summary>
    public List<(int Id, Vector2 Position)> Fingers { get; } = [];

    /// <summary>Keeps the place of the pointer and lets everything else go.</summary>
    public void Clear()
    {
        Wheel = 0;
        IsUnfocused = false;
        Typed = "";
        Array.Clear(Buttons);
        Held.Clear();
        Pressed.Clear();
        Fingers.Clear();
    }
}
