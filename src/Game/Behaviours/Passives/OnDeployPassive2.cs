namespace Ironvale.Game;

/// <summary>Pushes passives onto its own unit once, as soon as the unit has arrived.</summary>
public class OnDeployPassive2 : Passive2
{
    [Authored] private TunablePassiveReference[] m_ApplyPassives = [];

    public override Priority ActionPriority => Priority.Skill;

    protected override void OnInitialize() => m_ApplyPassives.InstantiateAll(GetTunableHandle());

    protected override void OnBegin()
    {
        m_ApplyPassives.PushAll(m_Unit);
        SetAllowed(false);
    }
}
