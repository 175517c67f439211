namespace Ironvale.Engine;

/// <summary>One state of an animator layer.</summary>
public sealed record AnimatorState(string Name, AnimationClip? Clip, float Speed, bool Loops, StateBehaviour[] Behaviours)
{
    /// <summary>A state without a clip counts as one second long.</summary>
    private const float EMPTY_LENGTH = 1;

    public int Hash { get; } = NameId.Of(Name);

    public float Length => Clip?.Length ?? EMPTY_LENGTH;
}
