namespace Ironvale.Engine;

/// <summary>What holds for everything below a place in the tree.</summary>
internal readonly record struct StageState(Canvas Canvas, float Scale)
{
    public float Alpha { get; init; } = 1;

    /// <summary>Pixels of the screen.</summary>
    public Rect Clip { get; init; } = new(-1e6f, -1e6f, 2e6f, 2e6f);

    /// <summary>The shape that cuts everything out, with the place of its rectangle in pixels.</summary>
    public (Sprite Sprite, Rect Place)? Shape { get; init; }

    public bool TakesTouches { get; init; } = true;

    /// <summary>Below a control that can't be used now.</summary>
    public bool IsDisabled { get; init; }

    /// <summary>Pixels by which pressed buttons carry their labels along.</summary>
    public Vector2 Shift { get; init; }
}
