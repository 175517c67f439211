namespace Ironvale.Game;

/// <summary>Follows a path to the destination that the <see cref="MovementManager"/> grants its unit.</summary>
public sealed class PathfindingAI : Behaviour
{
    public const float END_REACHED_TOLERANCE = .2f;

    private const float ALREADY_THERE = .1f;
    private const float ACCELERATION = 1000;
    private const float TURNING_SPEED = 360;

    /// <summary>Metres that a path must exceed the straight line by; less is a bend round a building.</summary>
    private const float DETOUR = 5;

    private int m_GraphMask = 1;
    private Vector3 m_TargetPosition;
    private Unit m_Unit = null!;
    private NavAgent? m_Agent;
    private int m_OverrideGraphMask;
    private bool m_WaitForRequest;
    private bool m_IsMoving;
    private bool m_PathfindingFailed;
    [Authored] private bool m_ReserveSpace = true;

    public override int Order => -80;

    /// <summary>The last move failed because no path leads there, as from behind a wall.</summary>
    public bool IsCutOff { get; private set; }

    public bool IsUnderground { get; private set; }

    private int AreaMask => m_OverrideGraphMask != 0 ? m_OverrideGraphMask : m_GraphMask;

    private bool IsFollowingPath => m_IsMoving && !m_WaitForRequest;

    public static int GetMaskForSoldier(SoldierData soldier)
    {
        if (soldier.m_MoveType == MoveType.Air)
            return MapManager.AIR_GRAPH_MASK;
        (int land, int water, int beach) = soldier.m_Class == SoldierClass.Vehicle
            ? (MapManager.VEHICLE_LAND_TAG, MapManager.VEHICLE_WATER_TAG, MapManager.VEHICLE_BEACH_TAG)
            : (MapManager.LAND_TAG, MapManager.WATER_TAG, MapManager.BEACH_TAG);
        return soldier.m_DeployElement switch
        {
            MovementElement.Land => land,
            MovementElement.Sea => water,
            MovementElement.Both => land | water | beach,
            _ => 0,
        };
    }

    public void InitializeMSG(Unit unit)
    {
        m_Unit = unit;
        m_Agent = Object.Add<NavAgent>();
        m_Agent.Enabled = false;
        m_Agent.BaseOffset = HeightManager.GetHeight(unit.GetPosition());
        m_Agent.Radius = unit.GetHitBoxRadius();
        m_Agent.StoppingDistance = END_REACHED_TOLERANCE - Util.EPSILON;
        m_Agent.Acceleration = ACCELERATION;
        m_Agent.TurningSpeed = TURNING_SPEED;
        m_GraphMask = unit.GetData() is SoldierData soldier ? GetMaskForSoldier(soldier) : 0;
    }

    /// <summary>Waits for the answer to a move request.</summary>
    public void StartMoving()
    {
        m_WaitForRequest = true;
        m_IsMoving = false;
        m_PathfindingFailed = false;
        IsCutOff = false;
    }

    public void StopMoving()
    {
        m_WaitForRequest = false;
        m_IsMoving = false;
        m_OverrideGraphMask = 0;
        m_Agent?.Enabled = false;
    }

    public bool IsMoving() => m_WaitForRequest || m_IsMoving;

    public void MoveRequestProcessed(bool success, Vector2 movePos)
    {
        if (!IsMoving())
        {
            Log.Error($"{Name} PathfindingAI.MoveRequestProcessed() This should not get called if we're not moving");
        }
        else if (success)
        {
            MoveTo(Util.Vector2To3(movePos, 0));
        }
        else
        {
            Log.Info($"{Name}PathfindingAI.MoveRequestProcessed() Failed to reserve tiles {Time.Now}");
            Fail();
        }
    }

    /// <summary>Whether the rest of the path leads a long way round, as for a boat on the other side of an island.</summary>
    public bool IsOnDetour() => IsFollowingPath && !m_Agent!.PathPending
        && m_Agent.RemainingDistance - Util.DistanceXZ(m_TargetPosition, m_Unit.GetPosition()) > DETOUR;

    /// <summary>Whether it has yet to get into a closed yard, or out of one: if it came up here, it couldn't walk on to its destination.</summary>
    public bool IsBelowWalls() => IsUnderground && IsFollowingPath && !CanReach(Util.Vector3To2(m_TargetPosition));

    public Vector3 GetDestination() => m_IsMoving ? m_TargetPosition : Transform.Position;

    /// <summary>Replaces the unit's area mask until it stops; 0 keeps its own.</summary>
    public void OverridGraphMask(int mask) => m_OverrideGraphMask = mask;

    /// <summary>Whether a path above ground leads to the spot.</summary>
    public bool CanReach(Vector2 spot) => CanReach(Util.Vector3To2(Transform.Position), spot);

    /// <summary>Whether a path would lead it from one spot to another.</summary>
    public bool CanReach(Vector2 from, Vector2 to)
    {
        m_Agent!.AreaMask = AreaMask;
        return m_Agent.CanReach(Util.Vector2To3(from, 0), Util.Vector2To3(to, 0));
    }

    /// <summary>The length of the way to the spot; infinite if there is none.</summary>
    public float MeasureWay(Vector2 spot)
    {
        m_Agent!.AreaMask = AreaMask;
        return m_Agent.Measure(Transform.Position, Util.Vector2To3(spot, 0));
    }

    /// <summary>Metres by which the way to the spot exceeds the straight line.</summary>
    public float MeasureDetour(Vector2 spot) => MeasureWay(spot) - Vector2.Distance(spot, Util.Vector3To2(Transform.Position));

    /// <summary>Under ground it passes below walls and buildings rather than go a long way round. Who comes up there needs another path.</summary>
    public void SetUnderground(bool isUnderground)
    {
        IsUnderground = isUnderground;
        if (IsFollowingPath)
            MoveTo(m_TargetPosition);
    }

    public void SetSpeed(float speed) => m_Agent?.Speed = speed;

    public bool IsReservingSpace() => m_ReserveSpace;

    public void SetReserveSpace(bool reserve) => m_ReserveSpace = reserve;

    public bool PathfindingFailed() => m_PathfindingFailed;

    /// <summary>Seconds until the unit reaches a corner within engageDistance of the position, or −1.</summary>
    public float GetEngageTime(Vector3 position, float engageDistance) =>
        FindCorner(GetCorners(nameof(GetEngageTime)), position, 0, engageDistance, out float time) < 0 ? -1 : time;

    /// <summary>The first corner at which a pursuer from the position, moving at speed s, can engage the unit.</summary>
    public Vector3 GetClosestPointOnPath(Vector3 position, float s, float engageDistance)
    {
        ReadOnlySpan<Vector3> corners = GetCorners(nameof(GetClosestPointOnPath));
        if (corners.IsEmpty)
            return m_Unit.GetPosition();
        int index = FindCorner(corners, position, s, engageDistance, out _);
        return index < 0 ? corners[^1] : corners[index];
    }

    public Vector3 GetEndPoint() => GetCorners(nameof(GetEndPoint)) is [.., var last] ? last : m_Unit.GetPosition();

    protected override void EachFrame()
    {
        if (!IsFollowingPath)
            return;
        m_Agent!.BaseOffset = HeightManager.GetHeight(m_Unit.GetPosition());
        if (m_Agent.PathPending)
            return;
        DrawPath(m_Agent.Corners);
        IsCutOff = m_Agent.Status != NavPathStatus.Complete;
        if (IsCutOff)
            Fail();
        else if (m_Agent.RemainingDistance < END_REACHED_TOLERANCE)
            StopMoving();
    }

    private static void DrawPath(ReadOnlySpan<Vector3> corners)
    {
        for (int i = 1; i < corners.Length; i++)
            Core.DebugUtil.DrawLine2(BraskDebugOptions.DrawPathfinding, corners[i - 1] + Vector3.UnitY, corners[i] + Vector3.UnitY, Color.White);
    }

    private void MoveTo(Vector3 destination)
    {
        m_TargetPosition = destination;
        if (Util.SqrDistanceXZ(destination, m_Unit.GetPosition()) < ALREADY_THERE * ALREADY_THERE)
        {
            StopMoving();
            return;
        }

        m_WaitForRequest = false;
        m_IsMoving = true;
        m_Agent!.Enabled = true;
        m_Agent.AreaMask = IsUnderground && MeasureDetour(Util.Vector3To2(destination)) > DETOUR ? AreaMask | NavAreas.BELOW_OBSTACLES : AreaMask;
        m_Agent.SetDestination(destination);
    }

    private void Fail()
    {
        m_PathfindingFailed = true;
        StopMoving();
    }

    private ReadOnlySpan<Vector3> GetCorners(string caller)
    {
        if (!IsFollowingPath)
            return [];
        if (m_Agent!.Corners.IsEmpty)
            Log.Warning($"{Name} PathfindingAI.{caller}() Has zero length path, can this happen?");
        return m_Agent.Corners;
    }

    /// <returns>The index of the first corner that the pursuer can engage by the time the unit gets there, or −1.</returns>
    private int FindCorner(ReadOnlySpan<Vector3> corners, Vector3 pursuer, float pursuerSpeed, float engageDistance, out float time)
    {
        time = 0;
        for (int i = 1; i < corners.Length; i++)
        {
            time += Util.DistanceXZ(corners[i - 1], corners[i]) / MathF.Max(m_Agent!.Speed, Util.EPSILON);
            if (Util.DistanceXZ(corners[i], pursuer) - time * pursuerSpeed < engageDistance)
                return i;
        }

        return -1;
    }
}
