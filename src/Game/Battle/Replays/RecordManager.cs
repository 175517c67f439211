namespace Ironvale.Game;

/// <summary>Writes the replay while a battle is fought. Events are stamped with the number of fixed ticks since it began.</summary>
public sealed class RecordManager : LoadingClientBehaviour
{
    private static RecordManager? s_Singleton;

    private readonly Dictionary<int, RecordMove> m_MoveRecorders = [];
    private readonly ReplayData m_Data = new();
    private int m_Frame;
    private bool m_Recording;

    /// <summary>Null outside a battle.</summary>
    public static RecordManager? Instance => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>Seconds of the battle recorded so far.</summary>
    public float Seconds => m_Frame * Time.TICK;

    /// <summary>Positions are sampled after everything has moved.</summary>
    public override int Order => 900;

    public void Record()
    {
        m_Recording = true;
        m_Data.InitData = BattleInitData.Get();
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList())
        {
            if (unit != null && unit.CanMove())
                OnSpawnUnit(unit);
        }
    }

    public ReplayData GetReplayData() => m_Data;

    /// <summary>Logs the walks under way, which would otherwise be missing from the end of the replay.</summary>
    public void CloseMoves()
    {
        foreach ((int id, RecordMove recorder) in m_MoveRecorders)
        {
            if (UnitManager.Get()!.GetUnit(id) != null)
                recorder.WriteMoveToList(m_Frame);
        }

        m_MoveRecorders.Clear();
    }

    /// <summary>Logs the start of a behaviour, also before recording. Pushed behaviours are not logged: playback pushes them again.</summary>
    public void OnProcess(UnitProcess process)
    {
        if (process.GetIndex() >= 0)
            m_Data.AddProcessEvent(new ReplayDataProcess(process, m_Frame));
    }

    /// <summary>Logs that the unit's action ended with no other to follow.</summary>
    public void EndProcess(UnitProcess process) => m_Data.AddProcessEvent(new ReplayDataProcess(process.GetUnit().GetID(), m_Frame));

    /// <summary>Flares are not logged; the moves they cause are.</summary>
    public void OnSpell(BaseSpell spell)
    {
        if (m_Recording && spell.GetType() != typeof(FlareSpell))
            m_Data.AddSpellEvent(new ReplayDataSpell(spell, m_Frame));
    }

    protected override void WhenCreated() => s_Singleton = this;

    protected override void WhenEnabled()
    {
        UnitManager.OnSpawnSquad += OnSpawnSquad;
        UnitManager.OnSpawnUnit += OnSpawnUnit;
        HitManager.OnHit += OnHit;
    }

    protected override void WhenDisabled()
    {
        UnitManager.OnSpawnSquad -= OnSpawnSquad;
        UnitManager.OnSpawnUnit -= OnSpawnUnit;
        HitManager.OnHit -= OnHit;
    }

    protected override void EachTick()
    {
        if (m_Recording)
            m_Frame++;
    }

    protected override void AfterFrame()
    {
        if (!m_Recording)
            return;
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList())
        {
            if (unit != null && m_MoveRecorders.TryGetValue(unit.GetID(), out RecordMove? recorder))
                recorder.Update(m_Frame);
        }
    }

    private void OnSpawnSquad(Unit unit)
    {
        if (m_Recording)
            m_Data.AddSpawnEvent(new ReplayDataSpawn(unit, m_Frame));
    }

    private void OnSpawnUnit(Unit unit)
    {
        if (!m_Recording)
            return;
        m_MoveRecorders[unit.GetID()] = new RecordMove(unit.GetID(), unit.Transform, m_Data);
        ReplayDataMoveList path = m_Data.MoveEvents[unit.GetID()];
        path.UnitID = unit.GetData().GetID();
        path.Born = m_Frame;
    }

    private void OnHit(Hit hit)
    {
        if (m_Recording)
            m_Data.AddHitEvent(new ReplayDataHit(hit, m_Frame));
    }
}
