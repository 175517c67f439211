/*
 * While the building has a target and the cooldown is over, the animation runs with a glow, and
 * its events launch drones from one joint to the exit.
 */
namespace Ironvale.Game;

/// <summary>Launches drones from a building while it has a target.</summary>
public sealed class SpawnAction2 : LauncherAction
{
    [Authored] private string m_OverrideAnimation = "";
    [Authored, Joint] private string m_SpawnLocator = "";
    [Authored, Joint] private string m_GoToLocator = "";

    /// <summary>It launches at whatever the building sees.</summary>
    protected override float AttackRange => m_Unit.GetTargeting()?.m_PerceptionRadius ?? base.AttackRange;

    public override bool CanDoAction(Unit? target) => target.Exists() && m_Timer <= 0;

    protected override void OnBegin()
    {
        base.OnBegin();
        StartGlow();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        StopGlow();
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        // CanDoAction does not ask for a free slot, so it is tested here; returning early leaves
        // the cooldown unstarted.
        if (!MaySpawn)
            return;
        m_Timer = t_SpawnCooldownSeconds;
        Launch(FindJoint(m_SpawnLocator), FindExit(m_GoToLocator), m_Transform.Rotation, m_OverrideAnimation);
    }
}
