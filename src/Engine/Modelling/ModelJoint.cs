namespace Ironvale.Engine;

/// <summary>A movable part of a model, with its rest pose relative to its parent (−1 for a root).</summary>
public sealed record ModelJoint(string Name, int Parent, Vector3 Position, Quaternion Rotation);
