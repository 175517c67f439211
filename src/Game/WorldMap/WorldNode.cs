namespace Ironvale.Game;

/// <summary>The spot of an area where its model and marker are placed, and what occupies it.</summary>
public sealed class WorldNode(Transform locator, MapNodeData data)
{
    public Transform Transform { get; } = locator;

    public MapNodeData Data { get; } = data;

    public WorldMapItem? Item { get; set; }

    /// <summary>The point that panels about this node are anchored to.</summary>
    public Vector3 PanelPosition => Transform.Position + new Vector3(0, 1, -.66f);

    /// <summary>At the hexagon's lower edge, where plates about this node are.</summary>
    public Vector3 MarkerPosition => Transform.Position + new Vector3(0, .05f, -1.35f);

    /// <summary>Behind the building, for plates that have no room in front of it.</summary>
    public Vector3 BackPosition => Transform.Position + new Vector3(0, .05f, .95f);

    /// <summary>The middle of the hexagon's right or left side, or its corner farthest from the viewer or nearest to them.</summary>
    /// <param name="side">A unit vector to the right or away from the viewer, or its opposite.</param>
    public Vector3 GetEdge(Vector2 side) => Transform.Position + new Vector3(side.X * Hex.HALF_WIDTH, .05f, side.Y * Hex.RADIUS);
}
