namespace Ironvale.Game;

/// <summary>A speed change for troops and heroes on foot, immune or not.</summary>
public sealed class RagePassive2 : ScaleSpeedPassive2
{
    public override bool CanBeginPassive() => BraskUtil.IsHuman(m_Unit) && !m_Unit.IsInVehicle();
}
