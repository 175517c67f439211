using System.Collections;

namespace Ironvale.Game;

/// <summary>Stages the fall of the headquarters: the camera glides to it, time slows at the last blast, and the attackers cheer.</summary>
public sealed class HeadquartersFall : Behaviour
{
    private const float PAN_SPEED = 1;

    private static readonly NameHash s_Cheer = "Cheer";

    /// <summary>Seconds from the death to the last blast of the fall effect.</summary>
    [Authored] private float m_BlastTime = 1.2f;
    [Authored, Sound] private string m_BlastSound = "";

    /// <summary>The time scale at the blast; it eases back to normal over <c>m_SlowSeconds</c>.</summary>
    [Authored] private float m_SlowScale = 0.3f;
    [Authored] private float m_SlowSeconds = 0.9f;

    public void DeathMSG() => Run(Stage());

    /// <summary>Units are no longer updated once the battle has ended, so nothing interrupts them.</summary>
    private static void Cheer()
    {
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList())
        {
            if (unit?.GetTeam() != Team.Attacker || unit.GetHealth().IsDead() || unit.GetAnimator() is not { } animator)
                continue;
            unit.GetPathing()?.StopMoving();
            animator.Reset(unit.GetCurrentAction()?.GetStateHash() ?? 0);
            animator.Set(animator.HasParameter(s_Cheer) ? s_Cheer : Action2.IDLE_HASH);
        }
    }

    private IEnumerator Stage()
    {
        TopDownCameraManager.Pan(Transform.Position, PAN_SPEED);
        yield return Wait.Seconds(m_BlastTime);

        TopDownCameraManager.ShakeCamera(ShakeAmount.Large);
        AudioManager.Instance?.PlaySoundAtTransformAndForget(Transform, m_BlastSound);
        DeathAction2.LeaveRubble(Get<Unit>()!);
        if (TimeScaleManager.Get() != null)
            TimeScaleManager.StartTimeEvent(m_SlowScale, m_SlowSeconds, scaleTimer: false, affectsAudio: false, fadeOut: true);
        if (VictoryConditions.Get() is not { } victory)
            yield break;

        yield return Wait.Until(() => victory.Ending != BattleEnding.None);
        Cheer();
    }
}
