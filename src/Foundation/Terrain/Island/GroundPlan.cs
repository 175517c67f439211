namespace Ironvale.Game.Island;

/// <summary>What people have made of an island at one moment; may be read on any thread.</summary>
/// <param name="Plots">Building footprints.</param>
/// <param name="Clearings">Areas kept free of trees.</param>
/// <param name="IsBattlefield">No trees or bushes grow where squads walk.</param>
internal sealed record GroundPlan(Plot[] Plots, Road[] Roads, Spot[] Scorches, Spot[] Clearings, bool IsBattlefield = false)
{
    /// <summary>Covers a tile of the painter and the noise that shifts its samples.</summary>
    private const int WEAR_REACH = 3;

    public static GroundPlan Empty { get; } = new([], [], [], []);

    public WornGround? Wear { get; init; }

    /// <summary>Returns the part of the plan that affects the ground within <paramref name="reach"/> of a position.</summary>
    public GroundPlan Near(Vector2 place, float reach) => this with
    {
        Plots = [.. Plots.Where(plot => plot.Distance(place.X, place.Y, 0) < reach)],
        Roads = [.. Roads.Where(road => road.Distance(place.X, place.Y) < reach)],
        Scorches = [.. Scorches.Where(scorch => Vector2.Distance(scorch.Place, place) < reach + scorch.Radius)],
        Clearings = [],
        Wear = Wear?.Near(place, WEAR_REACH),
    };

    /// <summary>A hash that changes whenever the ground would look different.</summary>
    public int Stamp() =>
        Plots.Aggregate(0, static (sum, plot) => unchecked(sum + plot.GetHashCode()))
        ^ Roads.Aggregate(0, static (sum, road) => unchecked(sum + road.GetHashCode()))
        ^ Scorches.Aggregate(0, static (sum, scorch) => unchecked(sum + scorch.GetHashCode()))
        ^ (Wear?.GetHashCode() ?? 0);
}
