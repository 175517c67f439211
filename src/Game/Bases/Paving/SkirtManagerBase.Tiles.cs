/*
 * Turns the model chosen for each cell into a scene object and combines these objects block by
 * block. InstantiateAllTiles replaces the instances whose model differs from the one laid before
 * and leaves a dirty flag on each Tile. MergeBlocks reads those flags, so it has to run
 * afterwards, as in CreateSkirts. Grid and blocks hold the same Tile objects, so a block sees a
 * replaced instance at once.
 */
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Lays the chosen tiles and merges them block by block. They are only drawn into the island's lit ground texture.</summary>
public abstract partial class SkirtManagerBase
{
    private const int BLOCK_WIDTH = 10, BLOCK_LENGTH = 7;

    /// <summary>The ground is baked without a depth buffer.</summary>
    private const int AFTER_TERRAIN = 3;

    /// <summary>Dirt and scorch marks show through the rest.</summary>
    private const float COVER = .15f;

    private readonly Tile[,] m_Tiles = new Tile[TOTAL_GRID_WIDTH, TOTAL_GRID_LENGTH];
    private readonly Material m_Material = new("Brask/Standard/Paving");
    private MeshArea[] m_MeshAreas = [];
    private SceneObject? m_DirtObject, m_ConcreteObject;
    private Transform m_TilesParent = null!, m_BatchesParent = null!;

    /// <summary>Forgets the chosen tiles and cuts the grid into blocks.</summary>
    public void ClearGroundStateCache()
    {
        foreach ((int i, int j) in Cells)
            (m_Tiles[i, j] ??= new Tile()).m_Source = null;
        foreach (MeshArea area in m_MeshAreas)
        {
            area.Unmerge();
            World.Destroy(area.m_Batch.Object);
        }

        // This gives 3 by 7 blocks. Rows 49 and 50 would start an eighth row (49 / 7 = 7), so
        // Math.Min puts them into the last one, which covers rows 42 to 50.
        m_MeshAreas =
        [
            .. from cell in Cells
               let row = Math.Min(cell.J / BLOCK_LENGTH, TOTAL_GRID_LENGTH / BLOCK_LENGTH - 1)
               group m_Tiles[cell.I, cell.J] by (X: cell.I / BLOCK_WIDTH, Z: row) into block
               select new MeshArea([.. block], World.Create($"{block.Key.X},{block.Key.Z}", m_BatchesParent).Transform),
        ];
    }

    /// <summary>Replaces the instances of the cells whose tile has changed.</summary>
    public void InstantiateAllTiles()
    {
        foreach ((int i, int j) in Cells)
        {
            Tile tile = m_Tiles[i, j];
            Model? source = GetTile(i, j);
            // Written for unchanged cells too, which clears the flag of the last pass.
            tile.m_Dirty = source != tile.m_Source;
            if (!tile.m_Dirty)
                continue;
            World.DestroyNow(tile.m_Instance);
            tile.m_Source = source;
            tile.m_Instance = source == null ? null : Lay(source.Whole, m_TilesParent, source.Name);
            tile.m_Instance?.Transform.Position = GRID_OFFSET + new Vector3(i, 0, j);
            HomeIsland.Current?.Relight();
        }
    }

    /// <summary>Moves the tiles of one state into a single object, which replaces the last such object.</summary>
    public Mesh StitchTiles(GroundState tileType)
    {
        var merger = new MeshMerger();
        foreach ((int i, int j) in Cells.Where(cell => m_GroundStates[cell.I, cell.J] == tileType))
        {
            if (m_Tiles[i, j].m_Instance?.Get<MeshFilter>() is not { ActiveMesh: { } part } filter)
                continue;
            merger.Add(part, filter.Transform.Matrix);
            // Only the components go. Instance and source stay, so InstantiateAllTiles lays the
            // cell again only when its model changes.
            World.DestroyNow(filter.Get<MeshRenderer>());
            World.DestroyNow(filter);
        }

        Mesh mesh = merger.Make("CombinedSkirt");
        // Concrete has its own slot. The other states share the dirt slot, so stitching one
        // replaces the object of another.
        ref SceneObject? stitched = ref tileType == GroundState.Concrete ? ref m_ConcreteObject : ref m_DirtObject;
        World.Destroy(stitched);
        stitched = Lay(mesh, Transform, mesh.Name);
        return mesh;
    }

    protected override void WhenCreated()
    {
        m_Material.SetFloat("_Paved", COVER);
        // Both parents must exist before ClearGroundStateCache, which creates the block objects
        // under the second, and the Tile objects that later passes need.
        m_TilesParent = World.Create("SkirtTiles", Transform).Transform;
        m_BatchesParent = World.Create("SkirtBatches", Transform).Transform;
        ClearGroundStateCache();
        ClearGroundStates();
    }

    private SceneObject Lay(Mesh mesh, Transform parent, string name)
    {
        SceneObject made = World.Create(name, parent);
        made.Add<MeshFilter>().Shared = mesh;
        MeshRenderer renderer = made.Add<MeshRenderer>();
        renderer.SharedMaterial = m_Material;
        renderer.CastShadows = false;
        renderer.SortingOrder = AFTER_TERRAIN;
        return made;
    }

    /// <summary>
    /// Without force, a block that changed in this pass is only split up, and is merged by the next
    /// pass that leaves it unchanged. With force it is split and merged again at once, so the
    /// combined mesh gets the new tiles.
    /// </summary>
    private void MergeBlocks(bool forceBatch)
    {
        foreach (MeshArea area in m_MeshAreas)
        {
            bool isDirty = Array.Exists(area.m_Tiles, static tile => tile.m_Dirty);
            if (isDirty)
                area.Unmerge();
            if (!area.IsMerged && (forceBatch || !isDirty))
                area.Merge();
        }
    }

    private sealed class Tile
    {
        public Model? m_Source;
        public SceneObject? m_Instance;

        /// <summary>The source changed in the last pass.</summary>
        public bool m_Dirty;
    }

    /// <summary>A block of cells that are merged together.</summary>
    private sealed class MeshArea(Tile[] tiles, Transform batch)
    {
        public readonly Tile[] m_Tiles = tiles;
        public readonly Transform m_Batch = batch;

        private Mesh[] m_Meshes = [];

        /// <summary>
        /// A block for which the batcher returns no mesh counts as unmerged, so later passes try it
        /// again.
        /// </summary>
        public bool IsMerged => m_Meshes.Length > 0;

        public void Merge()
        {
            foreach (Tile tile in m_Tiles)
            {
                // The renderer is handed over before its object is switched off. The instance is
                // kept for Unmerge to show again.
                MeshBatcher.AddToBatch(tile.m_Instance?.Get<MeshRenderer>());
                tile.m_Instance?.Active = false;
            }

            m_Meshes = MeshBatcher.CombineBatch(m_Batch, singleBatch: false, MeshBatcher.ActionOnEnd.None);
        }

        public void Unmerge()
        {
            // ToArray copies the list first, because destroying the children changes the
            // collection being read.
            foreach (EngineObject part in m_Batch.Children.Select(static child => child.Object).Concat<EngineObject>(m_Meshes).ToArray())
                World.DestroyNow(part);
            m_Meshes = [];
            foreach (Tile tile in m_Tiles)
                tile.m_Instance?.Active = true;
        }
    }
}
