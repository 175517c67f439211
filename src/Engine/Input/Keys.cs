namespace Ironvale.Engine;

/// <summary>The keyboard in this frame.</summary>
public static class Keys
{
    /// <summary>What was written, in any script.</summary>
    public static string Typed => Input.State.Typed;

    /// <summary>Escape went down and nobody has acted on it yet.</summary>
    public static bool BackKey { get; private set; }

    /// <summary>Went down in this frame, or is held and repeats.</summary>
    public static bool Pressed(Key key) => Input.State.Pressed.Contains(key);

    /// <summary>Went down in this frame. For what shall happen once, however long the key is held.</summary>
    public static bool Down(Key key) => Pressed(key) && !Input.Previous.Held.Contains(key);

    public static bool Held(Key key) => Input.State.Held.Contains(key);

    /// <summary>Whoever acts on <see cref="BackKey"/> takes it away from the others.</summary>
    /// <returns>False when it was not there to take.</returns>
    public static bool ConsumeBack()
    {
        bool wasThere = BackKey;
        BackKey = false;
        return wasThere;
    }

    internal static void Update() => BackKey = Down(Key.Escape);
}
