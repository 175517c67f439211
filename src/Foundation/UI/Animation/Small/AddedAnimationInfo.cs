namespace Ironvale.Game;

/// <summary>An animation that a figure plays after its first one.</summary>
public sealed class AddedAnimationInfo
{
    [Authored] public string AnimationName { get; set; } = "";
    [Authored] public bool Loop { get; set; }

    /// <summary>Has no effect: a figure starts a queued animation as soon as the previous one ends.</summary>
    [Authored] public float TimingOffset { get; set; }
}
