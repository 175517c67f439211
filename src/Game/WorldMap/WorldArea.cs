namespace Ironvale.Game;

/// <summary>One hexagon of the world map and its state.</summary>
public sealed class WorldArea
{
    private const float MAX_TAP_DISTANCE = 9999;

    /// <summary>How much it stands out, as "Brask/Map/Areas" knows it.</summary>
    private const float CLOSED = .45f, OPEN = .8f, SELECTED = 1;

    private readonly Transform m_Transform;
    private readonly MeshRenderer? m_Renderer;
    private readonly MeshCollider? m_Collider;
    private State m_State = State.Hidden;

    public WorldArea(Transform hex, MapAreaData data, WorldNode node)
    {
        m_Transform = hex;
        Data = data;
        Node = node;
        m_Renderer = hex.Get<MeshRenderer>();
        if (m_Renderer == null)
            return;
        m_Collider = hex.Object.Add<MeshCollider>();
        m_Collider.Mesh = hex.Get<MeshFilter>()?.Shared;
    }

    public enum State
    {
        Unlocked,
        Hidden,

        /// <summary>Opens with the next radar level.</summary>
        NextUnlockable,
        Unlockable,
        Invasion,
        HQ,
        Campaign,
    }

    public MapAreaData Data { get; }

    public WorldNode Node { get; }

    public bool IsPvpRegion => Data.m_RegionID == MapNodeData.REGION_PVP;

    public bool IsCampaignRegion => Data.m_RegionID == MapNodeData.REGION_CAM;

    public Transform GetTransform() => m_Transform;

    public State GetState() => m_State;

    public void SetState(State state)
    {
        m_State = state;
        m_Renderer?.SharedMaterial = WorldMapManager.Get()!.GetAreaMaterial(GetShownState());
        if (Node.Item is WorldMapBattleNode and not WorldMapCampNode { Stars: > 0 })
            SetPresence(Node.Item is WorldMapCampNode { IsLocked: true } ? CLOSED : OPEN);
        HexOverlay.UpdateHexOverlay();
    }

    public void Select()
    {
        SetState(m_State);
        SetPresence(SELECTED);
    }

    public void Deselect() => SetState(m_State);

    public bool Collision(Ray ray) => m_Collider?.Raycast(ray, MAX_TAP_DISTANCE, out _) == true;

    /// <summary>The point that markers and tutorial pointers refer to.</summary>
    public Vector3 GetPosition()
    {
        if (m_Renderer == null)
            return m_Transform.Position;
        Transform ground = m_Transform.ChildCount > 0 ? m_Transform.Child(0) : m_Transform;
        return ground.Position + Vector3.UnitY * (m_Renderer.Bounds.Size.Y / 2);
    }

    /// <summary>A camp that was won looks like the player's other land. Only the next one calls for an attack.</summary>
    private State GetShownState() => Node.Item switch
    {
        WorldMapCampNode { Stars: > 0 } => State.Unlocked,
        WorldMapCampNode { IsLocked: true } => State.Hidden,
        _ => m_State,
    };

    private void SetPresence(float presence) => m_Renderer?.Material!.SetFloat("_Presence", presence);
}
