namespace Ironvale.Game;

/// <summary>
/// The bank of cloud over one hexagon, whose middle is its origin: a broad flat foot with domes on it. It is a heap, a low bank or a tower, so that no
/// two look alike, and broad puffs close the gaps between those over neighbours.
/// </summary>
internal static class MapCloud
{
    /// <summary>The puffs around the foot. Each neighbour takes the place of one.</summary>
    private const int FOOT = 6;

    /// <summary>Clouds with fewer neighbours than this have wisps that have come loose, and those with more only half of their domes.</summary>
    private const int CROWDED = 3;

    /// <summary>How much longer than deep wisps and joints are. They are as much flatter.</summary>
    private const float WISP_LENGTH = 1.9f, JOINT_LENGTH = 1.25f;

    /// <summary>Winds have drawn them out to the east.</summary>
    private const float MOST_TURN = 25;

    /// <summary>Its middle above the sea. The camera's angle shifts what is high to the north, so it lies further south.</summary>
    private const float HEIGHT = 1.5f, SOUTHWARDS = .6f;

    /// <summary>A heap, a long low bank, a tower, and a broad heap with many small domes.</summary>
    private static readonly Kind[] s_Kinds =
    [
        new(.95f, 1.3f, 3, .4f, .26f), new(1, 1.65f, 1, .5f, .02f), new(.85f, 1.1f, 2, .62f, .42f), new(1.05f, 1.4f, 4, .28f, .3f),
    ];

    /// <param name="clouded">All cells that have a cloud.</param>
    public static Mesh Make(Hex cell, HashSet<Hex> clouded, Model puff)
    {
        var merger = new MeshMerger();
        var random = new Random(cell.Column * 173 + cell.Row * 31);
        Kind kind = s_Kinds[random.Next(s_Kinds.Length)];
        Vector2[] neighbours = [.. FindNeighbours(cell, clouded)];

        // The other half of its joints belongs to the neighbours.
        Vector2[] joints = [.. neighbours.Where(static way => way.Y > .1f || way.Y > -.1f && way.X > 0)];
        Add(Vector2.Zero, kind.Size, -.05f, kind.Length);
        foreach (Vector2 way in joints)
            Add(way / 2, .85f + .35f * random.NextSingle(), -.1f + .2f * random.NextSingle(), JOINT_LENGTH);
        AddRing(FOOT - neighbours.Length, .74f, .42f, -.14f, kind.Length);
        AddRing(neighbours.Length > CROWDED ? kind.Domes / 2 : kind.Domes, .42f, kind.DomeSize, kind.Rise, 1);
        AddRing(neighbours.Length < CROWDED ? 1 + random.Next(2) : 0, 1.45f, .17f, -.2f, WISP_LENGTH);
        return merger.Make("Cloud");

        void AddRing(int count, float radius, float size, float up, float length)
        {
            float start = random.NextSingle() * 360;
            for (int i = 0; i < count; i++)
            {
                Vector3 way = ModelMaths.Around(start + (i + .6f * random.NextSingle()) * 360 / count, radius * (1 + .25f * random.NextSingle()));
                Add(new Vector2(way.X, way.Z), size * (1 + .8f * random.NextSingle()), up, length);
            }
        }

        void Add(Vector2 offset, float size, float up, float length) => merger.Add(
            puff.Whole,
            ModelMaths.TurnY(random.NextSingle() * 360) * Matrix4x4.CreateScale(size * length, size / length, size)
            * ModelMaths.TurnY((random.NextSingle() * 2 - 1) * MOST_TURN) * ModelMaths.Move(offset.X, HEIGHT + up, offset.Y - HEIGHT * SOUTHWARDS),
            new Vector2(random.NextSingle(), random.NextSingle()));
    }

    /// <summary>Returns the ways to the neighbours that have a cloud.</summary>
    private static IEnumerable<Vector2> FindNeighbours(Hex cell, HashSet<Hex> clouded) =>
        from i in Enumerable.Range(0, 9)
        let other = new Hex(cell.Column + i % 3 - 1, cell.Row + i / 3 - 1)
        let way = other.Center - cell.Center
        where other != cell && way.Length() < Hex.HALF_WIDTH * 2.1f && clouded.Contains(other)
        select way;

    /// <param name="Size">The radius of its middle, in metres.</param>
    /// <param name="Length">How much longer than deep the puffs of its foot are. They are as much flatter.</param>
    private sealed record Kind(float Size, float Length, int Domes, float DomeSize, float Rise);
}
