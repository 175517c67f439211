namespace Ironvale.Game;

/// <summary>Pushes passives onto its own unit once, as soon as the unit has arrived.</summary>
public class OnDeployPassive2 : Passive2
{
    [Authored] private TunablePassiveReference[] m_ApplyPassives = [];

    /// <summary>An order that cuts the landing short must not put it off until the unit has got there.</summary>
    public override Priority ActionPriority => Priority.ForceMove;

    public override bool CanBeginPassive() => m_Unit.GetCurrentAction()?.GetPriority() != Priority.Intro;

    protected override void OnInitialize() => m_ApplyPassives.InstantiateAll(GetTunableHandle());

    protected override void OnBegin()
    {
        m_ApplyPassives.PushAll(m_Unit);
        SetAllowed(false);
    }
}
