namespace Ironvale.Engine;

/// <summary>A step of a walk could not be done, and why.</summary>
internal sealed class WalkException(string reason) : Exception(reason);
