/*
 * The first animation event fills the free slots of m_Summons with allies, placed at their offsets
 * turned by the summoner's rotation, and pushes the shared passives onto them. The inherited
 * cooldown then waits on IsSkillDone, which here also needs all slots to be free. OnInitialize
 * sizes the slots from t_SpawnCount, so a count set later has no effect on them.
 */
namespace Ironvale.Game;

/// <summary>Summons allies around the unit and into its squad. The cooldown starts when the last of them has died.</summary>
public class SummonAction2 : SkillAction2, ISummoningAction
{
    public int t_SpawnCount = 1;

    protected Unit?[] m_Summons = [];

    [Authored] private UnitID m_SummonUnitID = new();

    /// <summary>One for each summon, relative to the summoner.</summary>
    [Authored] private Vector3[] m_SummonOffsets = [];

    /// <summary>Puts a summon exactly on its offset when that spot is free.</summary>
    [Authored] private bool m_ForceSpawnLocation;
    [Authored] private TunablePassiveReference[] m_SummonedPassives = [];
    [Authored] private bool m_SingleUse;

    public void TuneSpawnUnitID(string name) => m_SummonUnitID.SetName(name);

    public int[] GetDependencies() => [m_SummonUnitID.GetID()];

    public override bool IsSkillDone() => m_Summons.AreAllFree() && base.IsSkillDone();

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_Summons = new Unit?[t_SpawnCount];
        m_SummonedPassives.InstantiateAll(GetTunableHandle());
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        base.OnAnimatorEvent(eventCount, totalEvents);
        if (eventCount > 0)
            return;
        // The slot's index also picks the offset, so m_SummonOffsets needs at least t_SpawnCount
        // entries. A slot whose spawn fails gets null and stays free for the next use.
        for (int i = 0; i < m_Summons.Length; i++)
        {
            if (UnitSlots.IsFree(m_Summons[i]))
                m_Summons[i] = Summon(m_Transform.Position + Vector3.Transform(m_SummonOffsets[i], m_Transform.Rotation));
        }

        if (m_SingleUse)
            SetAllowed(false);
    }

    private Unit? Summon(Vector3 point)
    {
        // Decided before the spawn, so that the new unit cannot be what occupies the spot.
        bool keepsPoint = m_ForceSpawnLocation && IsSpotFree(point);
        // A negative squad means none yet; the summoner takes a new one first, so that it shares
        // it with its summons.
        if (m_Unit.GetSquad() < 0)
            m_Unit.SetSquad(UnitManager.Get()!.GetNextSquadID());
        if (m_Unit.SpawnAlly(m_SummonUnitID, point, m_Transform.Rotation, m_Unit.GetSquad()) is not { } summon)
            return null;
        if (keepsPoint)
            summon.Transform.Position = point;
        m_SummonedPassives.PushAll(summon);
        return summon;
    }

    private bool IsSpotFree(Vector3 point)
    {
        int id = m_SummonUnitID.GetID();
        // An unknown card falls back to the summoner's own data for the deploy element.
        UnitData card = UnitDB.Get().GetUnitData(id) ?? m_Unit.GetData();
        float radius = UnitLoader.Get()!.GetExtents(id).X;
        return CombatDestinationFind.CheckPosition(Util.Vector3To2(point), radius, m_Unit.GetID(), card.m_DeployElement);
    }
}
