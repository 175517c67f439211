namespace Ironvale.Engine;

/// <summary>A movable part of a model, with its rest pose relative to its parent (−1 for a root).</summary>
public sealed record ModelJoint(string Name, int Parent, Vector3 Position, Quaternion Rotation)
{
    /// <summary>The moods of one face. Those that it doesn't show are so small that they lie inside the head.</summary>
    public const string CALM = "bn_calm01", JOY = "bn_joy01", HURT = "bn_hurt01";

    /// <summary>The largest scale at which nobody sees the part, as it lies inside another one.</summary>
    public float BuriedScale { get; } = Name switch
    {
        CALM => .75f,
        JOY or HURT => 1.5f,
        _ => 0,
    };
}
