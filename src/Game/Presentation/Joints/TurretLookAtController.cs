namespace Ironvale.Game;

/// <summary>Points the aiming joints of a unit's model at the unit's target.</summary>
public sealed class TurretLookAtController : Behaviour
{
    /// <summary>When set, the joints only follow while the unit's copy of this passive is allowed.</summary>
    public Passive2? m_ActivateWithPassive2;

    /// <summary>A joint that is made to swivel. Generated models have no components on their joints.</summary>
    public string m_TurretJoint = "";

    /// <summary>Degrees per second.</summary>
    public float m_TurretSpeed = 240;

    private readonly List<JointLookAtBehaviour> m_LookAtBehaviours = [];
    private Unit? m_Unit;
    private Passive2? m_PassiveInstance;

    public void InitializeMSG(Unit unit)
    {
        m_Unit = unit;
        if (m_ActivateWithPassive2.Exists())
            m_PassiveInstance = unit.GetProcessor().GetProcessFromSource<Passive2>(m_ActivateWithPassive2);
        if (Transform.FindDeep(m_TurretJoint)?.Object.Add<JointLookAtBehaviour>() is { } turret)
        {
            turret.m_Speed = m_TurretSpeed;
            turret.m_Pitch = 0;
            turret.m_Roll = 0;
        }
        Object.CollectBelow(m_LookAtBehaviours);
    }

    protected override void EachFrame()
    {
        if (m_PassiveInstance is { IsAllowed: false })
            return;
        if (m_Unit?.IsSwitchedOff() == true)
        {
            // A turret that is switched off must not go on watching its target.
            m_LookAtBehaviours.ForEach(static joint => joint.m_LookAtTarget = null);
            return;
        }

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
