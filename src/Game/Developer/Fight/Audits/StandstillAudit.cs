namespace Ironvale.Game.Developer;

/// <summary>Looks for soldiers that stand still although they have an order, or although a way leads to an enemy.</summary>
public sealed class StandstillAudit : UnitAudit
{
    /// <summary>A healer's friends may have been hurt only now.</summary>
    private const double LONGEST_PAUSE = 10, LONGEST_WORK = 4;
    private const float LEAST_STEP = .5f;

    /// <summary>In frames, because the search for a way is slow.</summary>
    private const int SEARCH_INTERVAL = 20;

    private readonly Dictionary<Unit, Vector3> m_LastPositions = [];

    protected override void Check(Unit unit)
    {
        bool stands = m_LastPositions.TryGetValue(unit, out Vector3 last) && Core.Util.DistanceXZ(last, unit.GetPosition()) < LEAST_STEP;
        if (!stands)
            m_LastPositions[unit] = unit.GetPosition();
        bool isIdle = Lasts(unit, "standing", stands && !IdleAudit.IsActing(unit) && !IdleAudit.MayRest(unit), LONGEST_PAUSE);
        if (isIdle && Time.FrameCount % SEARCH_INTERVAL != 0)
            return;
        string? work = isIdle ? FindWork(unit) : null;
        if (Lasts(unit, "wanted", work != null, LONGEST_WORK))
            Note(unit, work!);
    }

    private static string? FindWork(Unit unit)
    {
        if (unit.GetAction<GoToAction2>()?.IsAllowed == true)
            return "doesn't follow its order";
        return unit.GetTeam() == Team.Attacker && FindTarget(unit) is { } target ? $"doesn't set out for {target.Name}" : null;
    }

    private static Unit? FindTarget(Unit unit) => unit.GetPathing() is not { } walker ? null
        : IdleAudit.FindWork(unit, unit.GetTargeting()!.m_PerceptionRadius).FirstOrDefault(other =>
            CombatDestinationFind.FindGroundInRange(unit, other, unit.GetEngageDistance(), out Vector2 place) && walker.CanReach(place));
}
