namespace Ironvale.Engine;

/// <summary>The animation of one joint in a clip, sampled at even intervals.</summary>
/// <param name="Name">Name of the joint, or its path from the animator's object.</param>
/// <param name="Poses">At least two, the last one at the clip's end.</param>
public sealed record ClipJoint(string Name, JointPose[] Poses)
{
    /// <param name="share">0 at the clip's start, 1 at its end.</param>
    public JointPose At(float share)
    {
        float place = Math.Clamp(share, 0, 1) * (Poses.Length - 1);
        int before = Math.Min((int)place, Poses.Length - 2);
        return JointPose.Blend(Poses[before], Poses[before + 1], place - before);
    }
}
