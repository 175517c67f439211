/*
 * Holds walls as two parallel lists: From and To at the same index are the ends of one wall. Both
 * must grow together, because Zip silently drops what one list has more than the other. Read
 * builds a network from the client's message and checks it against the posts that exist; Of and
 * ToWalls convert from and to walls, Describe back to the message.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Server;

/// <summary>The wall connections of a base as pairs of positions, in the client's format.</summary>
internal sealed class TrapNetwork
{
    /// <summary>
    /// Exclusive, and per axis: 10.05 finds a post at 10, 10.2 does not.
    /// </summary>
    private const float TOLERANCE = 0.1f;

    /// <summary>
    /// Also the key in the stored JSON of a side, so another name would lose the walls already
    /// saved.
    /// </summary>
    [JsonPropertyName("n1")]
    public List<Post> From { get; init; } = [];

    [JsonPropertyName("n2")]
    public List<Post> To { get; init; } = [];

    public static TrapNetwork Of(Wall[] walls) => new()
    {
        From = [.. walls.Select(wall => new Post(wall.FromX, wall.FromZ))],
        To = [.. walls.Select(wall => new Post(wall.ToX, wall.ToZ))],
    };

    /// <summary>Reads the client's data, keeping only connections between existing posts.</summary>
    public static TrapNetwork Read(NetworkState network, IReadOnlyCollection<Post> posts)
    {
        var links = new Dictionary<Post, int>();
        var read = new TrapNetwork();
        foreach ((NetworkState.Node from, NetworkState.Node to) in network.n1.Zip(network.n2))
        {
            // Dropped without a refusal: ends without a post, a post joined to itself, and
            // diagonals. (4, 8) to (4, 12) stays, (4, 8) to (6, 12) goes. Comparing floats exactly
            // works because a and b are the known posts, not the client's numbers.
            if (Find(from) is not { } a || Find(to) is not { } b || a == b || a.X != b.X && a.Z != b.Z)
                continue;

            // Counted before the test, so a post may have exactly WALLS_PER_POST walls; one more
            // refuses the whole network. A connection sent twice counts twice.
            links[a] = links.GetValueOrDefault(a) + 1;
            links[b] = links.GetValueOrDefault(b) + 1;
            if (links[a] > BuildingPlaces.WALLS_PER_POST || links[b] > BuildingPlaces.WALLS_PER_POST)
                throw new Refusal("a wall post has too many neighbours");
            read.From.Add(a);
            read.To.Add(b);
        }

        return read;

        Post? Find(NetworkState.Node node) =>
            posts.FirstOrDefault(post => Math.Abs(post.X - node.x) < TOLERANCE && Math.Abs(post.Z - node.z) < TOLERANCE);
    }

    public NetworkState Describe() => new() { n1 = [.. From.Select(post => post.Describe())], n2 = [.. To.Select(post => post.Describe())] };

    public IEnumerable<Wall> ToWalls() => From.Zip(To, (from, to) => Wall.Between((from.X, from.Z), (to.X, to.Z)));

    /// <summary>The footprints of the walls, except those of a building that is being moved.</summary>
    public IEnumerable<Footprint> GetWalls(Building? moved) =>
        from wall in From.Zip(To)
        where moved == null || !wall.First.IsAt(moved) && !wall.Second.IsAt(moved)
        select BuildingPlaces.GetWall(wall.First.X, wall.First.Z, wall.Second.X, wall.Second.Z);

    /// <summary>
    /// A record, since Read compares posts by value and uses them as dictionary keys.
    /// </summary>
    internal sealed record Post([property: JsonPropertyName("x")] float X, [property: JsonPropertyName("z")] float Z)
    {
        /// <summary>
        /// Exact, without the tolerance, as Read stores the positions of the posts themselves.
        /// </summary>
        public bool IsAt(Building building) => building.X == X && building.Z == Z;

        public NetworkState.Node Describe() => new() { x = X, z = Z };
    }
}
