namespace Ironvale.Engine;

/// <summary>What a layer shows: a state, or the blend of two.</summary>
/// <param name="Mask">The joints that it may animate; null means all.</param>
internal readonly record struct LayerPose(StatePose Current, StatePose Next, float Weight, bool[]? Mask)
{
    /// <summary>Blends the layer over the joint's pose in the layers below.</summary>
    public JointPose Cover(in JointPose below, int joint)
    {
        if (Weight <= 0 || Mask?[joint] == false)
            return below;
        return (Current.Tracks?[joint], Next.Tracks?[joint]) switch
        {
            (null, null) => below,
            ({ } track, null) => JointPose.Blend(below, track.At(Current.Place), Current.Share * Weight),
            (null, { } track) => JointPose.Blend(below, track.At(Next.Place), Next.Share * Weight),
            ({ } current, { } next) => CoverWithBoth(below, current.At(Current.Place), next.At(Next.Place)),
        };
    }

    private JointPose CoverWithBoth(in JointPose below, in JointPose current, in JointPose next)
    {
        float shares = Current.Share + Next.Share;
        return JointPose.Blend(below, JointPose.Blend(current, next, Next.Share / shares), Math.Min(1, shares) * Weight);
    }
}
