namespace Ironvale.Game;

/// <summary>Earns one action point for each enemy building that falls.</summary>
public class ExtraAPPassive2 : BountyPassive
{
    protected override int GetBounty(Unit building) => BraskUtil.IsEnemy(m_Unit, building) ? 1 : 0;
}
