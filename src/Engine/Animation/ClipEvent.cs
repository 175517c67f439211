namespace Ironvale.Engine;

/// <summary>A method that is called on the animator's object at a given time in a clip.</summary>
public sealed record ClipEvent(float Time, string Method, object? Argument);
