namespace Ironvale.Game;

/// <summary>Something that a unit does by itself. Units share it as data; each one runs a copy of its own.</summary>
public abstract class UnitProcess : DataAsset, ITunedCopy
{
    private Unit? m_Unit;
    private DataAsset? m_Source;
    private TunableHandle? m_TunableHandle;

    /// <summary>What matters more wins.</summary>
    public enum Priority
    {
        None = int.MinValue,
        Lowest = -1000,
        VeryLow = -100,
        Low = -10,
        Medium = 0,
        High = 100,
        Higher = 200,
        Skill = 1000,
        Intro = 1001,
        Pilot = 1100,
        GoTo = 1500,
        ForceMove = 1501,
        PartitionAttack = 1900,
        Stun = 2000,
        Spell = 3000,
        Highest = int.MaxValue - 1,
        Death = int.MaxValue,
    }

    public virtual Priority ActionPriority => Priority.Low;

    public bool IsActive { get; protected set; }

    public Unit GetUnit() => m_Unit ?? throw new InvalidOperationException($"{Name} has no unit");

    /// <summary>What it is a copy of.</summary>
    public DataAsset? GetSource() => m_Source;

    public TunableHandle? GetTunableHandle() => m_TunableHandle;

    public void OnInstantiate(DataAsset shared, TunableHandle handle) => (m_Source, m_TunableHandle) = (shared, handle);

    public void Initialize(Unit unit)
    {
        m_Unit = unit;
        OnInitialize();
    }

    protected virtual void OnInitialize()
    {
    }
}
