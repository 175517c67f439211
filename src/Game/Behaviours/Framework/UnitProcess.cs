using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Game;

/// <summary>Something a unit does by itself. Templates share the asset; every unit runs a tuned copy of its own.</summary>
/// <remarks>
/// Pushing a behaviour copies a copy, and only authored fields are copied: mark tuned values <c>[Authored]</c>,
/// and leave run-time state unmarked.
/// </remarks>
public abstract class UnitProcess : DataAsset, ITunedCopy
{
    /// <summary>The index of copies that were pushed onto a unit instead of being listed in its template.</summary>
    public const int PUSHED_INDEX = -1;

    protected Unit m_Unit = null!;

    /// <summary>The transform of the unit's object.</summary>
    protected Transform m_Transform = null!;

    /// <summary>The scheduler may begin it on its own. Requests and pushes ignore this flag.</summary>
    [Authored] private bool m_Allowed = true;

    private Priority m_Priority = Priority.None;
    private UnitProcess? m_Source;
    private TunableHandle? m_TunableHandle;
    private int m_Index = PUSHED_INDEX;
    private int m_ID;

    /// <summary>Higher wins.</summary>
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

    /// <summary>How close the unit must get to a target for this behaviour; ignored unless positive.</summary>
    public virtual float EngageDistance => -1;

    public bool IsActive { get; private protected set; }

    public bool IsAllowed => m_Allowed;

    public bool IsTuned => m_TunableHandle != null;

    public bool IsInitialized => m_ID != 0;

    /// <summary>Whether two copies come from the same asset and were tuned for the same card.</summary>
    public static bool Same(UnitProcess a, UnitProcess b)
    {
        if (a.IsTuned && b.IsTuned)
            return a.m_Source == b.m_Source && a.GetTunableHandle().TunableID == b.GetTunableHandle().TunableID;
        Log.Error("Process.Same() Cannot compare processes that haven't been tuned");
        return false;
    }

    public virtual Unit GetUnit() => m_Unit;

    public Transform GetTransform() => m_Transform;

    public SceneObject GetObject() => m_Transform.Object;

    public Priority GetPriority() => m_Priority;

    /// <summary>The shared asset this is a copy of.</summary>
    public UnitProcess? GetSource() => m_Source;

    public TunableHandle GetTunableHandle() => m_TunableHandle ?? throw new InvalidOperationException($"{Name} has not been tuned");

    /// <summary>Its position in the unit's collection, or <see cref="PUSHED_INDEX"/>.</summary>
    public int GetIndex() => m_Index;

    public int GetID() => m_ID;

    public void OnInstantiate(DataAsset shared, TunableHandle handle)
    {
        if (IsTuned)
        {
            Log.Error("Process.OnInstantiate() This should only ever be called once");
        }
        else
        {
            m_Source = (UnitProcess)shared;
            m_TunableHandle = handle;
        }
    }

    public void Initialize(Unit unit, int processIndex)
    {
        if (IsInitialized)
        {
            Log.Error("Process.InitializeMSG() This should only ever be called once");
            return;
        }

        m_ID = ProcessUtil.GenerateID(unit.GetID(), processIndex);
        m_Index = processIndex;
        m_Priority = ActionPriority;
        m_Unit = unit;
        m_Transform = unit.Transform;
        OnInitialize();
    }

    /// <summary>Disallowing a running behaviour does not stop it.</summary>
    public void SetAllowed(bool allowed)
    {
        if (m_Allowed == allowed)
            return;
        m_Allowed = allowed;
        if (allowed)
            OnAllowed();
        else
            OnDisallowed();
    }

    /// <summary>Takes over from another copy what may have changed since this one was made from it.</summary>
    public virtual void OnPushedAgain(UnitProcess pushed)
    {
    }

    /// <summary>Called every frame, running or not.</summary>
    public virtual void Update()
    {
    }

    /// <summary>Called every frame after the animators, running or not.</summary>
    public virtual void LateUpdate()
    {
    }

    /// <inheritdoc cref="Unit.FindJoint"/>
    /// <returns>The unit's own transform when there is none.</returns>
    protected Transform FindJoint(string name) => m_Unit.FindJoint(name) ?? m_Transform;

    protected bool IsLivingEnemy([NotNullWhen(true)] Unit? other) =>
        other.Exists() && !other.GetHealth().IsDead() && BraskUtil.IsEnemy(m_Unit, other);

    /// <summary>The shared query, reset to the living and targetable enemies of the unit.</summary>
    protected UnitQuery QueryEnemies()
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetEnemy(m_Unit.GetTeam());
        query.ValidTarget();
        return query;
    }

    /// <summary>Only the behaviours listed before this one exist at this point.</summary>
    protected virtual void OnInitialize()
    {
    }

    protected virtual void OnAllowed()
    {
    }

    protected virtual void OnDisallowed()
    {
    }
}
