namespace Ironvale.Game;

/// <summary>A keyframed camera path.</summary>
/// <remarks>Unused: no scene plays a camera path.</remarks>
public sealed class CameraAnimationSequence : DataAsset
{
    public string m_BoneName = "";

    /// <summary>In increasing time.</summary>
    public List<CameraAnimationKeyframe> m_Keyframes = [];

    public float Duration => m_Keyframes[^1].m_FrameValue;

    public string GetBoneName() => m_BoneName;

    /// <param name="t">0 at the start, 1 at the end. A time outside the keyframes gives the last one.</param>
    public CameraAnimationKeyframe Interpolate(float t)
    {
        float time = Duration * t;
        for (int i = 0; i + 1 < m_Keyframes.Count; i++)
        {
            CameraAnimationKeyframe from = m_Keyframes[i], to = m_Keyframes[i + 1];
            if (time < from.m_FrameValue || time > to.m_FrameValue)
                continue;
            float share = (time - from.m_FrameValue) / (to.m_FrameValue - from.m_FrameValue);
            return new CameraAnimationKeyframe(
                (int)Maths.Lerp(from.m_FOV, to.m_FOV, share),
                Maths.Lerp(from.m_Position, to.m_Position, share),
                Maths.ToEuler(Maths.Blend(from.GetRotation(), to.GetRotation(), share)));
        }

        return m_Keyframes[^1] with { m_FrameValue = 0 };
    }
}
