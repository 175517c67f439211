namespace Ironvale.Engine;

/// <summary>Thrown when a step of a walk fails.</summary>
public sealed class WalkException(string reason) : Exception(reason);
