namespace Ironvale.Game;

/// <summary>Points the aiming joints of a unit's model at the unit's target.</summary>
public sealed class TurretLookAtController : Behaviour
{
    /// <summary>When set, the joints only follow while the unit's copy of this passive is allowed.</summary>
    public Passive2? m_ActivateWithPassive2;

    private readonly List<JointLookAtBehaviour> m_LookAtBehaviours = [];
    private Unit? m_Unit;
    private Passive2? m_PassiveInstance;

    public void InitializeMSG(Unit unit)
    {
        m_Unit = unit;
        if (m_ActivateWithPassive2.Exists())
            m_PassiveInstance = unit.GetProcessor().GetProcessFromSource<Passive2>(m_ActivateWithPassive2);
        Object.CollectBelow(m_LookAtBehaviours);
    }

    protected override void EachFrame()
    {
        if (m_PassiveInstance is { IsAllowed: false })
            return;
        Transform? aim = m_Unit?.GetTarget() is { } target && BraskUtil.IsValidTarget(target) ? target.GetTransform() : null;
        foreach (JointLookAtBehaviour joint in m_LookAtBehaviours)
        {
            if (aim == null)
                joint.DisableLookAt();
            else
                joint.LookAtTarget(aim);
        }
    }
}
