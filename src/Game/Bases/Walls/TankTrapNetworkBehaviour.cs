using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>A tank trap. It connects to up to two others, each due north, east, south or west.</summary>
public sealed partial class TankTrapNetworkBehaviour : Behaviour, IUnitDependency
{
    /// <summary>Maximum number of walls in one chain.</summary>
    public const int MAX_NETWORK = 2;

    /// <summary>Minimum cosine for a direction to count as axis-aligned.</summary>
    private const float STRAIGHT = 0.999999f;

    private readonly TankTrapNetworkBehaviour?[] m_Connections = new TankTrapNetworkBehaviour?[4];

    /// <summary>The connections it had before it was picked up.</summary>
    private readonly TankTrapNetworkBehaviour?[] m_OldConnections = new TankTrapNetworkBehaviour?[4];
    private BuildingUnit? m_Unit;

    /// <summary>Half its side length.</summary>
    public float GridRadius => m_Unit?.GetData()?.m_GridRadius ?? 0;

    private int GridSize => m_Unit?.GetData()?.m_GridSize ?? 0;

    /// <summary>True if two axis-aligned rectangles, given by centre and size, overlap.</summary>
    public static bool GridCollision(Vector3 p1, Vector2 d1, Vector3 p2, Vector2 d2) =>
        MathF.Abs(p1.X - p2.X) < (d1.X + d2.X) * 0.5f && MathF.Abs(p1.Z - p2.Z) < (d1.Y + d2.Y) * 0.5f;

    public void InitializeMSG(Unit unit) => m_Unit = unit as BuildingUnit;

    public int GetID() => m_Unit?.GetID() ?? Unit.INVALID_ID;

    /// <summary>The card of a wall segment.</summary>
    public int[] GetDependencies() => [m_WallSegmentID.GetID()];

    public TankTrapNetworkBehaviour? GetConnection(int direction) => m_Connections.ElementAtOrDefault(direction);

    /// <summary>The number of walls in this trap's chain.</summary>
    public int GetNetworkConnectionCount() => CountConnectionsRecursive(null);

    public int CountConnectionsRecursive(TankTrapNetworkBehaviour? parent)
    {
        int count = 0;
        foreach (TankTrapNetworkBehaviour? partner in m_Connections)
        {
            if (partner != null && partner != parent)
                count += 1 + partner.CountConnectionsRecursive(this);
        }

        return count;
    }

    public bool MaxNodeConnections() => m_Connections.Count(static partner => partner != null) >= BuildingPlaces.WALLS_PER_POST;

    /// <summary>True if the connection would neither make the chain too long nor close a loop.</summary>
    public bool CanJointNetwork(TankTrapNetworkBehaviour other) =>
        other.GetNetworkConnectionCount() + GetNetworkConnectionCount() < MAX_NETWORK;

    public bool CanConnect(TankTrapNetworkBehaviour other) =>
        CanJointNetwork(other) && IsPositionValidInternal(other) >= 0 && other.IsPositionValidInternal(this) >= 0;

    /// <summary>Returns the free direction in which the other trap is in range, or -1.</summary>
    public int IsPositionValidInternal(TankTrapNetworkBehaviour other) => GetDirection(other.Transform.Position, other.Object);

    /// <summary>True if a new trap at this place would be joined by a wall over land that is still free.</summary>
    public bool WouldWallOff(Vector3 place, Footprint[] land)
    {
        return CanTakeMore() && GetDirection(place, Object) >= 0
            && Array.Exists(land, side => LandTo(place).Overlaps(side) && !LandTo(Transform.Position).Overlaps(side));

        Footprint LandTo(Vector3 end)
        {
            Vector3 low = Vector3.Min(Transform.Position, end), high = Vector3.Max(Transform.Position, end);
            return new Footprint(low.X, low.Z, high.X, high.Z).Widen(GridRadius);
        }
    }

    public void Connect(TankTrapNetworkBehaviour? other)
    {
        if (other == null)
            Log.Error($"{Name} TankTrapNetworkBehaviour.MakeConnection() Passed null connection");
        else if (!CanJointNetwork(other))
            Log.Error($"{Name} TankTrapNetworkBehaviour.MakeConnection() Can't combine networks {other.Name}");
        else if (IsPositionValidInternal(other) is var there && there < 0)
            Log.Error($"{Name} TankTrapNetworkBehaviour.MakeConnection() Can't connect to {other.Name}");
        else if (other.IsPositionValidInternal(this) is var back && back < 0)
            Log.Error($"{Name} TankTrapNetworkBehaviour.MakeConnection() {other.Name} can't connect to us");
        else
            Join(other, there, back);
    }

    /// <summary>Reconnects to previous partners that are still in range.</summary>
    public void Reconnect()
    {
        for (int i = 0; i < m_OldConnections.Length; i++)
        {
            if (m_OldConnections[i] is not { } old || !old.Exists() || !CanConnect(old))
                continue;
            Connect(old);
            m_OldConnections[i] = null;
        }
    }

    public void BreakAllConnections()
    {
        for (int i = 0; i < m_Connections.Length; i++)
        {
            m_OldConnections[i] = m_Connections[i];
            if (m_Connections[i] is { } partner)
                BreakConnetion(partner);
        }
    }

    public void BreakConnetion(TankTrapNetworkBehaviour other)
    {
        Forget(other);
        other.Forget(this);
    }

    /// <summary>The positions where another trap would connect to this one.</summary>
    public List<Vector3> GetConnectionLocations(TankTrapNetworkBehaviour? selected)
    {
        List<Vector3> spots = new(m_Connections.Length);
        if (!CanTakeMore())
            return spots;
        float distance = TTNetwork.MIN_DIST + GridSize;
        for (int i = 0; i < m_Connections.Length; i++)
        {
            if (m_Connections[i] == null && TTNetwork.Raycast(Transform.Position, i, GridSize, Object, (selected ?? this).Object) > distance)
                spots.Add(Transform.Position + (TTNetwork.DIRECTIONS[i] * distance));
        }

        return spots;
    }

    /// <summary>Returns the nearest point on this trap or on the walls it owns.</summary>
    /// <param name="ignored">Walls leading to these traps are skipped.</param>
    public Vector3 GetClosestPoint(Vector3 point, params ReadOnlySpan<SceneObject> ignored)
    {
        Vector3 place = Transform.Position, nearest = place;
        for (int i = 0; i < m_Walls.Length; i++)
        {
            if (m_Connections[i] is not { } partner || ignored.Contains(partner.Object))
                continue;
            Vector3 way = TTNetwork.DIRECTIONS[i];
            float length = Util.DistanceXZ(place, partner.Transform.Position);
            Vector3 onWall = place + (way * Math.Clamp(Vector3.Dot(way, point - place), 0, length));
            if (Util.SqrDistanceXZ(onWall, point) < Util.SqrDistanceXZ(nearest, point))
                nearest = onWall;
        }

        return nearest;
    }

    /// <summary>True if a building of this size would overlap the trap or one of its walls.</summary>
    public bool CheckCollisions(Vector3 position, Vector2 dimensions) =>
        GridCollision(GetClosestPoint(position), new Vector2(GridSize), position, dimensions);

    internal float SqrDistanceTo(TankTrapNetworkBehaviour other) => Util.SqrDistanceXZ(Transform.Position, other.Transform.Position);

    protected override void WhenCreated() => HideAreas();

    protected override void WhenEnabled() => TTNetwork.Register(this);

    protected override void WhenDisabled() => TTNetwork.UnRegister(this);

    /// <summary>Disconnects its partners. In a battle its wall pieces are units of their own, and outlast it.</summary>
    protected override void WhenDestroyed()
    {
        if (m_Unit is BuildingUnitBattle)
            return;
        BreakAllConnections();
        WallPiecePool.Clear();
    }

    private bool CanTakeMore() => !MaxNodeConnections() && GetNetworkConnectionCount() < MAX_NETWORK;

    /// <param name="ignored">What stands at that place already.</param>
    private int GetDirection(Vector3 place, SceneObject ignored)
    {
        float reach = GridRadius + TTNetwork.MAX_DIST, distance = Util.SqrDistanceXZ(Transform.Position, place);
        if (MaxNodeConnections() || distance > reach * reach)
            return -1;
        Vector3 way = Util.VectorXZ(place - Transform.Position, 0);
        Util.Normalize(ref way);
        for (int i = 0; i < m_Connections.Length; i++)
        {
            if (m_Connections[i] != null || Vector3.Dot(way, TTNetwork.DIRECTIONS[i]) < STRAIGHT)
                continue;
            float free = TTNetwork.Raycast(Transform.Position, i, GridSize, Object, ignored);
            return distance < free * free ? i : -1;
        }

        return -1;
    }

    private void Join(TankTrapNetworkBehaviour other, int there, int back)
    {
        m_Connections[there] = other;
        other.m_Connections[back] = this;
        SpawnWalls();
        other.SpawnWalls();
    }

    private void Forget(TankTrapNetworkBehaviour partner)
    {
        int direction = Array.IndexOf(m_Connections, partner);
        if (direction < 0)
            return;
        m_Connections[direction] = null;
        DestroyWalls();
    }
}
