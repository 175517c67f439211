/*
 * Builds the ground overlays for deployable and blocked tiles by laying one-tile templates side by
 * side, and keeps one mesh for each key. A tile change marks the cached meshes as dirty, and the
 * rebuild waits until a mesh is next asked for. A build collects the tiles in the wanted state,
 * trims those that no template fits, then picks and turns a template by each tile's neighbours.
 */
using static Ironvale.Game.TileManager;

namespace Ironvale.Game;

/// <summary>The overlay meshes, assembled from one-tile templates and cached.</summary>
public sealed partial class DeployZoneManager
{
    private const int QUARTER_TURN = 90;

    private readonly Dictionary<DeployMeshKey, Mesh> m_DeployMeshes = [];
    private readonly HashSet<DeployMeshKey> m_DirtyMeshes = [];
    /// <summary>
    /// Scratch set, refilled by each build. Neighbours are looked up here, so it must hold the
    /// tiles of one key at a time.
    /// </summary>
    private readonly HashSet<Tile> m_ZoneTiles = [];
    private readonly OverlayMeshBuilder m_Builder = new();

    [Authored] private Mesh? m_InsideMesh;

    /// <summary>Its rim is on the north side.</summary>
    [Authored] private Mesh? m_EdgeMesh;

    /// <summary>Both corner templates have their corner in the north-west.</summary>
    [Authored] private Mesh? m_InteriorCornerMesh;
    [Authored] private Mesh? m_ExteriorCornerMesh;

    private void SetMeshesDirty() => m_DirtyMeshes.UnionWith(m_DeployMeshes.Keys);

    private void UpdateZoneMesh()
    {
        m_DeployZone?.Get<MeshFilter>()?.Shared = GetCachedMesh(new DeployMeshKey(DeployableState.Deployable, m_DeployElement, m_FreeDeploy));
        m_BlockedZone?.Get<MeshFilter>()?.Shared = GetCachedMesh(new DeployMeshKey(DeployableState.Blocked, m_DeployElement, m_FreeDeploy));
    }

    private Mesh GetCachedMesh(DeployMeshKey key)
    {
        // Removing the key both tests and clears its dirty mark. A dirty mesh is refilled in
        // place, so whoever holds it keeps the same object.
        if (m_DeployMeshes.TryGetValue(key, out Mesh? mesh) && !m_DirtyMeshes.Remove(key))
            return mesh;
        m_DeployMeshes[key] = mesh ??= new Mesh { Name = key.DeployState.ToString() };
        BuildMesh(key, mesh);
        return mesh;
    }

    private void BuildMesh(DeployMeshKey key, Mesh mesh)
    {
        m_ZoneTiles.Clear();
        foreach (Tile tile in m_PlayableTiles.AllTiles())
        {
            if (GetDeployableState(tile, key.Element, key.FreeDeploy) == key.DeployState)
                m_ZoneTiles.Add(tile);
        }

        RemoveNarrowParts();
        m_Builder.Clear();
        foreach (Tile tile in m_ZoneTiles)
        {
            if (ChooseTemplate(NeighboursOf(tile)) is ({ } template, int degrees))
                m_Builder.AddMesh(template, tile.GetPosition(OverlayHeight(tile.GetElement())), Maths.Euler(0, degrees, 0));
        }

        m_Builder.WriteTo(mesh);
    }

    /// <summary>
    /// Leaves out tiles that are joined to the others by a corner or by a single tile. No template fits these, and the border would have a gap there.
    /// </summary>
    private void RemoveNarrowParts()
    {
        // Each removal changes the neighbours' masks and can leave them without a template, so
        // passes repeat until one removes nothing.
        while (m_ZoneTiles.RemoveWhere(tile => ChooseTemplate(NeighboursOf(tile)).Template == null) > 0)
        {
        }
    }

    private int NeighboursOf(Tile tile)
    {
        int mask = 0;
        for (int bit = 0; bit < Pattern.OFFSETS.Length; bit++)
        {
            if (m_ZoneTiles.Contains(new Tile(tile.x + Pattern.OFFSETS[bit].X, tile.z + Pattern.OFFSETS[bit].Z)))
                mask |= 1 << bit;
        }

        return mask;
    }

    /// <summary>
    /// Turns the mask until a pattern matches; the number of turns gives the template's angle.
    /// Corners get a quarter more than edges: a match after two turns means 180 degrees for an edge
    /// and 270 for a corner.
    /// </summary>
    private (Mesh? Template, int Degrees) ChooseTemplate(int mask)
    {
        if (mask == Pattern.ALL && m_InsideMesh != null)
            return (m_InsideMesh, 0);
        for (int turn = 0; turn < 4; turn++, mask = Pattern.RotateMask(mask))
        {
            if (Pattern.EDGE.Match(mask))
                return (m_EdgeMesh, turn * QUARTER_TURN);
            if (Pattern.INT_CORNER.Match(mask))
                return (m_InteriorCornerMesh, (turn + 1) * QUARTER_TURN);
            if (Pattern.EXT_CORNER.Match(mask))
                return (m_ExteriorCornerMesh, (turn + 1) * QUARTER_TURN);
        }

        return (null, 0);
    }
}
