namespace Ironvale.Engine;

/// <summary>A finger on the screen.</summary>
/// <param name="Id">Stays the same as long as the finger does.</param>
/// <param name="Position">Pixels from the lower left corner.</param>
/// <param name="Phase">What it did in this frame.</param>
public readonly record struct Touch(int Id, Vector2 Position, TouchPhase Phase);
