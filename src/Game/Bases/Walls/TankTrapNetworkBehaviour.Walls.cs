using Ironvale.Game.Core;
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>The visuals of a trap's connections: its walls, and the areas where other traps could connect.</summary>
public sealed partial class TankTrapNetworkBehaviour
{
    /// <summary>The first wall segment is one and a half cells from the trap's centre.</summary>
    private const float FIRST_SEGMENT = 1.5f;

    /// <summary>Metres that must be free beside the trap.</summary>
    private const float GATE_ROOM = 2;

    private const int QUARTER = 90;

    private static readonly NameHash s_Rise = "Intro";

    /// <summary>The walls to the north and east; those to the south and west belong to the partners.</summary>
    private readonly SceneObject?[] m_Walls = new SceneObject?[2];

    /// <summary>Half segments that close the gaps between the trap and its walls, by direction. In a battle there are no gaps.</summary>
    private readonly SceneObject?[] m_Ends = new SceneObject?[4];

    /// <summary>Halves of the gates in the gaps where a wall ends, by direction.</summary>
    private readonly SceneObject?[] m_Gates = new SceneObject?[4];

    [Authored] private UnitID m_WallSegmentID = new();
    [Authored] private Template? m_WallSegmentPrefab, m_GatePrefab;

    /// <summary>Optional.</summary>
    [Authored] private SceneObject? m_BlockArea;

    /// <summary>By direction; each is one metre long and points away from the trap.</summary>
    [Authored] private SceneObject[] m_ConnectAreas = [];

    public SceneObject? GetWall(int direction) => m_Walls.ElementAtOrDefault(direction);

    /// <summary>The ground under the walls to the north and east, with a step beside them.</summary>
    public IEnumerable<Plot> GetPlots()
    {
        const float WIDTH = 1.1f;
        for (int i = 0; i < m_Walls.Length; i++)
        {
            if (m_Connections[i] is not { } partner)
                continue;
            Vector3 from = Transform.Position, to = partner.Transform.Position, middle = (from + to) / 2, size = Vector3.Abs(to - from);
            yield return new Plot(middle.X, middle.Z, MathF.Max(size.X, WIDTH), MathF.Max(size.Z, WIDTH), IsSmall: true);
        }
    }

    public void SpawnWalls()
    {
        for (int i = 0; i < m_Walls.Length; i++)
        {
            if (m_Walls[i] == null && m_Connections[i] is { } partner)
                m_Walls[i] = MakeWall(i, partner);
        }

        UpdateEnds();
    }

    /// <summary>Removes walls that no longer have a partner.</summary>
    public void DestroyWalls()
    {
        for (int i = 0; i < m_Walls.Length; i++)
        {
            if (m_Walls[i] is not { } wall || m_Connections[i] != null)
                continue;
            WallPiecePool.TakeDown(wall);
            m_Walls[i] = null;
        }

        UpdateEnds();
    }

    /// <summary>A wall that ends at this trap gets a gate there, if there is room for one.</summary>
    public void UpdateGates()
    {
        if (m_GatePrefab == null || Modes.InBattleOrReplay)
            return;
        bool isEnd = m_Connections.Count(static partner => partner != null) == 1;
        for (int i = 0; i < m_Gates.Length; i++)
        {
            bool isNeeded = isEnd && m_Connections[(i + 2) % 4] != null && HasRoom(i);
            if (isNeeded == m_Gates[i].Exists())
                continue;
            World.Destroy(m_Gates[i]);
            m_Gates[i] = isNeeded ? Attach(m_GatePrefab, i, 0) : null;
        }

        bool HasRoom(int direction)
        {
            // Mines may lie in a gate, and other walls keep their distance.
            var low = PlayerData.GetPlayerBaseData().GetBuildings()
                .Where(static building => building.GetData().m_Role is BuildingRole.Trap or BuildingRole.Wall)
                .Select(static building => building.GetUnit()?.Object).OfType<SceneObject>();
            return TTNetwork.Raycast(Transform.Position, direction, GridSize, [.. low]) > GridRadius + GATE_ROOM;
        }
    }

    /// <summary>Shows the placement areas for a trap that is being moved.</summary>
    public void ShowAreas(TankTrapNetworkBehaviour selected)
    {
        if (!CanTakeMore())
        {
            HideAreas();
            return;
        }

        float start = GridRadius + TTNetwork.MIN_DIST, longest = GridRadius + TTNetwork.MAX_DIST - TTNetwork.MIN_DIST;
        for (int i = 0; i < m_ConnectAreas.Length; i++)
        {
            float room = m_Connections[i] != null ? 0 : MathF.Min(TTNetwork.Raycast(Transform.Position, i, GridSize, Object, selected.Object) - start, longest);
            m_ConnectAreas[i].Active = room >= GridSize;
            m_ConnectAreas[i].Transform.LocalPosition = TTNetwork.DIRECTIONS[i] * start;
            m_ConnectAreas[i].Transform.LocalScale = new Vector3(1, 1, MathF.Max(room, 1));
        }
    }

    public void HideAreas()
    {
        m_BlockArea?.Active = false;
        foreach (SceneObject area in m_ConnectAreas)
            area.Active = false;
    }

    /// <summary>Adds the trap and its walls to the static batch.</summary>
    public void Batch()
    {
        MeshBatcher.AddToBatch(Object, includeInactive: false);
        foreach (SceneObject? wall in m_Walls)
        {
            if (wall != null)
                MeshBatcher.AddToBatch(wall, includeInactive: false);
        }
    }

    private void UpdateEnds()
    {
        UpdateGates();
        for (int i = 0; i < m_Ends.Length; i++)
        {
            bool isNeeded = m_Connections[i] != null && m_WallSegmentPrefab != null && !Modes.InBattleOrReplay;
            if (isNeeded == m_Ends[i].Exists())
                continue;
            World.Destroy(m_Ends[i]);
            m_Ends[i] = isNeeded ? MakeEnd(i) : null;
        }
    }

    private SceneObject MakeEnd(int direction)
    {
        SceneObject end = Attach(m_WallSegmentPrefab!, direction, FIRST_SEGMENT / 2);
        end.Transform.LocalScale = new Vector3(.5f, 1, 1);
        return end;
    }

    /// <summary>Adds a part that never moves by itself.</summary>
    private SceneObject Attach(Template part, int direction, float distance)
    {
        SceneObject made = World.Copy(part, Transform);
        made.Transform.Position = Transform.Position + (TTNetwork.DIRECTIONS[direction] * distance);
        made.Transform.Rotation = Maths.Euler(0, (direction + 1) * QUARTER, 0);
        made.GetBelow<Animator>()?.Enabled = false;
        BuildingUnit.SetStatic(made);
        return made;
    }

    private SceneObject MakeWall(int direction, TankTrapNetworkBehaviour partner)
    {
        SceneObject wall = World.Create($"{Name}Wall{direction}");
        int length = Maths.Round(Util.DistanceXZ(Transform.Position, partner.Transform.Position));

        // In a battle the segments are buildings that snap to cells; only one on every cell leaves no hole in the wall.
        float first = Modes.InBattleOrReplay ? 1 : FIRST_SEGMENT;
        for (int i = 0; i + first <= length - first; i++)
        {
            Vector3 place = Transform.Position + (TTNetwork.DIRECTIONS[direction] * (i + first));
            // Every other segment is turned around, so that the wall looks less repetitive.
            Quaternion turn = Maths.Euler(0, (direction + 1 + (i % 2 * 2)) * QUARTER, 0);
            MakeSegment(place, turn)?.Transform.SetParent(wall.Transform);
        }

        return wall;
    }

    private SceneObject? MakeSegment(Vector3 place, Quaternion turn)
    {
        if (Modes.InBattleOrReplay)
            return UnitManager.Get()?.SpawnSingle(place, turn, m_WallSegmentID.GetID(), RankupData.NO_RANK, m_Unit!.GetTeam())?.Object;
        if (WallPiecePool.Reuse(place) is { } standing)
        {
            standing.Transform.Rotation = turn;
            return standing;
        }

        if (m_WallSegmentPrefab == null)
            return null;
        SceneObject segment = World.Copy(m_WallSegmentPrefab, place, turn);
        BuildingUnit.SetStatic(segment);
        segment.GetBelow<Animator>()?.Set(s_Rise);
        return segment;
    }
}
