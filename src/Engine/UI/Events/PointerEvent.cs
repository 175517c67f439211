namespace Ironvale.Engine;

/// <summary>What the pointer does to something on a canvas. One object goes through a press from beginning to end.</summary>
public sealed class PointerEvent
{
    /// <summary>Pixels from the lower left corner.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Movement since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where the button went down.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Notches of the wheel; positive is away from the player.</summary>
    public float Wheel { get; internal set; }

    /// <summary>The topmost thing under the pointer.</summary>
    public SceneObject? Target { get; internal set; }

    /// <summary>Where it was pressed.</summary>
    public SceneObject? Pressed { get; internal set; }

    public bool IsDragging { get; internal set; }

    internal bool IsClickCancelled { get; private set; }

    /// <summary>Letting go is no click any more: what was meant is the drag.</summary>
    public void CancelClick() => IsClickCancelled = true;
}
