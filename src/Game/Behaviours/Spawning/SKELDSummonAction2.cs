/*
 * Once the cooldown is over, a slot is free and the go-to joint is above land, the animation runs
 * and its events launch flyers from the hangar joint to that point.
 */
namespace Ironvale.Game;

/// <summary>Sends flyers from a carrier's hangar to a point over land.</summary>
public sealed class SKELDSummonAction2 : LauncherAction
{
    [Authored, Joint] private string m_SpawnLocatorName = "";
    [Authored, Joint] private string m_GoToLocatorName = "";

    private Transform m_SpawnLocator = null!;
    private Transform m_GoToLocator = null!;

    public override Priority ActionPriority => Priority.Skill;

    public override bool CanDoAction(Unit? target) => IsReady && Shore.GetElement(m_GoToLocator.Position) == MovementElement.Land;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_SpawnLocator = FindJoint(m_SpawnLocatorName);
        m_GoToLocator = FindJoint(m_GoToLocatorName);
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        // Only the first event starts the cooldown, but each one may launch, so a run with three
        // events can fill three slots.
        if (eventCount == 0)
            m_Timer = t_SpawnCooldownSeconds;
        if (MaySpawn)
            Launch(m_SpawnLocator, m_GoToLocator.Position, m_GoToLocator.Rotation);
    }
}
