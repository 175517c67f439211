using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>A tank trap: up to two others of one row are joined to it, each straight north, east, south or west.</summary>
public sealed partial class TankTrapNetworkBehaviour : Behaviour, IUnitDependency
{
    /// <summary>Most walls in one row.</summary>
    public const int MAX_NETWORK = 2;

    private const int MOST_PARTNERS = 2;

    /// <summary>The cosine of a right direction.</summary>
    private const float STRAIGHT = 0.999999f;

    private readonly TankTrapNetworkBehaviour?[] m_Connections = new TankTrapNetworkBehaviour?[4];

    /// <summary>From before it was picked up.</summary>
    private readonly TankTrapNetworkBehaviour?[] m_OldConnections = new TankTrapNetworkBehaviour?[4];
    private BuildingUnit? m_Unit;

    /// <summary>Half of its side.</summary>
    public float GridRadius => m_Unit?.GetData()?.m_GridRadius ?? 0;

    private int GridSize => m_Unit?.GetData()?.m_GridSize ?? 0;

    /// <summary>True when the two stand in the way of each other's squares.</summary>
    /// <param name="p1">The middle of the first one.</param>
    /// <param name="d1">Its extent along x and z.</param>
    /// <param name="p2">The middle of the second one.</param>
    /// <param name="d2">Its extent along x and z.</param>
    public static bool GridCollision(Vector3 p1, Vector2 d1, Vector3 p2, Vector2 d2) =>
        MathF.Abs(p1.X - p2.X) < (d1.X + d2.X) * 0.5f && MathF.Abs(p1.Z - p2.Z) < (d1.Y + d2.Y) * 0.5f;

    public void InitializeMSG(Unit unit) => m_Unit = unit as BuildingUnit;

    public int GetID() => m_Unit?.GetID() ?? Unit.INVALID_ID;

    /// <summary>The card of a piece of wall.</summary>
    public int[] GetDependencies() => [m_WallSegmentID.GetID()];

    public TankTrapNetworkBehaviour? GetConnection(int direction) => m_Connections.ElementAtOrDefault(direction);

    /// <summary>Walls of the row that this trap stands in.</summary>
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

    public bool MaxNodeConnections() => m_Connections.Count(static partner => partner != null) >= MOST_PARTNERS;

    /// <summary>The two rows together would not become too long, nor one row a ring.</summary>
    public bool CanJointNetwork(TankTrapNetworkBehaviour other) =>
        other.GetNetworkConnectionCount() + GetNetworkConnectionCount() < MAX_NETWORK;

    public bool CanConnect(TankTrapNetworkBehaviour other) =>
        CanJointNetwork(other) && IsPositionValidInternal(other) >= 0 && other.IsPositionValidInternal(this) >= 0;

    /// <summary>The free direction in which the other one stands within reach, or -1.</summary>
    public int IsPositionValidInternal(TankTrapNetworkBehaviour other)
    {
        float reach = GridRadius + TTNetwork.MAX_DIST, distance = SqrDistanceTo(other);
        if (MaxNodeConnections() || distance > reach * reach)
            return -1;
        Vector3 way = Util.VectorXZ(other.Transform.Position - Transform.Position, 0);
        Util.Normalize(ref way);
        for (int i = 0; i < m_Connections.Length; i++)
        {
            if (m_Connections[i] != null || Vector3.Dot(way, TTNetwork.DIRECTIONS[i]) < STRAIGHT)
                continue;
            float free = TTNetwork.Raycast(Transform.Position, i, GridSize, Object, other.Object);
            return distance < free * free ? i : -1;
        }

        return -1;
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

    /// <summary>Joins the partners of before, as far as they can still be reached.</summary>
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

    /// <summary>The spots where one more trap would join this one.</summary>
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

    /// <summary>The point of this trap and the walls that it owns which is nearest to another point.</summary>
    /// <param name="point">On the ground.</param>
    /// <param name="ignored">Walls to these are left out.</param>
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

    /// <summary>A building of this size would stand on the trap or on one of its walls.</summary>
    public bool CheckCollisions(Vector3 position, Vector2 dimensions) =>
        GridCollision(GetClosestPoint(position), new Vector2(GridSize), position, dimensions);

    internal float SqrDistanceTo(TankTrapNetworkBehaviour other) => Util.SqrDistanceXZ(Transform.Position, other.Transform.Position);

    protected override void WhenCreated() => HideAreas();

    protected override void WhenEnabled() => TTNetwork.Register(this);

    protected override void WhenDisabled() => TTNetwork.UnRegister(this);

    /// <summary>Nobody is joined to what is gone.</summary>
    protected override void WhenDestroyed()
    {
        BreakAllConnections();
        WallPiecePool.Clear();
    }

    private bool CanTakeMore() => !MaxNodeConnections() && GetNetworkConnectionCount() < MAX_NETWORK;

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
