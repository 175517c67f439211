namespace Ironvale.Game;

/// <summary>What a figure plays after its first movement.</summary>
public sealed class AddedAnimationInfo
{
    [Authored] public string AnimationName { get; set; } = "";
    [Authored] public bool Loop { get; set; }
    [Authored] public float TimingOffset { get; set; }
}
