namespace Ironvale.Game;

/// <summary>The hero calls its companion: the one on the field leaves, the area pulses, and then the companion arrives in it.</summary>
public sealed class SummonPelloc : AOEPulseLeaderSpell, IUnitDependency
{
    public UnitID m_SpawnUnitID = new();

    /// <summary>One of the companion's own behaviours.</summary>
    public Action2? m_DespawnAction;

    private Unit? m_SpawnedUnit;

    public void TuneSpawnUnitID(string name) => m_SpawnUnitID.SetName(name);

    public int[] GetDependencies() => [GetUnitID()];

    public override int GetUnitID() => m_SpawnUnitID.GetID();

    /// <summary>Boats are slowed like others, but the companion can't swim.</summary>
    public override bool IsWastedAt(Vector3 position) =>
        GetTargets(position).TrueForAll(static unit => unit.GetCurrentElement() == MovementElement.Sea);

    protected override void OnInit()
    {
        base.OnInit();
        DeployFreely(MovementElement.Land);
    }

    protected override bool OnBegin() =>
        (SnapToDropZone(GetUnitID()) || SoldierDB.Get(GetUnitID()) == null) && !IsWasted() && base.OnBegin();

    protected override void OnStartLeaderSpell(bool animationFinished)
    {
        base.OnStartLeaderSpell(animationFinished);
        if (m_SpawnedUnit.Exists() && !m_SpawnedUnit.GetHealth().IsDead())
            m_SpawnedUnit.GetProcessor().GetProcessFromSource<Action2>(m_DespawnAction)?.Request();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        if ((SpellStarted || IsSummonMissing()) && m_SpawnUnitID.GetName().Length > 0)
            m_SpawnedUnit = Summon(m_SpawnUnitID, Transform.Position);
    }
}
