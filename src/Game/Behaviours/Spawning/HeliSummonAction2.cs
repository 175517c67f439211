/*
 * CanDoAction needs a free slot, a finished cooldown and land at GetSpawnPosition. The animation
 * event then spawns a unit at the locator, stores it in m_Units, which the inherited cooldown
 * watches for losses, and pushes the intro action if there is one.
 */
namespace Ironvale.Game;

/// <summary>Drops units from a carrier onto land, each with an entrance action.</summary>
public sealed class HeliSummonAction2 : LauncherAction
{
    [Authored, Joint] private string m_SpawnLocatorName = "";
    [Authored] private TunableActionReference m_IntroAction = new();

    private Transform m_SpawnLocator = null!;

    /// <summary>One body radius beyond the locator, towards the top of the screen.</summary>
    public Vector3 GetSpawnPosition()
    {
        Vector3 away = BraskUtil.GetMainCamera()?.Transform.Forward ?? Vector3.Zero;
        // Normalised in the ground plane, so that the camera's tilt does not shorten the offset.
        Util.NormalizeXZ(ref away);
        return (m_SpawnLocator.Position + away * m_Unit.GetExtents().X) with { Y = 0 };
    }

    public override bool CanDoAction(Unit? target) => IsReady && Shore.GetElement(GetSpawnPosition()) == MovementElement.Land;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_IntroAction.Instantiate(GetTunableHandle());
        m_SpawnLocator = FindJoint(m_SpawnLocatorName);
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        // Set before the spawn is tried, so a failed one costs the full cooldown too.
        m_Timer = t_SpawnCooldownSeconds;
        if (Spawn(m_SpawnLocator.Position, m_Transform.Rotation) is not { } unit)
            return;
        unit.Transform.Rotation = Util.XZLookRotation(m_SpawnLocator.Forward);
        m_Units.Store(unit);
        if (m_IntroAction.Instance is { } intro)
            unit.PushAction(intro);
    }
}
