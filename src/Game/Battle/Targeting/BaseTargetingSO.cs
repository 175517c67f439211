namespace Ironvale.Game;

/// <summary>
/// Chooses the unit that its owner acts on: the candidate with the lowest score. Every unit runs its own copy of an authored asset.
/// Full scans are rationed, per unit by a time slice and for the whole battle by tokens.
/// </summary>
public abstract class BaseTargetingSO : DataAsset
{
    /// <summary>The last token is never handed out, so nine scans start per beat.</summary>
    public const int TOKENS = 10;

    /// <summary>Beats between two scans of one unit.</summary>
    public const int TIME_SLICE = 10;

    public const float BLACK_LIST_DURATION = 5;

    /// <summary>Covers the slack that the range test allows beyond the two hit boxes.</summary>
    private const float RANGE_TOLERANCE = 0.5f;

    private static readonly List<Unit> s_Candidates = [];
    private static int s_Tokens;

    private readonly Dictionary<int, double> m_BlackList = [];
    private readonly PriorityTargets m_Priorities = new();

    /// <summary>By the targets' ids, as far as the last scan had to measure them.</summary>
    private readonly Dictionary<int, float> m_Detours = [];

    public float m_PerceptionRadius = 100;

    /// <summary>Where other units' scores for this unit start.</summary>
    [Authored] private float m_BasePriority;

    [Authored] private bool m_Active = true;

    protected Unit m_Unit = null!;

    private Unit? m_Target;
    private int m_TimeSlice;
    private double m_CutOffUntil = double.MinValue;
    private Unit? m_CutOffFrom;
    private bool m_ActiveInternal = true;
    private bool m_WaitForCommand;
    private bool m_IsScanUrgent;

    static BaseTargetingSO() => Host.OnReset(ResetTokens);

    /// <summary>Whether the unit has lately found its way closed.</summary>
    protected bool IsCutOff => Time.Now <= m_CutOffUntil;

    protected bool IsBoat => m_Unit.GetData().m_DeployElement == MovementElement.Sea;

    /// <summary>The target that no path leads to.</summary>
    protected Unit? CutOffFrom => IsCutOff && m_CutOffFrom.Exists() && !m_CutOffFrom.GetHealth().IsDead() ? m_CutOffFrom : null;

    /// <summary>Tokens left over from one battle would shift the first scans of the next.</summary>
    public static void ResetTokens() => s_Tokens = 0;

    public static void ReplenishTokens()
    {
        if (Time.Beats > 0)
            s_Tokens = TOKENS;
    }

    public static bool GetToken()
    {
        if (s_Tokens < 2)
            return false;
        s_Tokens--;
        return true;
    }

    public virtual void InitializeMSG(Unit unit)
    {
        m_Unit = unit;
        m_ActiveInternal = m_Active;
    }

    public virtual void Update() => m_TimeSlice = Math.Max(m_TimeSlice - Time.Beats, 0);

    public bool CanUpdate() => m_TimeSlice < 1;

    /// <summary>Keeps the current target when there is no better one, or when no scan is due.</summary>
    public void UpdateTarget()
    {
        if (!m_ActiveInternal)
            return;
        if (IsCutOff && HasFelledTarget())
            ForgetCutOff();
        if (QuickTarget() is { } quick && CanTarget(quick))
        {
            SetTarget(quick);
            return;
        }

        if (!m_IsScanUrgent && (!CanUpdate() || !GetToken()))
            return;
        m_IsScanUrgent = false;
        m_TimeSlice = TIME_SLICE;
        if (HasWayOpened())
        {
            ForgetCutOff();
            ClearTarget();
        }

        if (FindReachableTarget() is not { } best || KeepsTarget(best))
            return;
        TraceScan(best);
        SetTarget(best);
    }

    /// <summary>
    /// The next scan waits neither for its turn nor for a token. Otherwise a unit with a new order might first strike its old target once more.
    /// </summary>
    public void ScanAtOnce() => m_IsScanUrgent = true;

    /// <summary>Scores every unit in sight.</summary>
    public Unit? AutoTarget() => FindBest(m_PerceptionRadius);

    /// <summary>No path leads to the target.</summary>
    public void OnCutOff(Unit target)
    {
        m_CutOffUntil = Time.Now + BLACK_LIST_DURATION;
        m_CutOffFrom = target;
        TurnToNearby();
    }

    /// <summary>Through a gap in the wall, or from behind it, everything that seemed out of reach may be reached.</summary>
    public void ForgetCutOff()
    {
        m_CutOffUntil = double.MinValue;
        m_BlackList.Clear();
    }

    /// <summary>Turns to the best target that can be struck from here, if there is one.</summary>
    public void TurnToNearby()
    {
        if (FindNearby() is { } best)
            SetTarget(best);
    }

    /// <summary>
    /// Does the same after its target has fallen. A wall that doesn't shut the unit out is left alone: it would finish that before it walked on.
    /// </summary>
    public void TurnToNext()
    {
        if (FindNearby() is { } next && (IsCutOff || !BraskUtil.IsWall(next)))
            SetTarget(next);
    }

    public Unit? GetTarget() => m_Target.Exists() ? m_Target : null;

    /// <summary>Ignored while the unit waits for a command.</summary>
    public virtual void SetTarget(Unit? target)
    {
        if (m_WaitForCommand || target == m_Target)
            return;
        m_Target?.GetTargetable().UnRegister(this);
        m_Target = target;
        m_Target?.GetTargetable().Register(this);
    }

    public void ClearTarget() => SetTarget(null);

    public virtual bool CanTarget(Unit unit) => CanBeOrderedTo(unit) && !IsBlackListed(unit);

    /// <summary>Whether an order to attack a unit makes sense, even if it has to wait or was just found out of reach.</summary>
    public virtual bool CanBeOrderedTo(Unit unit) => BraskUtil.UnitsInRange(unit, m_Unit, m_PerceptionRadius);

    /// <summary>The unit tries again what it has lately given up.</summary>
    public void OrderTo(Unit target)
    {
        m_BlackList.Remove(target.GetID());
        m_Priorities.SetTargetPriority(target, PriorityTarget.Weight.Flare);
    }

    /// <summary>Lower is preferred.</summary>
    public virtual float CalculateTargetPriority(Unit unit) => unit.GetTargeting()?.GetBasePriority() ?? 0;

    /// <summary>A target that costs no scan, or null.</summary>
    public virtual Unit? QuickTarget() => null;

    /// <summary>Excludes a unit for a few seconds, usually because it can't be reached.</summary>
    public void BlackList(Unit unit)
    {
        m_BlackList[unit.GetID()] = Time.Now + BLACK_LIST_DURATION;
        if (unit == m_Target)
            ClearTarget();
    }

    public bool IsBlackListed(Unit unit) => m_BlackList.TryGetValue(unit.GetID(), out double expiry) && Time.Now <= expiry;

    /// <summary>Makes the owner more attractive to its enemies.</summary>
    public void AdjustPriority(float priority) => m_BasePriority = -priority;

    public float GetBasePriority() => m_BasePriority;

    public void SetWaitForCommand(bool wait) => m_WaitForCommand = wait;

    public bool GetWaitForCommand() => m_WaitForCommand;

    public PriorityTargets GetPriorities() => m_Priorities;

    public void SetActive(bool active)
    {
        m_ActiveInternal = active;
        if (!active)
            ClearTarget();
    }

    public bool IsActive() => m_ActiveInternal;

    /// <summary>Whether the current target stays although another one has the better score.</summary>
    protected virtual bool KeepsTarget(Unit best) => false;

    /// <summary>Metres that a boat sails to a target beyond the straight line, as round an island.</summary>
    protected float GetDetour(Unit unit) => m_Detours.GetValueOrDefault(unit.GetID());

    protected bool HasFelledTarget() => m_Target != null && (!m_Target.Exists() || m_Target.GetHealth().IsDead());

    /// <summary>A destroyed copy must not go on counting as an ally on its last target.</summary>
    protected override void WhenDisabled()
    {
        m_WaitForCommand = false;
        ClearTarget();
    }

    /// <summary>
    /// A boat would otherwise wait off the shore for a building far inland, while it could fire at others. With nothing else to do it
    /// goes as near as it can. Only the way to the best target is measured, which may then no longer be the best.
    /// </summary>
    private Unit? FindReachableTarget()
    {
        m_Detours.Clear();
        Unit? best = AutoTarget(), reachable = best;
        while (reachable != null && MeasureDetour(reachable) is var detour and > 0)
        {
            if (float.IsInfinity(detour))
                BlackList(reachable);
            else if (!m_Detours.TryAdd(reachable.GetID(), detour))
                break;
            reachable = AutoTarget();
        }

        return reachable ?? best;
    }

    /// <summary>Whether it is breaking a wall while a gap beside that already leads to whom it wanted.</summary>
    private bool HasWayOpened() =>
        m_Target.Exists() && BraskUtil.IsWall(m_Target) && m_CutOffFrom.Exists() && !m_CutOffFrom.GetHealth().IsDead()
        && CombatDestinationFind.CanGetInRange(m_Unit, m_CutOffFrom, m_Unit.GetEngageDistance());

    private Unit? FindNearby() => m_ActiveInternal ? FindBest(m_Unit.GetEngageDistance()) : null;

    /// <summary>Of equal scores the later unit wins.</summary>
    private Unit? FindBest(float radius)
    {
        Unit? best = null;
        float bestScore = float.MaxValue;
        UnitManager.Get()!.GetUnitsNear(m_Unit.GetPosition(), radius + m_Unit.GetHitBoxRadius() + RANGE_TOLERANCE, s_Candidates);
        foreach (Unit candidate in s_Candidates)
        {
            // Friends are ruled out most cheaply, and whoever can be targeted is in sight.
            if (!CanTarget(candidate) || (radius < m_PerceptionRadius && !BraskUtil.UnitsInRange(candidate, m_Unit, radius)))
                continue;
            float score = CalculateTargetPriority(candidate);
            if (score <= bestScore)
            {
                best = candidate;
                bestScore = score;
            }
        }

        return best;
    }

    /// <summary>How much longer than the straight line the way into range is; infinite if there is none. Only boats have to go far round.</summary>
    private float MeasureDetour(Unit target)
    {
        float range = m_Unit.GetEngageDistance();
        if (!m_Unit.CanMove() || BraskUtil.UnitsInRange(target, m_Unit, range))
            return 0;
        if (!CombatDestinationFind.FindGroundInRange(m_Unit, target, range, out Vector2 place))
            return float.PositiveInfinity;
        return IsBoat
            ? MathF.Max(m_Unit.GetPathing()!.MeasureWay(place) + range - BraskUtil.DistanceBetweenUnits(m_Unit, target), 0)
            : 0;
    }

    private void TraceScan(Unit best)
    {
        bool switched = best != m_Target;
        bool isWanted = BraskDebugOptions.LogTargeting.IsSet() || (switched && BraskDebugOptions.LogTargetSwitch.IsSet())
            || (switched && m_Target == null && BraskDebugOptions.LogsTargetSelected.IsSet());
        if (!isWanted)
            return;
        Str.AddLine($"{m_Unit.Name} {GetType().Name} {(switched ? "switched" : "kept")} its target at {Time.Now:F2}");
        foreach (Unit candidate in s_Candidates.Where(CanTarget))
            Str.AddLine($"  {candidate.Name}: {CalculateTargetPriority(candidate):F2}");
        Str.Add($"{GetTarget()?.Name ?? "none"} >>> {best.Name}");
        Log.Info(Str.Finish());
    }
}
