namespace Ironvale.Game.Island;

/// <summary>A trodden way between the doors of two buildings.</summary>
/// <param name="From">Number of the door where <paramref name="Points"/> begin.</param>
internal sealed record Trail(int From, int To, Vector2[] Points)
{
    private const float WIDTH = .22f;

    /// <summary>What the ground shows of it.</summary>
    public IEnumerable<Road> Roads => Points.Zip(Points.Skip(1), static (from, to) => new Road(from, to, WIDTH));
}
