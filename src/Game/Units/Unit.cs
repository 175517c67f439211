namespace Ironvale.Game;

/// <summary>
/// Somebody or something that stands in a scene with an id, a team and a card. Components beside and below it learn of
/// their unit by the message "InitializeMSG".
/// </summary>
public abstract class Unit : Behaviour
{
    public const int INVALID_ID = 0;

    private readonly Allegiance m_Allegiance = new();
    private readonly UnitSpeed m_SpeedScale = new();
    private readonly Processor m_Processor = new();
    private int m_ID;
    private int m_Squad = -1;
    private UnitData? m_Data;
    private TunableHandle? m_TunableHandle;
    private Collider? m_Collider;
    private Animator? m_Animator;
    private Transform? m_Transform;
    private Transform? m_MotionRoot;
    private Vector2 m_Extents = Vector2.One;
    private MovementElement m_CurrentElement;

    /// <summary>What it does by itself.</summary>
    [Authored] private SOTunableCollection<UnitProcess> m_Processes = new();

    public int GetID() => m_ID;

    /// <summary>Buildings of the base get theirs from the server, after they stand.</summary>
    public void SetID(int id) => m_ID = id;

    /// <summary>-1 when it belongs to none.</summary>
    public int GetSquad() => m_Squad;

    public UnitData? GetData() => m_Data;

    public int GetRank() => m_TunableHandle?.TunableRank ?? 0;

    public TunableHandle? GetTunableHandle() => m_TunableHandle;

    public Allegiance GetAllegiance() => m_Allegiance;

    public Team GetTeam() => m_Allegiance.GetCurrentTeam();

    public Collider? GetCollider() => m_Collider.Exists() ? m_Collider : null;

    /// <summary>Radius on the ground and height.</summary>
    public Vector2 GetExtents() => m_Extents;

    public virtual float GetHitBoxRadius() => m_Extents.X;

    public Animator? GetAnimator() => m_Animator.Exists() ? m_Animator : null;

    /// <summary>The part that moves it; that of a building is its model's.</summary>
    public Transform GetTransform() => m_Transform ?? Transform;

    /// <summary>The part of the model that moves with its animation.</summary>
    public Transform GetRootTransform() => m_MotionRoot ?? Transform;

    public Vector3 GetPosition() => GetTransform().Position;

    public Quaternion GetRotation() => GetTransform().Rotation;

    public Vector3 GetRootPosition() => GetRootTransform().Position;

    public Quaternion GetRootRotation() => GetRootTransform().Rotation;

    public Vector3 GetCenter() => GetTop(0.5f);

    public Vector3 GetTop(float scale = 1) => GetRootPosition() + new Vector3(0, m_Extents.Y * scale, 0);

    public MovementElement GetCurrentElement() => m_CurrentElement;

    public void SetCurrentElement(MovementElement element) => m_CurrentElement = element;

    public UnitSpeed GetSpeedScale() => m_SpeedScale;

    public Processor GetProcessor() => m_Processor;

    /// <summary>Gives it its place in the game. Its model has to hang on it by then.</summary>
    public virtual void Register(int id, Team team, int squad, UnitData data, TunableHandle tunableHandle)
    {
        (m_ID, m_Squad, m_Data, m_TunableHandle) = (id, squad, data, tunableHandle);
        m_SpeedScale.ScaleSpeed(1, tunableHandle.AtkSpeedScale, scaleAnimation: true);
        m_Allegiance.Initialize(team);
        m_MotionRoot = BraskUtil.GetMotionRoot(Transform);
        m_Animator = Object.GetBelow<Animator>();
        Measure();
        m_CurrentElement = Shore.GetElement(Transform, GetHitBoxRadius());
        m_Processor.Initialize(this, m_Processes, tunableHandle);
        OnRegister();
        Object.Broadcast("InitializeMSG", this);
    }

    public void SetSquad(int squadID)
    {
        if (m_Squad >= 0)
            Log.Warning($"{Name}Attempting to assign new squad ID, but unit is already in a squad.");
        else
            m_Squad = squadID;
    }

    /// <summary>The last step of the registration before others hear of it.</summary>
    protected virtual void OnRegister()
    {
    }

    protected void SetTransform(Transform transform) => m_Transform = transform;

    private void Measure()
    {
        m_Collider = Object.GetBelow<Collider>();
        if (m_Collider == null)
            Log.Warning($"{Name} Unit.Register() Couldn't find collider on unit");
        else
            m_Extents = UnitLoader.CalculateExtents(m_Collider);
    }
}
