using System.Globalization;

namespace Ironvale.Game;

/// <summary>
/// Creates the map's hexagons, named after their nodes, from a layout drawn in text. It is also the collider of the land they form.
/// </summary>
public sealed class HexField : Collider
{
    private const float REACH = 40;

    /// <summary>
    /// One word for each cell: "7" is the area with that id, "s7" the scenery that opens with it, "c7" the seventh camp and "." the sea.
    /// The headquarters must be in an even row; it becomes the origin.
    /// </summary>
    [Authored] private string[] m_Rows = [];

    private Mesh m_Hexagon = null!;

    public override Bounds Bounds => new(new Vector3(-REACH), new Vector3(REACH));

    internal MapShape Shape { get; private set; } = null!;

    protected override void WhenCreated()
    {
        m_Hexagon = MakeHexagon();
        List<(Hex Cell, MapNodeData Node)> cells = ReadCells();
        foreach ((Hex cell, MapNodeData node) in cells)
            AddHexagon(node.m_ID, cell);
        Shape = ShapeOf(cells);
    }

    protected override void WhenDestroyed() => World.DestroyNow(m_Hexagon);

    /// <summary>Returns the shape of the land also for a template.</summary>
    internal MapShape ReadShape() => ShapeOf(ReadCells());

    /// <summary>Exact for vertical rays only.</summary>
    protected override float Hit(Vector3 origin, Vector3 direction) => (Shape.Height(origin.X, origin.Z) - origin.Y) / direction.Y;

    private static MapShape ShapeOf(List<(Hex Cell, MapNodeData Node)> cells) => new(
        cells.ToDictionary(static hex => hex.Cell, static hex => hex.Node.m_AreaUnlockDependency != 0),
        [.. cells.Where(static hex => hex.Node.m_RegionID == MapNodeData.REGION_CAM).Select(static hex => hex.Cell)]);

    private static MapNodeData? FindNode(string word)
    {
        List<MapNodeData> nodes = MapNodeDB.GetValues();
        int number = int.Parse(word.TrimStart('c', 's'), CultureInfo.InvariantCulture);
        return word[0] switch
        {
            'c' => nodes.Where(static node => node.m_RegionID == MapNodeData.REGION_CAM).ElementAtOrDefault(number - 1),
            's' => nodes.Find(node => node.m_AreaUnlockDependency == number),
            _ => nodes.Find(node => node.m_AreaID == number),
        };
    }

    private static Mesh MakeHexagon()
    {
        var mesh = new Mesh { Name = "Hexagon", Vertices = [.. Enumerable.Range(0, 6).Select(i => ModelMaths.Around(90 - i * 60, Hex.RADIUS))] };
        mesh.SetTriangles([0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5]);
        mesh.Upload();
        return mesh;
    }

    /// <summary>Returns the hexagons around the headquarters in the order of their areas.</summary>
    private List<(Hex Cell, MapNodeData Node)> ReadCells()
    {
        (Hex Cell, MapNodeData Node)[] drawn = [.. ReadLayout()];
        Hex home = drawn.First(static hex => hex.Node.m_AreaID == MapAreaData.BASE_AREA_ID).Cell;
        return
        [
            .. drawn.OrderBy(static hex => hex.Node.m_AreaID)
                .Select(hex => (new Hex(hex.Cell.Column - home.Column, hex.Cell.Row - home.Row), hex.Node)),
        ];
    }

    private IEnumerable<(Hex, MapNodeData)> ReadLayout() =>
        from row in m_Rows.Index()
        from word in row.Item.Split(' ', StringSplitOptions.RemoveEmptyEntries).Index()
        where word.Item != "."
        let node = FindNode(word.Item) ?? throw new FormatException($"The map's layout names an unknown area: {word.Item}")
        select (new Hex(word.Index, row.Index), node);

    private void AddHexagon(string name, Hex cell)
    {
        SceneObject hexagon = World.Create(name, Transform);
        hexagon.Layer = Layers.Index(HexOverlay.LAYER);
        hexagon.Transform.LocalPosition = new Vector3(cell.Center.X, 0, cell.Center.Y);
        hexagon.Add<MeshFilter>().Shared = m_Hexagon;
        hexagon.Add<MeshRenderer>().CastShadows = false;
    }
}
