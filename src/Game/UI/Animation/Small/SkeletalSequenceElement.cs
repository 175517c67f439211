namespace Ironvale.Game;

/// <summary>A figure that appears at a time of a sequence, with everything it plays.</summary>
public sealed class SkeletalSequenceElement
{
    /// <summary>Has a component that is an <see cref="IFigure"/>.</summary>
    [Authored] public SceneObject? Target { get; set; }

    [Authored] public float Timing { get; set; }
    [Authored] public string InitialSkinName { get; set; } = "";
    [Authored] public string InitialAnimationName { get; set; } = "";
    [Authored] public AddedAnimationInfo[] AddedAnimations { get; set; } = [];
}
