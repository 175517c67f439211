namespace Ironvale.Game;

/// <summary>A death that gives the survivors of the unit's squad a passive.</summary>
public sealed class MemberDeathAction2 : DeathAction2
{
    [Authored] private TunablePassiveReference m_PassiveOnDeath = new();

    protected override void OnBegin()
    {
        base.OnBegin();
        if (m_Unit.GetSquad() < 0 || m_PassiveOnDeath.Instantiate(GetTunableHandle()) is not { } passive)
            return;
        foreach (Unit member in UnitManager.Get()!.GetSquad(m_Unit.GetSquad()))
            member.PushPassive(passive);
    }
}
