using System.Collections;

namespace Ironvale.Game;

/// <summary>Summons a short-lived decoy that taunts enemies and runs ahead to the summoner's target.</summary>
public sealed class SummonIllusionAction2 : SummonAction2
{
    /// <summary>Metres from the goal's hit box.</summary>
    private const int FOLLOW_THRESHOLD = 2;

    /// <summary>Metres beyond the summoner's reach. Sent from farther away, the decoy's time would run out before the fight.</summary>
    private const int HEAD_START = 6;

    [Authored] private float m_DecoyDuration = 10;
    [Authored] private float m_TauntRadius = 5;
    [Authored] private float m_SwitchTargetDelay = 0.5f;

    private float m_SwitchTimer;

    private Unit? Decoy => m_Summons is [var decoy, ..] && !UnitSlots.IsFree(decoy) ? decoy : null;

    public void TuneDecoyDuration(float seconds) => m_DecoyDuration = seconds;

    public void TuneTauntRadius(float radius) => m_TauntRadius = radius;

    public override bool CanDoAction(Unit? target) =>
        base.CanDoAction(target) && target.Exists() && BraskUtil.UnitsInRange(m_Unit, target, m_Unit.GetEngageDistance() + HEAD_START);

    public override void Update()
    {
        base.Update();
        if (Decoy == null)
            return;
        m_SwitchTimer += Time.Step;
        if (m_SwitchTimer < m_SwitchTargetDelay)
            return;
        AcquireTarget();
        m_SwitchTimer = 0;
    }

    public void SetupAura()
    {
        if (Decoy is not { } decoy || decoy.GetPassive<AuraPassive2>() is not { } aura)
            return;
        aura.t_AuraRange = m_TauntRadius;
        (aura.m_AuraPassive.Instance as TauntedPassive2)?.SetTarget(decoy);
    }

    public void AcquireTarget()
    {
        if (Decoy is not { } decoy)
            return;
        bool isUnderOrders = m_Unit.GetCurrentAction()?.GetType() == typeof(GoToAction2);
        Unit goal = !isUnderOrders && m_Unit.GetTarget() is { } target ? target : m_Unit;

        // Ordered again it would march on the spot.
        if (decoy.GetAction<GoToAction2>()?.GetTargetPosition() != goal.GetPosition())
            GoToAction2.GoTo(decoy, goal.GetPosition(), FOLLOW_THRESHOLD + (int)goal.GetHitBoxRadius());
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        base.OnAnimatorEvent(eventCount, totalEvents);
        if (eventCount == 0 && Decoy is { } decoy)
            decoy.Run(Expire(decoy));
        SetupAura();
    }

    /// <summary>Runs on the decoy, which may outlive its summoner.</summary>
    private IEnumerator Expire(Unit decoy)
    {
        yield return Wait.Seconds(m_DecoyDuration);
        HitManager.ApplyHit(new Hit(m_Unit, decoy, new AttackInfo(AttackInfo.FATAL)));
    }
}
