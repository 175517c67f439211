namespace Ironvale.Engine;

/// <summary>A finger on the screen.</summary>
/// <param name="Id">Constant for the duration of the touch.</param>
/// <param name="Position">Pixels from the lower left corner.</param>
/// <param name="Phase">What it did in this frame.</param>
public readonly record struct Touch(int Id, Vector2 Position, TouchPhase Phase);
