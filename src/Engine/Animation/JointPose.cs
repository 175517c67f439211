/*
 * Holds a joint's offset from rest and blends two such offsets part by part.
 */
namespace Ironvale.Engine;

/// <summary>A joint's transform relative to its rest pose.</summary>
public readonly record struct JointPose(Vector3 Move, Quaternion Turn, Vector3 Scale)
{
    public static JointPose Rest { get; } = new(Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>
    /// A share of 1 or more returns the target itself, without interpolation.
    /// </summary>
    public static JointPose Blend(in JointPose from, in JointPose to, float share) => share >= 1 ? to : new(
        Vector3.Lerp(from.Move, to.Move, share),
        Quaternion.Lerp(from.Turn, to.Turn, share),
        Vector3.Lerp(from.Scale, to.Scale, share));
}
