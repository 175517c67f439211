namespace Ironvale.Engine;

/// <summary>The keyboard state in this frame.</summary>
public static class Keys
{
    private static bool s_IsBackPostponed;

    /// <summary>The text typed in this frame, in any script.</summary>
    public static string Typed => Input.State.Typed;

    /// <summary>Whether Escape was pressed and has not been consumed yet.</summary>
    public static bool BackKey { get; private set; }

    /// <summary>Whether the key was pressed or auto-repeated in this frame.</summary>
    public static bool Pressed(Key key) => Input.State.Pressed.Contains(key);

    /// <summary>Whether the key was pressed in this frame, ignoring auto-repeat.</summary>
    public static bool Down(Key key) => Pressed(key) && !Input.Previous.Held.Contains(key);

    public static bool Held(Key key) => Input.State.Held.Contains(key);

    /// <summary>Consumes <see cref="BackKey"/>, so that no other handler sees it.</summary>
    /// <returns>False if it was not pressed or is already consumed.</returns>
    public static bool ConsumeBack()
    {
        bool wasThere = BackKey;
        BackKey = false;
        return wasThere;
    }

    /// <summary>Withdraws the press in this frame and offers it again in the next, when what is in its way may have gone.</summary>
    public static void PostponeBack() => s_IsBackPostponed = ConsumeBack();

    internal static void Update()
    {
        BackKey = Down(Key.Escape) || s_IsBackPostponed;
        s_IsBackPostponed = false;
    }
}
