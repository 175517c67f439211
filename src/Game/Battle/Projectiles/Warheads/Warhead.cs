namespace Ironvale.Game;

/// <summary>A payload that a projectile releases where it lands. Each use works on its own copy of the asset.</summary>
public class Warhead : DataAsset, ITunedCopy
{
    private TunableHandle m_TunableHandle = new();
    private Warhead? m_Source;
    private Team m_Team;
    private bool m_Active;

    public TunableHandle TunableHandle => m_TunableHandle;

    /// <summary>The asset this copy was made from.</summary>
    public Warhead? Source => m_Source;

    public bool IsTuned { get; private set; }

    public bool IsInitialized { get; private set; }

    /// <summary>Where it detonated.</summary>
    protected Vector3 Position { get; set; }

    protected Quaternion Rotation { get; set; } = Quaternion.Identity;

    public Team GetTeam() => m_Team;

    public bool IsActive() => m_Active;

    /// <summary>The size of its effects.</summary>
    public virtual Vector3 GetExtents() => Vector3.One;

    public void Initialize(UnitProcess owner) => Initialize(owner.GetUnit().Name, owner.GetUnit().GetTeam());

    public void Initialize(BaseSpell spell) => Initialize(spell.Name, spell.GetTeam());

    public void OnInstantiate(DataAsset? source, TunableHandle handle)
    {
        m_TunableHandle = handle;
        m_Source = source as Warhead;
        IsTuned = true;
        OnInit();
    }

    /// <summary>A copy of this tuned warhead for one shot; the caller still has to initialise it.</summary>
    public Warhead CopyForShot()
    {
        Warhead copy = World.Copy(this);
        copy.OnInstantiate(m_Source, m_TunableHandle);
        return copy;
    }

    public void Activate(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
        if (m_Team == Team.None)
            Log.Error($"{Name} {GetType().Name}.Start() Not initialized");
        if (!OnBegin())
        {
            World.Destroy(this);
            return;
        }

        m_Active = true;
        WarheadManager.Add(this);
    }

    /// <summary>Called every frame by the <see cref="WarheadManager"/>.</summary>
    public void Update()
    {
        OnUpdate();
        if (!IsDone())
            return;
        OnEnd();
        WarheadManager.Remove(this);
        World.Destroy(this);
    }

    protected virtual bool IsDone() => true;

    /// <summary>Runs after tuning and again after initialisation.</summary>
    protected virtual void OnInit()
    {
    }

    /// <returns>False makes the activation fail.</returns>
    protected virtual bool OnBegin() => true;

    protected virtual void OnUpdate()
    {
    }

    protected virtual void OnEnd()
    {
    }

    private void Initialize(string ownerName, Team team)
    {
        Name = $"{Name}_{ownerName}";
        m_Team = team;
        IsInitialized = true;
        OnInit();
    }
}
