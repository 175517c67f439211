namespace Ironvale.Game.Developer;

/// <summary>Looks for armed units and buildings that neither hit nor shoot anybody although an enemy is within their range.</summary>
public sealed class SilenceAudit : UnitAudit
{
    /// <summary>Longer than any cooldown, and than the three set-ups in a row of a unit whose targets fall or change before it can fire.</summary>
    private const double LONGEST_PAUSE = 12;

    /// <summary>Who gets this far is on the way to its target, and may pass others by.</summary>
    private const float LEAST_WAY = 6;

    /// <summary>The ids of those that have hit somebody since their last check.</summary>
    private readonly HashSet<int> m_Givers = [];

    private readonly Dictionary<Unit, (Vector3 Position, double Time)> m_Starts = [];

    /// <summary>Whose shots were in the air at <see cref="m_ShotsTick"/>. Searching the scene for each unit took longer than the battle.</summary>
    private readonly HashSet<Unit?> m_Shooters = [];
    private long m_ShotsTick = -1;

    protected override void WhenEnabled() => HitManager.OnHit += NoteGiver;

    protected override void WhenDisabled() => HitManager.OnHit -= NoteGiver;

    protected override bool Includes(Unit unit) => unit.GetData().CanAttack() && unit.GetTargeting() is TargetingSO;

    protected override void Check(Unit unit)
    {
        bool isSilent = !m_Givers.Remove(unit.GetID()) && !MayRest(unit) && HasEnemyInRange(unit)
            && !HasShotInTheAir(unit);
        if (!isSilent || !m_Starts.TryGetValue(unit, out var start) || Core.Util.DistanceXZ(start.Position, unit.GetPosition()) > LEAST_WAY)
            m_Starts[unit] = (unit.GetPosition(), Time.Now);
        else if (Time.Now - start.Time > LONGEST_PAUSE)
            Note(unit, "fires at nobody");
    }

    /// <summary>Whoever lands, rides, is stunned or taunted, has no power, or follows or awaits an order.</summary>
    private static bool MayRest(Unit unit) =>
        unit.GetCurrentAction()?.GetPriority() > UnitProcess.Priority.Skill
        || (unit.GetTarget() is { } target && unit.GetTargeting()!.GetPriorities().GetPriority(target) != 0)
        || !unit.GetTargeting()!.IsActive() || unit.GetTargeting()!.GetWaitForCommand();

    /// <summary>Walls beside an open way are left alone.</summary>
    private static bool HasEnemyInRange(Unit unit) => IdleAudit.FindWork(unit, unit.GetEngageDistance())
        .Any(enemy => !BraskUtil.IsWall(enemy) && unit.GetAction<HQAttackAction2>()?.Covers(enemy) != false);

    private bool HasShotInTheAir(Unit unit)
    {
        if (m_ShotsTick != Time.Tick)
        {
            m_ShotsTick = Time.Tick;
            m_Shooters.Clear();
            m_Shooters.UnionWith(World.All<Projectile>().Select(static shot => shot.GetGiver()));
        }

        return m_Shooters.Contains(unit);
    }

    private void NoteGiver(Hit hit) => m_Givers.Add(hit.giverID);
}
