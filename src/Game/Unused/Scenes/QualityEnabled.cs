namespace Ironvale.Game;

/// <summary>Activates its object only at a sufficient quality level.</summary>
/// <remarks>Unused: no scene carries it.</remarks>
public sealed class QualityEnabled : Behaviour
{
    public DeviceQuality m_RequiredQuality = DeviceQuality.High;

    /// <summary>Deactivates it at higher levels too.</summary>
    public bool m_UseExactQuality;

    protected override void WhenCreated() => Object.Active = m_UseExactQuality
        ? QualityManager.GetQuality() == m_RequiredQuality
        : QualityManager.GetQuality() >= m_RequiredQuality;
}
