namespace Ironvale.Game.Island;

/// <summary>What people have made of an island at one moment; may be read on any thread.</summary>
/// <param name="Plots">Where buildings stand.</param>
/// <param name="Clearings">No tree hides what stands there.</param>
internal sealed record GroundPlan(Plot[] Plots, Road[] Roads, Spot[] Scorches, Spot[] Clearings)
{
    /// <summary>Nobody has been there.</summary>
    public static GroundPlan Empty { get; } = new([], [], [], []);

    /// <summary>What changes the ground within some metres round a place.</summary>
    public GroundPlan Near(Vector2 place, float reach) => this with
    {
        Plots = [.. Plots.Where(plot => plot.Distance(place.X, place.Y, 0) < reach)],
        Roads = [.. Roads.Where(road => road.Distance(place.X, place.Y) < reach)],
        Scorches = [.. Scorches.Where(scorch => Vector2.Distance(scorch.Place, place) < reach + scorch.Radius)],
        Clearings = [],
    };

    /// <summary>Differs when the ground looks different.</summary>
    public int Stamp() =>
        Plots.Aggregate(0, static (sum, plot) => unchecked(sum + plot.GetHashCode()))
        ^ Roads.Aggregate(0, static (sum, road) => unchecked(sum + road.GetHashCode()))
        ^ Scorches.Aggregate(0, static (sum, scorch) => unchecked(sum + scorch.GetHashCode()));
}
