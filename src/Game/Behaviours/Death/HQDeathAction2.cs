namespace Ironvale.Game;

/// <summary>The fall of the headquarters, whose animation event ends the battle. The ruin is neither faded nor destroyed.</summary>
public sealed class HQDeathAction2 : DeathAction2
{
    private bool m_DoThisOnce = true;

    protected override void OnBegin()
    {
        if (m_StateName.Length > 0)
            VictoryConditions.Get()?.StartHQDeath();
        base.OnBegin();
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (!m_DoThisOnce || VictoryConditions.Get() is not { } victory)
            return;
        m_DoThisOnce = false;
        victory.EndHQDeath();
    }
}
