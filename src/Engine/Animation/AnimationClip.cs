namespace Ironvale.Engine;

/// <summary>A keyframed animation of a joint hierarchy.</summary>
public sealed class AnimationClip : EngineObject
{
    /// <summary>In seconds.</summary>
    public required float Length { get; init; }

    public ClipJoint[] Joints { get; init; } = [];

    public ClipSwitch[] Switches { get; init; } = [];

    /// <summary>Sorted by time.</summary>
    public ClipEvent[] Events { get; init; } = [];
}
