namespace Ironvale.Engine;

/// <summary>The pointer and keyboard state of one frame, from any source.</summary>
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

    /// <summary>The keys that are down.</summary>
    public HashSet<Key> Held { get; } = [];

    /// <summary>The keys pressed in this frame, including auto-repeats.</summary>
    public HashSet<Key> Pressed { get; } = [];

    /// <summary>The touches and their positions; empty without a touch screen.</summary>
    public List<(int Id, Vector2 Position)> Fingers { get; } = [];

    /// <summary>Clears everything except the pointer position.</summary>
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
