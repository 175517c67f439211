namespace Ironvale.Game;

/// <summary>Keeps guards at the posts around a building. Buildings with the same guards make up for each other's losses.</summary>
public sealed class SpawnBuildingAction2 : LauncherAction, ISummoningAction
{
    /// <summary>By the name of the guards' card.</summary>
    private static readonly Dictionary<string, List<SpawnBuildingAction2>> s_Spawners = [];

    private readonly List<Transform> m_GuardTransforms = [];

    [Authored] private string m_OverrideAnimation = "";
    [Authored, Joint] private string m_SpawnLocator = "";
    [Authored, Joint] private string m_ExitLocator = "";
    [Authored] private string[] m_GuardPositionLocators = [];

    private string m_UnitName = "";
    private Transform m_SpawnTransform = null!;
    private Transform? m_ExitTransform;
    private int m_SquadID;

    static SpawnBuildingAction2() => Host.OnReset(ResetSpawners);

    public static void ResetSpawners() => s_Spawners.Clear();

    public override float EngageDistance => AttackRange;

    /// <summary>All buildings with these guards, this one included; none once the battle is being left.</summary>
    private List<SpawnBuildingAction2> Partners => s_Spawners.GetValueOrDefault(m_UnitName) ?? [];

    public bool HasSpawnedMax() => !m_Units.HasFreeSlot();

    public override bool CanSpawnMore() => FindVacancy() != null;

    public SpawnBuildingAction2? GetActionToFill() => HasSpawnedMax() ? FindVacancy() : this;

    public void AddUnit(Unit guard) => m_Units.Store(guard);

    /// <summary>A guard has the level of the building whose loss it makes up for.</summary>
    public int[] GetChoice() => [.. Partners.Select(static spawner => spawner.m_UnitID.GetID())];

    public override bool CanDoAction(Unit? target) => IsReady && IsWorthSpawningFor(target);

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_SquadID = UnitManager.Get()!.GetNextSquadID();
        m_UnitName = UnitDB.Get().GetUnitData(m_UnitID.GetID())?.m_Name ?? "";
        m_SpawnTransform = FindJoint(m_SpawnLocator);
        m_ExitTransform = Util.FindInTransformChildren(m_Transform, m_ExitLocator);
        foreach (string name in m_GuardPositionLocators)
        {
            if (Util.FindInTransformChildren(m_Transform, name) is { } post)
                m_GuardTransforms.Add(post);
            else
                Log.Warning($"{Name} SpawnBuildingAction2.OnInitialize() Cannot find locator {name}");
        }

        if (!s_Spawners.TryGetValue(m_UnitName, out List<SpawnBuildingAction2>? spawners))
            s_Spawners[m_UnitName] = spawners = [];
        spawners.RemoveAll(static spawner => !spawner.m_Unit.Exists());
        spawners.Add(this);
    }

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
        if (!MaySpawn)
            return;
        SpawnBuildingAction2 vacant = FindRecordedVacancy() ?? GetActionToFill() ?? this;
        m_Timer = t_SpawnCooldownSeconds;
        if (m_Unit.SpawnAlly(vacant.m_UnitID, m_SpawnTransform.Position, m_SpawnTransform.Rotation, m_SquadID) is not { } guard)
            return;
        Alert(guard);
        vacant.AddUnit(guard);
        Transform? post = ChoosePost();
        guard.Transform.Position = m_SpawnTransform.Position;
        if (m_ExitTransform is { } door)
            ForceMoveAction2.GoTo(guard, post == null ? [door.Position] : [door.Position, post.Position], m_OverrideAnimation);
    }

    private SpawnBuildingAction2? FindVacancy() =>
        Partners.Find(static spawner => !UnitSlots.IsFree(spawner.m_Unit) && !spawner.HasSpawnedMax());

    /// <summary>Playback may notice losses in another order than the battle did, so there the recording tells whose was made up for.</summary>
    private SpawnBuildingAction2? FindRecordedVacancy() => UnitManager.Get()!.FindMissingSummon(GetChoice(), m_SpawnTransform.Position) is { } card
        ? Partners.Find(spawner => spawner.m_UnitID.GetID() == card)
        : null;

    /// <summary>The free post nearest to the target, or the first free one without a target.</summary>
    protected override Transform? ChoosePost()
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetAlive(true);
        query.SetSoldiers();
        query.SetTeam(m_Unit.GetTeam());
        List<Unit> allies = query.Query();
        IEnumerable<Transform> free = m_GuardTransforms.Where(post => !allies.Exists(ally => BraskUtil.UnitMoveInRange(post.Position, ally, 0)));
        return GetTarget() is { } target ? free.MinBy(post => Util.SqrDistanceXZ(post.Position, target.GetPosition())) : free.FirstOrDefault();
    }
}
