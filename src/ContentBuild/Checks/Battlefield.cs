using Ironvale.Game.Island;

namespace Ironvale.ContentBuild.Checks;

/// <summary>The terrain and the deploy colliders of one level scene, tile by tile, without generating its island.</summary>
internal sealed class Battlefield(HomeIsland island)
{
    /// <summary>The side of the square of tiles that a squad needs.</summary>
    private const int SQUAD_SIZE = 3;

    private static readonly Vector2[] s_Sides = [Vector2.Zero, Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    private readonly IslandShape m_Shape = island.LoadData().CreateShape();
    private readonly Dictionary<(int X, int Z), TerrainKind> m_Kinds = [];
    private readonly Dictionary<float, (int X, int Z)[]> m_CellsByRadius = [];

    public CoastData Coast { get; } = island.LoadData().LoadCoast();

    /// <summary>By the name of the scene.</summary>
    public static Dictionary<string, Battlefield> ReadAll(ContentSet content)
    {
        Dictionary<string, Battlefield> fields = [];
        foreach ((AssetSource source, SceneObject root) in content.AllRoots())
        {
            if (source.SceneRoots != null && root.GetBelow<HomeIsland>(inactive: true) is { } island)
                fields[source.Name] = new Battlefield(island);
        }

        return fields;
    }

    public static IEnumerable<(int X, int Z)> TilesOf(Footprint area) =>
        from x in Range(area.MinX, area.MaxX) from z in Range(area.MinZ, area.MaxZ) select (x, z);

    /// <summary>The navigation cells that an area touches.</summary>
    public static IEnumerable<(int X, int Z)> CellsOf(Footprint area) => TilesOf(
        new Footprint(area.MinX / NavGrid.CELL, area.MinZ / NavGrid.CELL, area.MaxX / NavGrid.CELL, area.MaxZ / NavGrid.CELL));

    /// <summary>The centre of a navigation cell.</summary>
    public static Vector2 PlaceOf((int X, int Z) cell) => new Vector2(cell.X + .5f, cell.Z + .5f) * NavGrid.CELL;

    /// <summary>The open tiles or cells that are connected to the first.</summary>
    public static HashSet<(int X, int Z)> Flood((int X, int Z) start, Predicate<(int X, int Z)> isOpen)
    {
        HashSet<(int X, int Z)> reached = [];
        Stack<(int X, int Z)> pending = new([start]);
        while (pending.TryPop(out (int X, int Z) place))
        {
            if (!isOpen(place) || !reached.Add(place))
                continue;
            foreach ((int x, int z) in (ReadOnlySpan<(int, int)>)[(1, 0), (-1, 0), (0, 1), (0, -1)])
                pending.Push((place.X + x, place.Z + z));
        }

        return reached;
    }

    public TerrainKind KindAt((int X, int Z) tile)
    {
        if (!m_Kinds.TryGetValue(tile, out TerrainKind kind))
        {
            kind = m_Shape.KindAt(tile.X + .5f, tile.Z + .5f);
            m_Kinds[tile] = kind;
        }

        return kind;
    }

    /// <summary>How many metres the lowest corner of an area lies below the level ground.</summary>
    public float FindDrop(Footprint area) => -MathF.Min(
        MathF.Min(m_Shape.Height(area.MinX, area.MinZ), m_Shape.Height(area.MaxX, area.MinZ)),
        MathF.Min(m_Shape.Height(area.MaxX, area.MaxZ), m_Shape.Height(area.MinX, area.MaxZ)));

    /// <summary>The playable tiles of one kind that a deploy zone keeps open, whatever is built.</summary>
    public HashSet<(int X, int Z)> OpenTiles(TerrainKind kind, int areaLevel)
    {
        List<TerrainCollider> colliders = island.Object.GetAllBelow<TerrainCollider>(inactive: true)
            .FindAll(collider => collider.Kinds.HasFlag(kind));
        IEnumerable<(int X, int Z)> Under(Predicate<TerrainCollider> accepts) => colliders.FindAll(accepts)
            .Select(collider => collider.Bounds).SelectMany(box => TilesOf(new Footprint(box.Min.X, box.Min.Z, box.Max.X, box.Max.Z)));
        return
        [
            .. Under(collider => collider.Name.Contains("DeployZone", StringComparison.Ordinal))
                .Intersect(Under(collider => collider.Transform.Parent?.Name == $"Area{areaLevel}"))
                .Where(tile => KindAt(tile) == kind),
        ];
    }

    /// <summary>How many squads fit side by side on the tiles.</summary>
    public static int CountSquads(IEnumerable<(int X, int Z)> tiles)
    {
        HashSet<(int X, int Z)> free = [.. tiles];
        int squads = 0;
        foreach ((int x, int z) in free.Order().ToArray())
        {
            (int X, int Z)[] square = [.. TilesOf(new Footprint(x, z, x + SQUAD_SIZE, z + SQUAD_SIZE))];
            if (!free.IsSupersetOf(square))
                continue;
            free.ExceptWith(square);
            squads++;
        }

        return squads;
    }

    /// <summary>The walkable tiles that are connected to the buildable land.</summary>
    public HashSet<(int X, int Z)> Mainland()
    {
        var center = new Vector2(Coast.Flat[0] + Coast.Flat[2], Coast.Flat[1] + Coast.Flat[3]) / 2;
        (int X, int Z) start = TilesOf(new Footprint(Coast.Flat[0], Coast.Flat[1], Coast.Flat[2], Coast.Flat[3]))
            .Where(tile => TerrainKind.Walkable.HasFlag(KindAt(tile)))
            .MinBy(tile => Vector2.Distance(center, new Vector2(tile.X, tile.Z)));
        return Flood(start, tile => TerrainKind.Walkable.HasFlag(KindAt(tile)));
    }

    /// <summary>The navigation cells of the mainland where a unit of that radius keeps to walkable terrain.</summary>
    public (int X, int Z)[] CellsFor(float radius)
    {
        if (!m_CellsByRadius.TryGetValue(radius, out (int X, int Z)[]? cells))
        {
            // The rim of the ground reaches into tiles whose centres lie on the bank.
            cells =
            [
                .. Mainland().SelectMany(static tile => CellsOf(new Footprint(tile.X, tile.Z, tile.X + 1, tile.Z + 1).Widen(NavGrid.CELL)))
                    .Distinct().Where(IsWalkable),
            ];
            m_CellsByRadius[radius] = cells;
        }

        return cells;

        bool IsWalkable((int X, int Z) cell)
        {
            Vector2 place = PlaceOf(cell);
            return s_Sides.All(side => TerrainKind.Walkable.HasFlag(m_Shape.KindAt(place.X + side.X * radius, place.Y + side.Y * radius)));
        }
    }

    /// <summary>The side of the buildable land on which a beach lies, as a unit vector.</summary>
    public Vector2 SideOf(CoastStroke beach) =>
        beach.From[1] < Coast.Flat[1] ? -Vector2.UnitY
        : beach.From[1] > Coast.Flat[3] ? Vector2.UnitY
        : beach.From[0] < Coast.Flat[0] ? -Vector2.UnitX
        : Vector2.UnitX;

    private static IEnumerable<int> Range(float from, float to) =>
        Enumerable.Range((int)MathF.Floor(from), (int)MathF.Ceiling(to) - (int)MathF.Floor(from));
}
