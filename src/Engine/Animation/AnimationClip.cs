namespace Ironvale.Engine;

/// <summary>A piece of movement for a tree of joints.</summary>
public sealed class AnimationClip : EngineObject
{
    /// <summary>Seconds.</summary>
    public required float Length { get; init; }

    public ClipJoint[] Joints { get; init; } = [];

    public ClipSwitch[] Switches { get; init; } = [];

    /// <summary>In the order of their times.</summary>
    public ClipEvent[] Events { get; init; } = [];
}
