namespace Ironvale.Game;

/// <summary>Orders the player's units to attack what is under the cast point, to move there, or to board a vehicle.</summary>
public class CommandSpell : BaseSpell, ISpellTargeting
{
    public const float PILOT_ATTACH_DISTANCE = 2;

    private const float BUILDING_PICK_RADIUS = 1;

    /// <summary>Metres that a wall beside the position counts as farther away, for the guards right behind it.</summary>
    private const float WALL_HANDICAP = 2;

    /// <summary>An order without a soldier this near means the place. The levels of a card only let it reach more of them.</summary>
    private const float SOLDIER_PICK_RADIUS = 5;

    private const PriorityTarget.Weight ORDER_WEIGHT = PriorityTarget.Weight.Flare;

    /// <summary>A unit has room for ten weights, and a taunt must still fit.</summary>
    private const int MAX_ORDERED_TARGETS = 8;

    private const float EXCLAMATION_SECONDS = .8f;

    /// <summary>A move order is complete this close to the cast point.</summary>
    public int t_FlareMoveReachedRadius = 5;

    public float t_FlareTargetUnitsRadius = 3;
    public Template? m_TargetMarkerPrefab;

    /// <summary>Shown above the first ordered unit of each squad.</summary>
    public Template? m_Exclamation;

    /// <summary>Shown around the feet of the same units.</summary>
    public Template? m_RingPrefab;

    public Team m_CastOnTeam = Team.Attacker;

    /// <summary>The card of the squad it belongs to; invalid when it orders the whole team.</summary>
    [RunTime] public int m_UnitID = CardData.INVALID_ID;

    /// <summary>The squad's living units, refreshed by the HUD.</summary>
    [RunTime] public List<int> m_UnitInstanceIDs = [];

    private readonly HashSet<int> m_FlaredUnits = [];
    private readonly HashSet<int> m_MarkedSquads = [];
    private readonly List<Unit> m_Targets = [];

    /// <summary>Where those who move on the same element go. Looking for it takes too long to do it for each of them.</summary>
    private readonly Dictionary<MovementElement, Vector3> m_Goals = [];
    private Unit? m_ForcedUnit;
    private bool m_PilotAttachInRange;

    private UnitData? Squad => DBManager.Tables.GetUnitData(m_UnitID);

    /// <summary>The squad's first living unit, as of the last <see cref="GetTargets"/>.</summary>
    public Unit? GetForcedUnit() => m_ForcedUnit.Exists() ? m_ForcedUnit : null;

    public bool GetPilotAttachInRange() => m_PilotAttachInRange;

    public void SetPilotAttachInRange(bool inRange) => m_PilotAttachInRange = inRange;

    public override int GetIconID() => Squad?.m_CoreID ?? base.GetIconID();

    public override Vector2 GetExtents() => new(t_FlareTargetUnitsRadius);

    /// <summary>A hero can't follow orders on board a vehicle until that is wrecked, nor on his way to taunt.</summary>
    public override bool OnCooldown() =>
        (FindFirstLivingUnit() is { } unit && (unit.IsInVehicle() || GoToAction2.IsGoingToTaunt(unit))) || base.OnCooldown();

    /// <summary>The building or ride at the position, or all soldiers around it if one of them is nearer. Without any, the order means the place.</summary>
    public List<Unit> GetTargets(Vector3 position)
    {
        m_ForcedUnit = FindFirstLivingUnit();
        List<Unit> soldiers = [.. FindSoldiers(position).Where(CanTarget)];
        List<Unit> others = [.. FindBuildings(position).Where(CanTarget)];
        if (Squad is SoldierData { m_Class: SoldierClass.Hero } && RideAlongPassive.FindRide(Team.Attacker, position) is { } ride && CanReach(ride))
            others.Add(ride);
        Unit? meant = others.Concat(soldiers.Where(soldier => BraskUtil.UnitInRange(position, soldier, SOLDIER_PICK_RADIUS)))
            .MinBy(unit => GetPointingError(position, unit));
        return meant == null ? [] : others.Contains(meant) ? [meant] : soldiers;
    }

    public override string? GetObstacle()
    {
        List<Unit> units = FindCommanded();
        if (units.Count == 0)
            return "Text_Battle_Nobody";
        return units.TrueForAll(static unit => unit.IsInVehicle()) ? "Text_Battle_OnBoard" : null;
    }

    /// <summary>An order means the place if nobody is there, but somebody has to follow it.</summary>
    public override bool IsWastedAt(Vector3 position) => !FindCommanded().Exists(CanObey);

    protected override bool OnBegin()
    {
        if (IsWasted())
            return false;
        Pulse();
        return true;
    }

    /// <summary>Who is on board would follow the order only once the ride is wrecked.</summary>
    private static bool CanObey(Unit unit) => !unit.IsInVehicle() && !GoToAction2.IsGoingToTaunt(unit);

    private static bool IsDecoy(Unit unit) => unit.GetPassive<AuraPassive2>()?.m_AuraPassive.Instance is TauntedPassive2;

    /// <summary>Of several bodies at the position, the one whose middle is nearest is meant, but what stands there before a flyer above it.</summary>
    private static (float Distance, bool IsAbove, float FromMiddle) GetPointingError(Vector3 position, Unit unit)
    {
        bool isWallBeside = BraskUtil.IsWall(unit) && !BraskUtil.UnitInRange(position, unit, 0);
        return (BraskUtil.DistanceToUnit(position, unit) + (isWallBeside ? WALL_HANDICAP : 0), unit.GetData().m_MoveType == MoveType.Air,
            Util.SqrDistanceXZ(position, unit.GetPosition()));
    }

    /// <summary>Most boats lie too far out for a hero on the shore.</summary>
    private bool CanReach(Unit ride) =>
        m_ForcedUnit == null || CombatDestinationFind.FindGroundInRange(m_ForcedUnit, ride, PilotAction2.JUMP_RANGE, out _);

    private bool CanTarget(Unit unit) => m_ForcedUnit == null || m_ForcedUnit.GetTargeting()?.CanBeOrderedTo(unit) == true;

    private List<Unit> FindBuildings(Vector3 position)
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetEnemy(m_CastOnTeam);
        query.SetBuildings();
        query.ValidTarget();
        query.SetRange(BUILDING_PICK_RADIUS, position);
        query.SetCollisionType(UnitQuery.CollisionType.Root);
        return query.Query();
    }

    /// <summary>Enemies, or for a healer the friends it can help.</summary>
    private List<Unit> FindSoldiers(Vector3 position)
    {
        UnitQuery query = UnitManager.GetQuery();
        if (m_ForcedUnit?.GetAction<HealAction2>() is { } heal)
        {
            query.SetTeam(GetTeam());
            if (heal.t_HealHPS > 0)
                query.CanHealHealth();
            if (heal.t_HealArmorHPS > 0)
                query.CanHealArmor();
        }
        else
        {
            query.SetEnemy(m_CastOnTeam);
            query.ValidTarget();
        }

        query.SetSoldiers();
        query.SetRange(t_FlareTargetUnitsRadius, position);
        return query.Query();
    }

    private Unit? FindFirstLivingUnit() => FindSquad().FirstOrDefault();

    private IEnumerable<Unit> FindSquad()
    {
        foreach (int id in m_UnitInstanceIDs)
        {
            if (UnitManager.Get()?.GetUnit(id) is { } unit && !unit.GetHealth().IsDead())
                yield return unit;
        }
    }

    private void Pulse()
    {
        m_FlaredUnits.Clear();
        m_MarkedSquads.Clear();
        m_Targets.Clear();
        m_Goals.Clear();
        m_Targets.AddRange(GetTargets(Transform.Position));
        if (m_Targets is [var only])
            Transform.Position += new Vector3(-1, 0, 1) * only.GetExtents().X;
        foreach (Unit unit in FindCommanded().Where(CanObey))
        {
            if (m_Targets.Count > 0 || !BraskUtil.IsBuilding(unit))
                CommandUnit(unit);
        }
    }

    /// <summary>The squad, or the whole team. A decoy stays where it was put.</summary>
    private List<Unit> FindCommanded()
    {
        if (m_UnitID != CardData.INVALID_ID)
            return [.. FindSquad()];
        UnitQuery query = UnitManager.GetQuery();
        query.SetTeam(m_CastOnTeam);
        return [.. query.Query().Where(static unit => !IsDecoy(unit))];
    }

    private void CommandUnit(Unit unit)
    {
        if (!m_FlaredUnits.Add(unit.GetID()))
            return;
        if (m_PilotAttachInRange && m_Targets is [var vehicle, ..] && vehicle.GetTeam() == GetTeam())
        {
            RideAlongPassive.AttachPilot(vehicle, unit, dropIn: false);
            m_PilotAttachInRange = false;
            return;
        }

        unit.GetAction<GoToAction2>()?.Reset();
        BaseTargetingSO targeting = unit.GetTargeting()!;
        targeting.GetPriorities().ClearAllTargetPriorities(ORDER_WEIGHT);
        if (m_Targets.Count > 0)
            Prioritize(unit, targeting);
        if (m_Targets.Count == 0 || CanAttackNone(targeting))
            GoToAction2.GoTo(unit, FindGoal(unit), t_FlareMoveReachedRadius, actionOnEnd: FindTunnelExit(unit));
        unit.ResetAI(UnitProcess.Priority.Medium);
        if (m_MarkedSquads.Add(unit.GetSquad()))
            Mark(unit);
    }

    private void Mark(Unit unit)
    {
        FXManager.Spawn(m_RingPrefab, unit.GetDrawnCenter(), Quaternion.Identity, parent: null, autoLifetime: true);
        if (FXOverheadBehaviour.SpawnPersistant(unit.Object, m_Exclamation) is { } mark)
            FXManager.SetDuration(mark, EXCLAMATION_SECONDS, killOnEnd: false);
    }

    /// <summary>Most fighters can't hit a flyer that hovers where all are called back to. Healers stay with their friends.</summary>
    private bool CanAttackNone(BaseTargetingSO targeting) => targeting is TargetingSO && !m_Targets.Exists(targeting.CanTarget);

    /// <summary>Tunnellers can't attack soldiers from below, so they go to them and climb out there.</summary>
    private ExitTunnelAction2? FindTunnelExit(Unit unit) =>
        m_Targets is [var first, ..] && !BraskUtil.IsBuilding(first) && unit.GetTargeting() is AttackerTargetingSO { m_StructuresOnly: true }
            ? unit.GetAction<ExitTunnelAction2>()
            : null;

    private Vector3 FindGoal(Unit unit)
    {
        MovementElement element = unit.GetData().m_DeployElement;
        if (!m_Goals.TryGetValue(element, out Vector3 goal))
            m_Goals[element] = goal = FindNearestGround(Transform.Position, element, unit);
        return goal;
    }

    /// <summary>In a crowd each unit takes those nearest to it, so that together they leave nobody out.</summary>
    private void Prioritize(Unit unit, BaseTargetingSO targeting)
    {
        IEnumerable<Unit> nearestFirst = m_Targets.OrderBy(target => Util.SqrDistanceXZ(target.GetPosition(), unit.GetPosition()));
        foreach (Unit target in nearestFirst.Take(MAX_ORDERED_TARGETS))
            targeting.OrderTo(target);
        targeting.SetWaitForCommand(false);
        targeting.ScanAtOnce();
    }
}
