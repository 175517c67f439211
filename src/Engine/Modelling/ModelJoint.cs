namespace Ironvale.Engine;

/// <summary>A part of a model that can move on its own, with its rest pose relative to its parent (−1 = none).</summary>
public sealed record ModelJoint(string Name, int Parent, Vector3 Position, Quaternion Rotation);
