namespace Ironvale.Engine;

/// <summary>A graphic as it stands in the present picture.</summary>
/// <param name="Graphic">May be gone by the time somebody asks.</param>
/// <param name="State">What holds at its place.</param>
/// <param name="Matrix">From its own rectangle to the world.</param>
/// <param name="Bounds">Pixels that it covers.</param>
internal readonly record struct StageElement(Graphic Graphic, StageState State, Matrix4x4 Matrix, Rect Bounds)
{
    public bool IsVisible => State.Alpha > 0 && Graphic.Mesh.Indices.Length > 0 && Bounds.Overlaps(State.Clip);

    /// <summary>Whether the pointer meets it here.</summary>
    public bool IsHit(Vector2 point) =>
        Graphic.TouchTarget && State.TakesTouches && Graphic.IsRunning && State.Clip.Contains(point)
        && Graphic.Rect.ToLocal(point, State.Canvas) is { } place && Graphic.Rect.Rect.Contains(place);
}
