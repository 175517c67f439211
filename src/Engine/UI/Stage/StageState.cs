namespace Ironvale.Engine;

/// <summary>The state that UI elements inherit from their ancestors.</summary>
internal readonly record struct StageState(Canvas Canvas, float Scale)
{
    public float Alpha { get; init; } = 1;

    /// <summary>In screen pixels.</summary>
    public Rect Clip { get; init; } = new(-1e6f, -1e6f, 2e6f, 2e6f);

    /// <summary>The mask sprite and its rectangle in pixels.</summary>
    public (Sprite Sprite, Rect Place)? Shape { get; init; }

    public bool TakesTouches { get; init; } = true;

    /// <summary>Whether it is inside a disabled control.</summary>
    public bool IsDisabled { get; init; }

    /// <summary>The pixel offset that pressed buttons apply to their labels.</summary>
    public Vector2 Shift { get; init; }
}
