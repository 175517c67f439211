namespace Ironvale.Engine;

/// <summary>A button of the pointer in this frame.</summary>
/// <param name="Down">It went down.</param>
/// <param name="Held">It is down.</param>
/// <param name="Up">It was let go.</param>
public readonly record struct ButtonState(bool Down, bool Held, bool Up);
