namespace Ironvale.Game;

/// <summary>Earns action points for each building that falls, also for one that was hacked.</summary>
public class APOnDeathPassive2 : BountyPassive
{
    [Authored] private int m_APAmountOnDeath = 1;

    public void TuneAPAmountOnDeath(int points) => m_APAmountOnDeath = points;

    protected override int GetBounty(Unit building) => m_APAmountOnDeath;
}
