using Ironvale.Game.Core;
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// All tank traps of a scene: placement rules, connections and their persistence. Two connected traps have a wall between them.
/// </summary>
public static partial class TTNetwork
{
    public const int N = 0, E = 1, S = 2, W = 3;

    /// <summary>Clearance around a trap and its walls.</summary>
    public const int MIN_DIST = BuildingPlaces.POST_CLEARANCE;

    /// <summary>Maximum connection distance beyond a trap's own radius.</summary>
    public const int MAX_DIST = 8;

    /// <summary>Keeps a building that touches the start of a ray in front of it.</summary>
    private const float RAY_START = 0.001f;

    /// <summary>In registration order.</summary>
    private static readonly List<TankTrapNetworkBehaviour> s_Network = [];

    /// <summary>Caches the last result: a dragged trap is validated every frame, even when it isn't moving.</summary>
    private static (TankTrapNetworkBehaviour? Trap, Vector3 Position, bool IsValid) s_LastPlace;

    static TTNetwork() => Host.OnReset(static () =>
    {
        s_Network.Clear();
        s_LastPlace = default;
    });

    /// <summary>By direction.</summary>
    public static IReadOnlyList<Vector3> DIRECTIONS { get; } = [Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitZ, -Vector3.UnitX];

    /// <summary>Returns the walls between all posts.</summary>
    public static Plot[] GetWalls() => [.. s_Network.SelectMany(static trap => trap.GetPlots())];

    public static void Register(TankTrapNetworkBehaviour trap)
    {
        if (!s_Network.Contains(trap))
            s_Network.Add(trap);
    }

    public static void UnRegister(TankTrapNetworkBehaviour trap)
    {
        s_Network.Remove(trap);
        s_LastPlace = default;
    }

    /// <inheritdoc cref="ValidatePosition(PlayerBuilding?, BuildingData, Vector3)"/>
    public static bool ValidatePosition(PlayerBuilding building) => ValidatePosition(building, building.GetData(), building.GetPosition());

    /// <summary>Whether traps and walls leave space for a building. If the building is a trap, it is reconnected.</summary>
    public static bool ValidatePosition(PlayerBuilding? building, BuildingData row, Vector3 position)
    {
        if (building?.GetUnit() is { } unit)
            return unit.Get<TankTrapNetworkBehaviour>() is { } trap ? Place(trap, position) : !CheckCollisions(position, unit.GetDimensions());
        float size = row.m_GridSize + (row.m_Role == BuildingRole.Wall ? 2 * MIN_DIST : 0);
        return !CheckCollisions(position, new Vector2(size));
    }

    public static bool CheckCollisions(Vector3 position, Vector2 dimensions) => s_Network.Exists(trap => trap.CheckCollisions(position, dimensions));

    /// <summary>Connects a trap to all traps in range: previous partners first, then the nearest.</summary>
    public static void FindConnections(TankTrapNetworkBehaviour trap)
    {
        trap.Reconnect();
        while (s_Network.Where(other => other != trap && trap.CanConnect(other)).MinBy(trap.SqrDistanceTo) is { } nearest)
        {
            trap.Connect(nearest);
            trap.Reconnect();
        }
    }

    /// <summary>Called when a building is picked up.</summary>
    public static void StartMove(PlayerBuilding building)
    {
        if (building.GetUnit()?.Get<TankTrapNetworkBehaviour>() == null)
            return;
        s_LastPlace = default;
        ValidatePosition(building);
    }

    /// <summary>Called when a building is dropped or its placement is cancelled.</summary>
    /// <returns>True if it was placed and its walls may have changed.</returns>
    public static bool EndMove(PlayerBuilding building)
    {
        s_LastPlace = default;
        foreach (TankTrapNetworkBehaviour each in s_Network)
            each.HideAreas();
        if (building.GetUnit() is not { } unit)
        {
            if (!building.IsDestroyed())
                Log.Warning("Can this happen?");
            return false;
        }

        if (unit.Get<TankTrapNetworkBehaviour>() is not { } trap)
        {
            s_Network.ForEach(static each => each.UpdateGates());
            return false;
        }

        trap.BreakAllConnections();
        if (!building.IsDestroyed())
            FindConnections(trap);
        WallPiecePool.Clear();
        WriteNetworkState();
        return !building.IsDestroyed();
    }

    /// <summary>Finds the position nearest to a point where a new trap would connect to an existing one and leave room for add-ons.</summary>
    public static bool FindValidPlacement(BuildingData row, Vector3 search, out Vector3 valid)
    {
        Footprint[] reserved = BuildingAddOnBehaviour.GetReservedLand();
        Vector3[] free = row.m_Role != BuildingRole.Wall ? [] :
        [
            .. s_Network.SelectMany(static trap => trap.GetConnectionLocations(null))
                .Where(spot => PlayerBaseConstructionManager.ValidateLocation(spot, Quaternion.Identity, row, PlayerWallet.Get()!.GetAreaUnlockLevel())
                    && !PlayerBaseConstructionManager.Covers(row, spot, reserved))
                .OrderBy(spot => Util.SqrDistanceXZ(spot, search)),
        ];
        valid = free.FirstOrDefault();
        return free.Length > 0;
    }

    /// <summary>True if a new trap at this place would get a wall over any of this land.</summary>
    public static bool WouldWallOff(Vector3 place, Footprint[] land) => s_Network.Exists(trap => trap.WouldWallOff(place, land));

    /// <summary>
    /// Returns the unobstructed distance from a point. Unlimited in a battle, so that saved connections are always restored.
    /// </summary>
    /// <param name="direction">N, E, S or W.</param>
    /// <param name="rayWidth">Total width of the ray.</param>
    /// <param name="ignored">Buildings that don't block it.</param>
    public static float Raycast(Vector3 origin, int direction, float rayWidth, params ReadOnlySpan<SceneObject> ignored)
    {
        float free = float.MaxValue;
        if (Modes.InBattleOrReplay)
            return free;
        foreach (PlayerBuilding building in PlayerData.GetPlayerBaseData().GetBuildings())
        {
            if (building.GetUnit() is { } unit && !ignored.Contains(unit.Object))
                free = MathF.Min(free, GetDistance(unit, origin, direction, rayWidth, ignored));
        }

        return free <= 0 ? free : MathF.Min(free, GetBorderDistance(origin, direction));
    }

    private static bool Place(TankTrapNetworkBehaviour trap, Vector3 position)
    {
        if (s_LastPlace.Trap == trap && s_LastPlace.Position == position)
            return s_LastPlace.IsValid;
        trap.BreakAllConnections();
        if (s_LastPlace.Trap != trap)
            ShowAreas(trap);
        var size = new Vector2(2 * (trap.GridRadius + MIN_DIST));
        bool isValid = !s_Network.Exists(other => other != trap && other.CheckCollisions(position, size));
        if (isValid)
            FindConnections(trap);
        WallPiecePool.Clear();
        s_LastPlace = (trap, position, isValid);
        return isValid;
    }

    /// <summary>The free space at the other traps doesn't depend on this one's position, so it is measured once.</summary>
    private static void ShowAreas(TankTrapNetworkBehaviour trap)
    {
        foreach (TankTrapNetworkBehaviour other in s_Network)
        {
            if (other != trap)
                other.ShowAreas(trap);
        }
    }

    private static float GetDistance(BuildingUnit unit, Vector3 origin, int direction, float rayWidth, ReadOnlySpan<SceneObject> ignored)
    {
        Vector2 reach = unit.GetDimensions() / 2;
        Vector3 center = unit.GetGridPosition();
        if (unit.Get<TankTrapNetworkBehaviour>() is { } trap)
        {
            reach += new Vector2(MIN_DIST);
            center = trap.GetClosestPoint(origin, ignored);
        }

        Vector3 way = center - origin;
        (float aside, float width, float length) = direction is N or S ? (way.X, reach.X, reach.Y) : (way.Z, reach.Y, reach.X);
        if (MathF.Abs(aside) >= (rayWidth / 2) + width)
            return float.MaxValue;
        float distance = Vector3.Dot(way, DIRECTIONS[direction]) + RAY_START;
        distance += distance >= 0 ? -length : length;
        return distance < 0 ? float.MaxValue : distance;
    }

    /// <summary>Traps must stay on unlocked land.</summary>
    private static float GetBorderDistance(Vector3 origin, int direction)
    {
        Footprint land = PlayerBaseBounds.AreaOf(onLand: true, MapInfo.GetBuildAreaLevel());
        float distance = direction switch
        {
            N => land.MaxZ - origin.Z,
            E => land.MaxX - origin.X,
            S => origin.Z - land.MinZ,
            _ => origin.X - land.MinX,
        };
        return Util.LessThanEquals(distance, MAX_DIST) ? MathF.Abs(distance) : float.MaxValue;
    }
}
