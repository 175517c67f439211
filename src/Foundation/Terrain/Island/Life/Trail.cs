namespace Ironvale.Game.Island;

/// <summary>A footpath between the doors of two buildings.</summary>
/// <param name="From">Index of the door where <paramref name="Points"/> begin.</param>
internal sealed record Trail(int From, int To, Vector2[] Points)
{
    private const float WIDTH = .5f;

    public float Length => Points.Zip(Points.Skip(1), Vector2.Distance).Sum();

    /// <summary>The segments to paint on the ground.</summary>
    public IEnumerable<Road> GetRoads(bool isAvenue = false) =>
        Points.Zip(Points.Skip(1), (from, to) => new Road(from, to, isAvenue ? Avenue.WIDTH : WIDTH));
}
