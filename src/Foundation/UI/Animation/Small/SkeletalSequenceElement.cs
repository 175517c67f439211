namespace Ironvale.Game;

/// <summary>A figure that appears at a given time in a sequence, with its animations.</summary>
public sealed class SkeletalSequenceElement
{
    /// <summary>Has a <see cref="SpriteFigure"/>.</summary>
    [Authored] public SceneObject? Target { get; set; }

    [Authored] public float Timing { get; set; }
    [Authored] public string InitialSkinName { get; set; } = "";
    [Authored] public string InitialAnimationName { get; set; } = "";
    [Authored] public AddedAnimationInfo[] AddedAnimations { get; set; } = [];
}
