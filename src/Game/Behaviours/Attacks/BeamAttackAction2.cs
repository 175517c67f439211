/*
 * Burns one target with repeated small hits for as long as it stays a valid enemy within reach.
 * Beginning the action restarts the charge and the hit timer, and the animator event then switches
 * the beam on. From there each update advances the charge before it deals damage, so a hit in the
 * frame that completes the charge already has the stronger share. Turning and joint aiming run in
 * every update, even before the beam is on.
 */
namespace Ironvale.Game;

/// <summary>A continuous beam on one target that grows stronger once it has charged.</summary>
public sealed class BeamAttackAction2 : AnimatorAction2
{
    /// <summary>Seconds between two hits.</summary>
    public const float HIT_INTERVAL = 0.5f;

    /// <summary>A running beam follows its target this far out of range, so that one step does not cost the charge.</summary>
    private const float HOLD_DISTANCE = 1;

    /// <summary>The share of the card's damage per second while charging.</summary>
    public float t_PercentDPS = 0.5f;
    public float t_ChargedPercentDPS = 1.5f;
    public float t_ChargeTimeSec = 2;

    /// <summary>The trigger that is set when the charge completes.</summary>
    [Authored, AnimatorState] private string m_ChargedStateName = "";
    [Authored] private float m_DPS = 10;
    [Authored] private AttackProperties m_AttackProperties;
    [Authored] private MovementElement m_TargetElement = MovementElement.Both;
    [Authored] private float m_Range = 5;
    [Authored] private float m_Arc = -1;
    [Authored, Joint] private string m_ArcTestLocator = "";
    [Authored] private float m_RotationSpeed = -1;

    private List<JointLookAtBehaviour> m_LookAtBehaviours = [];
    private Transform m_ArcTestTransform = null!;
    private float m_ChargeTimer = -1;
    private float m_Timer;
    private bool m_BeamOn;

    public override Priority ActionPriority => Priority.Higher;

    public override float EngageDistance => m_Range;

    public override bool AllowTargeting => true;

    public void TuneDPS(float dps) => m_DPS = dps;

    public void TuneAtkType(AttackProperties properties) => m_AttackProperties |= properties;

    public void TuneAtkRng(float range) => m_Range = range;

    public override bool CanSwitchAction() => true;

    public override bool CanDoAction(Unit? target) =>
        IsLivingEnemy(target) && BraskUtil.CanPathToElement(m_TargetElement, target.GetCurrentElement())
        && BraskUtil.UnitsInRange(m_Unit, target, m_Range) && FiringArc.Contains(m_ArcTestTransform, m_Arc, target);

    /// <summary>
    /// Looser than the test for starting: arc and element are not checked again, and with a range
    /// of 5 the beam holds out to 6.
    /// </summary>
    public override bool IsActionDone() =>
        GetTarget() is not { } target || !BraskUtil.IsValidTarget(target) || BraskUtil.IsAlly(m_Unit, target)
        || !BraskUtil.UnitsInRange(m_Unit, target, m_Range + HOLD_DISTANCE);

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_ArcTestTransform = FindJoint(m_ArcTestLocator);
        m_LookAtBehaviours = GetObject().GetAllBelow<JointLookAtBehaviour>();
        // The card replaces the authored damage and range, so tuned values last only when set
        // afterwards.
        m_DPS = m_Unit.GetData().m_DPS;
        m_Range = m_Unit.GetTunableHandle().AtkRng;
    }

    protected override void OnBegin()
    {
        m_BeamOn = false;
        m_ChargeTimer = t_ChargeTimeSec;
        m_Timer = 0;
        base.OnBegin();
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents) => m_BeamOn = true;

    protected override void OnUpdate()
    {
        if (m_BeamOn && !IsActionDone())
        {
            Charge();
            Burn();
        }

        TurnToTarget(m_RotationSpeed);
        foreach (JointLookAtBehaviour joint in m_LookAtBehaviours)
            joint.m_LookAtTarget = GetTarget()?.GetTransform();
    }

    /// <summary>A charge that completed in the last frame must not play after the beam is off.</summary>
    protected override void OnEnd() => m_Animator?.Reset(m_ChargedStateName);

    private void Charge()
    {
        // Keeps the trigger from being set twice. A charge time of 0 also ends here, so such a
        // beam has its charged strength from the first hit, without the trigger.
        if (m_ChargeTimer <= 0)
            return;
        m_ChargeTimer -= Time.Step;
        if (m_ChargeTimer <= 0)
            m_Animator?.Set(m_ChargedStateName);
    }

    private void Burn()
    {
        // The timer begins at 0, so the first hit lands in the first update with the beam on.
        m_Timer -= Time.Step;
        if (m_Timer >= 0)
            return;
        // Adding the interval keeps the overshoot, so the hit rate does not drift with the frame
        // length. A step longer than the interval still gives one hit, and the backlog follows in
        // later updates.
        m_Timer += HIT_INTERVAL;
        float share = m_ChargeTimer > 0 ? t_PercentDPS : t_ChargedPercentDPS;
        // At 10 damage per second and the default shares, a hit deals 0.5 * 10 * 0.5 = 2.5 while
        // charging and 7.5 afterwards.
        var attack = new AttackInfo(share * m_DPS * HIT_INTERVAL, heal: false);
        attack.AddAttackProperty(m_AttackProperties);
        HitManager.ApplyHit(new Hit(m_Unit, m_Target, attack));
    }
}
