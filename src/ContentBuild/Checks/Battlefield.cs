using Ironvale.Game.Island;

namespace Ironvale.ContentBuild.Checks;

/// <summary>The terrain and the deploy colliders of one level scene, tile by tile, without generating its island.</summary>
internal sealed class Battlefield(HomeIsland island)
{
    /// <summary>The side of the square of tiles that a squad needs.</summary>
    private const int SQUAD_SIZE = 3;

    private readonly IslandShape m_Shape = island.LoadData().CreateShape();
    private readonly Dictionary<(int X, int Z), TerrainKind> m_Kinds = [];

    public CoastData Coast { get; } = island.LoadData().LoadCoast();

    public static IEnumerable<(int X, int Z)> TilesOf(Footprint area) =>
        from x in Range(area.MinX, area.MaxX) from z in Range(area.MinZ, area.MaxZ) select (x, z);

    public TerrainKind KindAt((int X, int Z) tile)
    {
        if (!m_Kinds.TryGetValue(tile, out TerrainKind kind))
        {
            kind = m_Shape.KindAt(tile.X + .5f, tile.Z + .5f);
            m_Kinds[tile] = kind;
        }

        return kind;
    }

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
        HashSet<(int X, int Z)> reached = [];
        Stack<(int X, int Z)> pending = new([start]);
        while (pending.TryPop(out (int X, int Z) tile))
        {
            if (!TerrainKind.Walkable.HasFlag(KindAt(tile)) || !reached.Add(tile))
                continue;
            foreach ((int x, int z) in (ReadOnlySpan<(int, int)>)[(1, 0), (-1, 0), (0, 1), (0, -1)])
                pending.Push((tile.X + x, tile.Z + z));
        }

        return reached;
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
