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

    /// <summary>Fills the places whose unit is gone.</summary>
    protected void SpawnSquad()
    {
        int squad = UnitManager.Get()!.GetNextSquadID();
        for (int i = 0; i < m_Summons.Length; i++)
        {
            if (!UnitSlots.IsFree(m_Summons[i]))
                continue;
            Unit? unit = Summon(m_SummonUnitID, Transform.Position + m_SummonOffsets[i], squad);
            m_Summons[i] = unit;
            if (unit != null)
                ShowOn(unit, m_ArrivalFXPrefab);
        }
    }
}
