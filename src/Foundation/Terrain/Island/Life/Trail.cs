namespace Ironvale.Game.Island;

/// <summary>The way of those who walk between the doors of two buildings.</summary>
/// <param name="From">Index of the door where <paramref name="Points"/> begin.</param>
internal sealed record Trail(int From, int To, Vector2[] Points);
