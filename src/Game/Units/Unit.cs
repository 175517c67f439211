using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>
/// A soldier, vehicle, hero or building with an id, a team and a card. The components on and below its object receive it
/// through the message "InitializeMSG" when it registers.
/// </summary>
public abstract partial class Unit : Behaviour, IAimer
{
    public const int INVALID_ID = 0;
    public const int NO_SQUAD = -1;

    /// <summary>Where people are struck, as a share of their height, and how far before their middle, as a share of their radius.</summary>
    private const float CHEST = .42f, CHEST_GAP = .4f;

    /// <summary>The same for machines.</summary>
    private const float DECK = .8f, DECK_GAP = .7f;

    /// <summary>Metres by which the place that is struck lies before them, as the player sees it.</summary>
    private const float FRONT = 2;

    private readonly Allegiance m_Allegiance = new();
    private readonly Targetable m_Targetable = new();
    private readonly UnitSpeed m_SpeedScale = new();
    private readonly Processor m_Processor = new();
    private readonly List<ITargetRequest> m_Requests = [];

    [Authored] private ProcessCollection m_Processes = new();

    private int m_ID;
    private int m_Squad = NO_SQUAD;
    private UnitData m_Data = null!;
    private int m_Rank;
    private TunableHandle m_TunableHandle = null!;
    private HealthBehaviour m_Health = null!;
    private Collider? m_Collider;
    private Vector2 m_Extents = Vector2.One;
    private BaseTargetingBehaviour? m_MainTargeting;
    private BaseTargetingSO? m_CurrentTargeting;
    private UnitUIBehaviour? m_UI;
    private PathfindingAI? m_Pathing;
    private Animator? m_Animator;
    private Transform? m_Transform;
    private Transform? m_MotionRoot;
    private FigureLook? m_Figure;
    private WeaponRig? m_Rig;
    private MovementElement m_CurrentElement;

    public ProcessCollection Processes => m_Processes;

    public int GetID() => m_ID;

    /// <summary>Buildings of the home base get their id from the server after they are placed.</summary>
    public void SetID(int id) => m_ID = id;

    public int GetSquad() => m_Squad;

    public UnitData GetData() => m_Data;

    public int GetRank() => m_Rank;

    public TunableHandle GetTunableHandle() => m_TunableHandle;

    public Allegiance GetAllegiance() => m_Allegiance;

    public Team GetTeam() => m_Allegiance.GetCurrentTeam();

    public Collider? GetCollider() => m_Collider.Exists() ? m_Collider : null;

    /// <summary>Hit-box radius and height.</summary>
    public Vector2 GetExtents() => m_Extents;

    public virtual float GetHitBoxRadius() => m_Extents.X;

    /// <summary>Whether it is still seen to jump to its place.</summary>
    internal bool IsLanding => m_Figure?.IsLanding == true;

    /// <summary>Factor by which the unit is drawn larger than it is.</summary>
    public float GetDrawScale() => m_Figure?.Scale ?? 1;

    /// <summary>Metres that the model is drawn wide.</summary>
    public float GetDrawWidth() => m_Figure?.Width ?? 2 * GetHitBoxRadius();

    /// <summary>The same across its narrower side.</summary>
    public float GetDrawBreadth() => m_Figure?.Breadth ?? 2 * GetHitBoxRadius();

    /// <summary>Metres that the model is drawn high.</summary>
    public float GetDrawHeight() => m_Figure is { Height: > 0 and var height } ? height : m_Extents.Y * GetDrawScale();

    /// <summary>Metres between where the unit is drawn and where it is.</summary>
    public Vector3 GetDrawShift() => m_Figure?.Shift ?? Vector3.Zero;

    /// <inheritdoc cref="FigureLook.Slide"/>
    public Vector3 GetSlide() => m_Figure?.Slide ?? Vector3.Zero;

    /// <inheritdoc cref="FigureLeap.Goal"/>
    internal Vector3 GetLeap() => m_Figure?.LeapGoal ?? Vector3.Zero;

    /// <summary>Where the unit's feet are drawn.</summary>
    public Vector3 GetDrawnPosition() => GetPosition() + GetDrawShift();

    /// <summary>Where the unit's feet will be drawn when it has made way for others.</summary>
    internal Vector3 GetDrawnGoal() => GetPosition() + (m_Figure?.Goal ?? Vector3.Zero);

    /// <inheritdoc cref="FigureSpacing.CanTake"/>
    internal bool CanBeDrawnAt(Vector3 place) => m_Figure?.CanTake(place) == true;

    /// <inheritdoc cref="FigureSpacing.TakePlace"/>
    internal void TakeDrawnPlace(Vector3 place) => m_Figure?.TakePlace(place);

    /// <inheritdoc cref="FigureSpacing.Ahead"/>
    internal Vector3 GetWayAhead() => m_Figure?.Ahead ?? Vector3.Zero;

    /// <summary>Where the middle of the model is drawn: what shots are seen to hit.</summary>
    public Vector3 GetDrawnCenter() => GetCenter() + GetCenterShift();

    /// <summary>
    /// Returns where a beam or a stream is seen to strike: people in their chest, and machines high up, so that it passes over whoever is between.
    /// </summary>
    /// <param name="from">Where it leaves.</param>
    public Vector3 GetStruckPlace(Vector3 from)
    {
        if (this is BuildingUnit)
            return GetDrawnCenter() - Way(GetDrawnCenter()) * m_Extents.X;
        (float height, float gap) = BraskUtil.IsHuman(this) ? (CHEST, CHEST_GAP) : (DECK, DECK_GAP);
        Vector3 aim = GetRootPosition() + GetDrawShift() + GetSlide() + Vector3.UnitY * (GetDrawHeight() * height), way = Way(aim);

        // Their legs would hide what comes from the player's side.
        float front = FRONT * MathF.Max(-Vector3.Dot(way, GameView.TowardsCamera), 0);
        return aim - way * (m_Extents.X * GetDrawScale() * gap) + GameView.TowardsCamera * front;

        Vector3 Way(Vector3 to)
        {
            Vector3 way = to - from;
            Util.Normalize(ref way);
            return way;
        }
    }

    /// <summary>Metres between where the unit's centre is drawn and where it is.</summary>
    public Vector3 GetCenterShift() => GetDrawShift() + Vector3.UnitY * (m_Extents.Y / 2 * (GetDrawScale() - 1));

    /// <summary>Shows that the unit is about to strike another.</summary>
    public void ShowBackswing(Unit target) => m_Figure?.DrawBack(target);

    /// <summary>Shows whom the unit strikes at this moment.</summary>
    public void ShowStrike(Unit target, bool isBlow) => m_Figure?.Strike(target, isBlow);

    /// <inheritdoc cref="FigureShock.OnBlast"/>
    public void ShowBlast(Vector3 way, float force, float delay) => m_Figure?.OnBlast(way, force, delay);

    /// <summary>Lets the model vanish.</summary>
    /// <param name="share">Fraction of its size.</param>
    public void ShowRemainder(float share) => m_Figure?.Remainder = share;

    /// <summary>Only people can.</summary>
    public void ShowCheer() => m_Figure?.Cheer();

    /// <inheritdoc cref="FigureLook.Calm"/>
    public void ShowRelief() => m_Figure?.Calm();

    public Targetable GetTargetable() => m_Targetable;

    public HealthBehaviour GetHealth() => m_Health;

    /// <summary>Null for units that never move.</summary>
    public PathfindingAI? GetPathing() => m_Pathing;

    public Animator? GetAnimator() => m_Animator.Exists() ? m_Animator : null;

    public UnitUIBehaviour? GetUI() => m_UI;

    /// <summary>The unit object's transform; for a building, its motion root.</summary>
    public Transform GetTransform() => m_Transform ?? Transform;

    /// <summary>The joint of the model that moves with its animation.</summary>
    public Transform GetRootTransform() => m_MotionRoot ?? Transform;

    public Vector3 GetPosition() => GetTransform().Position;

    public Quaternion GetRotation() => GetTransform().Rotation;

    public Vector3 GetRootPosition() => GetRootTransform().Position;

    public Quaternion GetRootRotation() => GetRootTransform().Rotation;

    public Vector3 GetCenter() => GetTop(0.5f);

    public Vector3 GetTop(float scale = 1) => GetRootPosition() + new Vector3(0, m_Extents.Y * scale, 0);

    /// <summary>Returns a joint of the model, where battles have it; null if there is none of that name.</summary>
    public Transform? FindJoint(string? name) => Str.IsEmpty(name) ? null : m_Rig?.Find(name!) ?? Transform.FindDeep(name!);

    public MovementElement GetCurrentElement() => m_CurrentElement;

    public void SetCurrentElement(MovementElement element) => m_CurrentElement = element;

    public UnitSpeed GetSpeedScale() => m_SpeedScale;

    public Processor GetProcessor() => m_Processor;

    /// <summary>The main targeting; null outside battles.</summary>
    public BaseTargetingSO? GetTargeting() => m_MainTargeting?.Instance;

    public Unit? GetTarget() => m_CurrentTargeting?.GetTarget() is { } target && target.Exists() ? target : null;

    public bool CanMove() => m_Pathing != null;

    public bool IsMoving() => m_Pathing?.IsMoving() == true;

    public bool IsReservingSpace() => m_Pathing?.IsReservingSpace() == true;

    /// <summary>Where the unit is heading; its position while it stands still.</summary>
    public Vector3 GetDestination() => GetCurrentAction() switch
    {
        ForceMoveAction2 forced => forced.GetDesination(),
        ExitVehicleAction2 exit => exit.GetDestination(),
        _ => m_Pathing?.GetDestination() ?? GetPosition(),
    };

    public Vector2 GetDestination2() => Util.Vector3To2(GetDestination());

    public bool IsInVehicle() => GetCurrentAction() is PilotAction2;

    /// <summary>By a stun or a lack of power.</summary>
    public bool IsSwitchedOff() => GetCurrentAction() is StunAction2 or PowerAction2;

    /// <summary>The vehicle it rides in.</summary>
    public Unit? GetRide() => (GetCurrentAction() as PilotAction2)?.Ride;

    public float GetEngageDistance() => m_Processor.GetEngageDistance();

    public Action2? GetCurrentAction() => m_Processor.GetCurrentAction();

    public T? GetAction<T>() where T : Action2 => m_Processor.GetAction<T>();

    public T? GetPassive<T>() where T : Passive2 => m_Processor.GetPassive<T>();

    public T? RequestAction<T>() where T : Action2 => m_Processor.RequestAction<T>();

    public bool RequestAction(Action2? action) => m_Processor.RequestAction(action);

    public Action2? PushAction(Action2? pushedAction) => m_Processor.PushAction(pushedAction);

    public Passive2? PushPassive(Passive2? passive) => m_Processor.PushPassive(passive);

    public bool StartPassive(Passive2? passive) => m_Processor.StartPassive(passive);

    public void ResetAI(UnitProcess.Priority priority) => m_Processor.ResetAI(priority);

    /// <summary>
    /// Sets the unit up; its model must be attached by now. Behaviours initialize before the targeting and the path agent
    /// exist, and may already hide or move the unit.
    /// </summary>
    public virtual void Register(int id, Team team, int squad, UnitData data, TunableHandle tunableHandle)
    {
        m_ID = id;
        m_Squad = squad;
        m_Data = data;
        m_TunableHandle = tunableHandle;
        m_Rank = tunableHandle.TunableRank;
        m_SpeedScale.ScaleAttackSpeed(tunableHandle.AtkSpeedScale, scaleAnimation: true);
        m_Allegiance.Initialize(team);
        FindComponents();
        m_Health.Initialize(this);
        Measure();
        m_CurrentElement = Shore.GetUnitElement(this);
        m_Processor.Initialize(this, m_Processes);
        m_Processor.GetProcesses(m_Requests, active: false);
        m_Targetable.Initialize(this);
        OnRegister();
        Object.Broadcast("InitializeMSG", this);
    }

    public void OnUpdate()
    {
        GetTargeting()?.Update();
        m_Processor.Update();
        float speed = IsMoving() ? m_SpeedScale.GetMoveAnimationSpeed() : m_SpeedScale.GetAttackAnimationSpeed();
        m_Animator?.Speed = speed;
        m_Animator?.Pace = (m_Figure?.Pace ?? 1) / (IsMoving() && speed > 0 ? speed : 1);
    }

    public void OnLateUpdate()
    {
        m_Processor.LateUpdate();
        if (BraskDebugOptions.DrawTargeting.IsSet() && GetTarget() is { } target)
            Core.DebugUtil.DrawLine2(BraskDebugOptions.DrawTargeting, GetPosition() + Vector3.UnitY, target.GetPosition() + Vector3.UnitY, ColorConst.Orange);
    }

    /// <summary>Updates all targetings and picks the one that supplies the unit's target.</summary>
    /// <returns>Whether that pick changed the target.</returns>
    public bool UpdateTarget()
    {
        if (m_Health.IsDead())
        {
            ClearTargets();
            return false;
        }

        GetTargeting()?.UpdateTarget();
        foreach (ITargetRequest request in m_Requests)
        {
            if (request.RequestTarget())
                request.GetTargeting()?.UpdateTarget();
            else
                request.GetTargeting()?.ClearTarget();
        }

        Unit? previous = GetTarget();
        m_CurrentTargeting = PickTargeting();
        return GetTarget() != previous;
    }

    /// <summary>Makes playback aim at what the unit aimed at in the battle.</summary>
    public void ReplayTarget(Unit target)
    {
        m_CurrentTargeting = GetTargeting();
        m_CurrentTargeting?.SetTarget(target);
    }

    public void SetSquad(int squadID)
    {
        if (m_Squad >= 0)
        {
            Log.Warning($"{Name}Attempting to assign new squad ID, but unit is already in a squad.");
            return;
        }

        m_Squad = squadID;
        UnitManager.Get()?.OnSquadChanged();
    }

    /// <summary>The last step of the registration before "InitializeMSG" is sent.</summary>
    protected virtual void OnRegister()
    {
    }

    protected void SetTransform(Transform transform) => m_Transform = transform;

    protected override void WhenDestroyed()
    {
        if (Host.Quitting)
            return;
        m_Processor.OnDestroy();
        FXManager.Reclaim(Transform);

        // A unit that was refused as a duplicate shares its id with the registered one.
        if (UnitManager.Get() is { } units && units.GetUnit(m_ID) == this)
            units.RemoveUnit(m_ID);
    }

    private void FindComponents()
    {
        m_MotionRoot = BraskUtil.GetMotionRoot(Transform);
        m_MainTargeting = Get<BaseTargetingBehaviour>();
        m_UI = Get<UnitUIBehaviour>();
        m_Figure = Get<FigureLook>();
        m_Health = Get<HealthBehaviour>() ?? Object.Add<HealthBehaviour>();
        m_Pathing = Get<PathfindingAI>();
        m_Animator = Object.GetBelow<Animator>();
        m_Rig = Get<WeaponRig>();
        if (m_Animator != null)
            m_Rig?.Build(m_Animator);
    }

    private void Measure()
    {
        m_Collider = Object.GetBelow<Collider>();
        if (m_Collider == null)
            Log.Warning($"{Name} Unit.Register() Couldn't find collider on unit");
        else
            m_Extents = UnitLoader.CalculateExtents(m_Collider);
    }

    private void ClearTargets()
    {
        GetTargeting()?.ClearTarget();
        foreach (ITargetRequest request in m_Requests)
            request.GetTargeting()?.ClearTarget();
    }

    /// <summary>Any request with a target beats the main targeting; the first wins among equal priorities.</summary>
    private BaseTargetingSO? PickTargeting()
    {
        BaseTargetingSO? best = GetTargeting();
        int bestPriority = int.MinValue;
        foreach (ITargetRequest request in m_Requests)
        {
            if (request.GetTargeting() is { } targeting && targeting.GetTarget().Exists() && request.GetPriority() > bestPriority)
            {
                best = targeting;
                bestPriority = request.GetPriority();
            }
        }

        return best;
    }
}
