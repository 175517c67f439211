namespace Ironvale.Engine;

/// <summary>A graphic as it appears in the current frame.</summary>
/// <param name="Graphic">May have been destroyed since.</param>
/// <param name="State">The state it inherits.</param>
/// <param name="Matrix">From local space to world space.</param>
/// <param name="Bounds">The screen pixels it covers.</param>
internal readonly record struct StageElement(Graphic Graphic, StageState State, Matrix4x4 Matrix, Rect Bounds)
{
    /// <summary>A graphic destroyed since has released its texture, and would be drawn as a white rectangle.</summary>
    public bool IsVisible => Graphic.Exists() && State.Alpha > 0 && Graphic.Mesh.Indices.Length > 0 && Bounds.Overlaps(State.Clip);

    /// <summary>Whether the pointer hits it at this point.</summary>
    public bool IsHit(Vector2 point) =>
        Graphic.TouchTarget && State.TakesTouches && Graphic.IsRunning && State.Clip.Contains(point)
        && Graphic.Rect.ToLocal(point, State.Canvas) is { } place && Graphic.Rect.Rect.Contains(place);
}
