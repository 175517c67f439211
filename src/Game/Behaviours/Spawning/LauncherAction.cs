namespace Ironvale.Game;

/// <summary>Keeps a number of spawned units alive. Its cooldown only runs while one of them is missing.</summary>
public abstract class LauncherAction : BaseSpawnAction
{
    public int t_MaxSpawnCount = 1;
    public float t_SpawnCooldownSeconds = 10;

    protected float m_Timer = -1;

    protected bool IsReady => m_Timer <= 0 && CanSpawnMore();

    /// <summary>
    /// A replay may notice the loss that is to be replaced a moment later than the battle did; it spawns nothing that the battle didn't have.
    /// </summary>
    protected bool MaySpawn => CanSpawnMore() || Modes.InReplay;

    public virtual bool CanSpawnMore() => m_Units.HasFreeSlot();

    public override void Update()
    {
        base.Update();
        if (m_Timer > 0 && CanSpawnMore())
            m_Timer -= Time.Step;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_Units = new Unit?[t_MaxSpawnCount];
    }

    /// <summary>Spawns a flyer in the hangar and sends it out to the destination.</summary>
    protected void Launch(Transform hangar, Vector3 destination, Quaternion rotation, string animation = "")
    {
        if (Spawn(destination, rotation) is not { } flyer)
            return;
        m_Units.Store(flyer);
        Vector3 flightTarget = flyer.GetPosition();
        flyer.Transform.Position = hangar.Position;
        ForceMoveAction2.GoTo(flyer, destination, animation);
        GoToAction2.GoTo(flyer, flightTarget, threshold: 1, MapManager.AIR_GRAPH_MASK);
    }
}
