namespace Ironvale.Game;

/// <summary>An object that is there only on devices that are fast enough.</summary>
public sealed class QualityEnabled : Behaviour
{
    public DeviceQuality m_RequiredQuality = DeviceQuality.High;

    /// <summary>Not on better ones either.</summary>
    public bool m_UseExactQuality;

    protected override void WhenCreated() => Object.Active = m_UseExactQuality
        ? QualityManager.GetQuality() == m_RequiredQuality
        : QualityManager.GetQuality() >= m_RequiredQuality;
}
