namespace Ironvale.Engine;

/// <summary>A moment of a state, as part of a layer's pose.</summary>
/// <param name="Tracks">By joint, null for those that the clip leaves alone; null if the state shows nothing.</param>
/// <param name="Place">0 at the clip's start, 1 at its end.</param>
internal readonly record struct StatePose(ClipJoint?[]? Tracks, float Place, float Share);
