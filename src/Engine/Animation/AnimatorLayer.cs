namespace Ironvale.Engine;

/// <summary>A set of states, one of which is current. Later layers override earlier ones.</summary>
/// <param name="Joints">The joints it may animate, including their descendants; empty means all.</param>
/// <param name="States">The first one is the default state.</param>
/// <param name="Transitions">Any-state transitions come first.</param>
public sealed record AnimatorLayer(
    string Name, float Weight, string[] Joints, AnimatorState[] States, AnimatorTransition[] Transitions)
{
    /// <summary>Whether it is only shown on demand, over what the object does.</summary>
    public bool IsOverlay => Weight == 0;

    /// <summary>The transitions that may open without any change of a parameter.</summary>
    public AnimatorTransition[] TimedTransitions { get; } = [.. Transitions.Where(static transition => transition.Exit != null)];
}
