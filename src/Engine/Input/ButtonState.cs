namespace Ironvale.Engine;

/// <summary>The state of a pointer button in this frame.</summary>
/// <param name="Down">Pressed in this frame.</param>
/// <param name="Held">Currently down.</param>
/// <param name="Up">Released in this frame.</param>
public readonly record struct ButtonState(bool Down, bool Held, bool Up);
