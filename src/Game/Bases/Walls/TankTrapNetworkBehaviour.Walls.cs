using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>The visuals of a trap's connections: its walls, and the areas where other traps could connect.</summary>
public sealed partial class TankTrapNetworkBehaviour
{
    private const int QUARTER = 90;

    private static readonly NameHash s_Rise = "Intro";

    /// <summary>The walls to the north and east; those to the south and west belong to the partners.</summary>
    private readonly SceneObject?[] m_Walls = new SceneObject?[2];

    [Authored] private UnitID m_WallSegmentID = new();
    [Authored] private Template? m_WallSegmentPrefab;

    /// <summary>Optional.</summary>
    [Authored] private SceneObject? m_BlockArea;

    /// <summary>By direction; each is one metre long and points away from the trap.</summary>
    [Authored] private SceneObject[] m_ConnectAreas = [];

    public SceneObject? GetWall(int direction) => m_Walls.ElementAtOrDefault(direction);

    public void SpawnWalls()
    {
        for (int i = 0; i < m_Walls.Length; i++)
        {
            if (m_Walls[i] == null && m_Connections[i] is { } partner)
                m_Walls[i] = MakeWall(i, partner);
        }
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

    private SceneObject MakeWall(int direction, TankTrapNetworkBehaviour partner)
    {
        SceneObject wall = World.Create($"{Name}Wall{direction}");
        int length = Maths.Round(Util.DistanceXZ(Transform.Position, partner.Transform.Position));

        for (int i = 0; i < length - 1; i++)
        {
            Vector3 place = Transform.Position + (TTNetwork.DIRECTIONS[direction] * (i + 1));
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
