namespace Ironvale.Game;

/// <summary>Puts a squad on the field around the cast point.</summary>
public abstract class BaseSummonSpell : BaseSpell, IUnitDependency
{
    private const float SHORE_DISTANCE = 60;
    private const float SQUAD_RADIUS = 1.5f;

    public UnitID m_SummonUnitID = new();
    public int t_SpawnCount = 1;

    /// <summary>From the cast point; at least one for each unit.</summary>
    public Vector3[] m_SummonOffsets = [];

    /// <summary>Plays where each unit arrives.</summary>
    public Template? m_ArrivalFXPrefab;

    private Unit?[] m_Summons = [];

    protected bool IsSquadGone => m_Summons.AreAllFree();

    public void TuneSpawnUnitID(string name) => m_SummonUnitID.SetName(name);

    public int[] GetDependencies() => [m_SummonUnitID.GetID()];

    protected override void OnInit() => m_Summons = new Unit?[t_SpawnCount];

    /// <summary>Always comes in full number. Members of an earlier cast fight on, and no longer count for the spell.</summary>
    protected void SpawnSquad()
    {
        GoAshore();
        int squad = UnitManager.Get()!.GetNextSquadID();
        for (int i = 0; i < m_Summons.Length; i++)
        {
            Unit? unit = Summon(m_SummonUnitID, Transform.Position + m_SummonOffsets[i], squad);
            m_Summons[i] = unit;
            if (unit != null)
                ShowOn(unit, m_ArrivalFXPrefab);
        }
    }

    /// <summary>Moves a cast point at sea to the nearest shore. Soldiers that appear far out would never get to land.</summary>
    private void GoAshore()
    {
        MovementElement element = SoldierDB.Get(m_SummonUnitID.GetID())?.m_DeployElement ?? MovementElement.Both;
        if (BraskUtil.CanPathToElement(element, Shore.GetElement(Transform.Position)))
            return;
        Vector2 point = Util.Vector3To2(Transform.Position);
        if (CombatDestinationFind.FindPosition(
                point, point, 0, SHORE_DISTANCE, SQUAD_RADIUS, arc: 360, Unit.INVALID_ID, GetTeam(), element, nearToFar: true, out Vector2 shore))
            Transform.Position = Util.Vector2To3(shore, Transform.Position.Y);
    }
}
