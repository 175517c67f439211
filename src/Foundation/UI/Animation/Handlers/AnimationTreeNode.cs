namespace Ironvale.Game;

/// <summary>The time at which a handler starts one of its children.</summary>
public sealed class AnimationTreeNode : AnimationMoment, IComparable<AnimationTreeNode>
{
    [Authored]
    public UIBaseAnimationHandler? Handler { get; set; }

    /// <summary>Sorts by time, with those at the end last; then by name.</summary>
    public int CompareTo(AnimationTreeNode? other)
    {
        if (other == null)
            return 1;
        int times = Rank.CompareTo(other.Rank);
        return times != 0 ? times : string.CompareOrdinal(Name, other.Name);
    }

    private protected override void Act() => Handler?.PlayAnimation();
}
