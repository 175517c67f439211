namespace Ironvale.Engine;

/// <summary>States of which one is current. A later layer covers the movement of those before it.</summary>
/// <param name="Joints">The joints it may move, together with all below them; empty means all.</param>
/// <param name="States">The first one is where the layer starts.</param>
/// <param name="Transitions">Those from any state first.</param>
public sealed record AnimatorLayer(
    string Name, float Weight, string[] Joints, AnimatorState[] States, AnimatorTransition[] Transitions);
