namespace Ironvale.Game;

/// <summary>
/// The clouds over one hexagon, whose middle is its origin: painted cards that face the viewer, each before the one to its north. Banks are two rows deep
/// and hide what lies below them; at their rims and over lone islands there is less.
/// </summary>
internal static class MapCloud
{
    /// <summary>Clouds with fewer neighbours than this are at the rim of a bank.</summary>
    private const int CROWDED = 4;

    /// <summary>Its middle above the sea. The camera's angle shifts what is high to the north, so it lies further south.</summary>
    private const float HEIGHT = 1.5f, SOUTHWARDS = .6f;

    /// <param name="clouded">All cells that have a cloud.</param>
    /// <param name="view">The direction from which they are seen.</param>
    public static Mesh Make(Hex cell, HashSet<Hex> clouded, Quaternion view)
    {
        var random = new Random(cell.Column * 173 + cell.Row * 31);
        int neighbours = CountNeighbours(cell, clouded);
        Card[] cards = neighbours >= CROWDED
            ? [MakeCard(.5f, .6f, 4.1f), MakeCard(.45f, -.4f, 4.5f)]
            : [MakeCard(.7f, .45f, neighbours > 0 ? 2.9f : 2.2f), MakeCard(.25f, -.25f, neighbours > 0 ? 3.5f : 3.1f)];
        var mesh = new Mesh
        {
            Name = "Cloud",
            Vertices = [.. cards.SelectMany(card => card.GetCorners(view))],
            Uv = [.. cards.SelectMany(static card => card.GetPicture())],
            Uv2 = [.. cards.SelectMany(static card => Enumerable.Repeat(new Vector2(card.Phase, 0), 4))],
        };
        mesh.SetTriangles([.. Enumerable.Range(0, cards.Length).SelectMany(static i => new[] { 0, 2, 3, 0, 3, 1 }.Select(corner => i * 4 + corner))]);
        mesh.Upload();
        return mesh;

        Card MakeCard(float aside, float north, float width) => new(
            new Vector3((random.NextSingle() * 2 - 1) * aside, HEIGHT, north + .2f * random.NextSingle() - HEIGHT * SOUTHWARDS),
            width * (.88f + .24f * random.NextSingle()), random.Next(CloudPaint.FORMS), random.Next(2) == 0, random.NextSingle());
    }

    private static int CountNeighbours(Hex cell, HashSet<Hex> clouded) => Enumerable.Range(0, 9)
        .Select(i => new Hex(cell.Column + i % 3 - 1, cell.Row + i / 3 - 1))
        .Count(other => other != cell && Vector2.Distance(other.Center, cell.Center) < Hex.HALF_WIDTH * 2.1f && clouded.Contains(other));

    /// <param name="Phase">Of its drift, from 0 to 1.</param>
    private sealed record Card(Vector3 Middle, float Width, int Form, bool IsTurned, float Phase)
    {
        private static readonly Vector2[] s_Corners = [Vector2.Zero, Vector2.UnitX, Vector2.UnitY, Vector2.One];

        public IEnumerable<Vector3> GetCorners(Quaternion view) => s_Corners.Select(corner =>
            Middle + Vector3.Transform(new Vector3(corner.X - .5f, (corner.Y - .5f) * CloudPaint.SHAPE, 0) * Width, view));

        public IEnumerable<Vector2> GetPicture() => s_Corners.Select(corner =>
            new Vector2((Form + (IsTurned ? 1 - corner.X : corner.X)) / CloudPaint.FORMS, corner.Y));
    }
}
