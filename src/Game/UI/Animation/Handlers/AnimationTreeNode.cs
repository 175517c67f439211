namespace Ironvale.Game;

/// <summary>When a handler starts one of its children.</summary>
public sealed class AnimationTreeNode : AnimationMoment, IComparable<AnimationTreeNode>
{
    [Authored]
    public UIBaseAnimationHandler? Handler { get; set; }

    /// <summary>By time, what waits for the end last; then by name.</summary>
    public int CompareTo(AnimationTreeNode? other)
    {
        if (other == null)
            return 1;
        int times = Rank.CompareTo(other.Rank);
        return times != 0 ? times : string.CompareOrdinal(Name, other.Name);
    }

    private protected override void Act() => Handler?.PlayAnimation();
}
