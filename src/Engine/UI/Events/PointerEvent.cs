namespace Ironvale.Engine;

/// <summary>The data of a UI pointer event. The same instance is used from press to release.</summary>
public sealed class PointerEvent
{
    /// <summary>Pixels from the lower left corner.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Movement since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where the button was pressed.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Notches of the wheel; positive is away from the player.</summary>
    public float Wheel { get; internal set; }

    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? Target { get; internal set; }

    /// <summary>The object that was pressed.</summary>
    public SceneObject? Pressed { get; internal set; }

    public bool IsDragging { get; internal set; }

    internal bool IsClickCancelled { get; private set; }

    /// <summary>Prevents the release from counting as a click, for instance because the gesture is a drag.</summary>
    public void CancelClick() => IsClickCancelled = true;
}
