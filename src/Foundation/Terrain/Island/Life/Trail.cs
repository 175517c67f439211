namespace Ironvale.Game.Island;

/// <summary>A footpath between the doors of two buildings.</summary>
/// <param name="From">Index of the door where <paramref name="Points"/> begin.</param>
internal sealed record Trail(int From, int To, Vector2[] Points)
{
    private const float WIDTH = .5f;

    /// <summary>The segments to paint on the ground.</summary>
    public IEnumerable<Road> Roads => Points.Zip(Points.Skip(1), static (from, to) => new Road(from, to, WIDTH));
}
