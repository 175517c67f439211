namespace Ironvale.Game;

/// <summary>An animation that a figure plays after its first one.</summary>
public sealed class AddedAnimationInfo
{
    [Authored] public string AnimationName { get; set; } = "";
    [Authored] public bool Loop { get; set; }
    [Authored] public float TimingOffset { get; set; }
}
