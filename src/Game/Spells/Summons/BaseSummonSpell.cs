namespace Ironvale.Game;

/// <summary>Puts a squad on the field around the cast point.</summary>
public abstract class BaseSummonSpell : BaseSpell, IUnitDependency
{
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
        // Soldiers that appear far out at sea would never get to land.
        MovementElement element = SoldierDB.Get(m_SummonUnitID.GetID())?.m_DeployElement ?? MovementElement.Both;
        Transform.Position = FindNearestGround(Transform.Position, element);

        int squad = UnitManager.Get()!.GetNextSquadID();
        for (int i = 0; i < m_Summons.Length; i++)
        {
            Unit? unit = Summon(m_SummonUnitID, Transform.Position + m_SummonOffsets[i], squad);
            m_Summons[i] = unit;
            if (unit != null)
                ShowOn(unit, m_ArrivalFXPrefab);
        }
    }
}
