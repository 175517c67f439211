namespace Ironvale.Game.Island;

/// <summary>
/// Joins buildings that stand together to one <see cref="Quarter"/>, even if a few of them are of another kind. So the ground of a base consists of a
/// few large shapes.
/// </summary>
internal static class Quarters
{
    /// <summary>The metres over which the influence of a neighbour falls to a third, and that of the building itself.</summary>
    private const float REACH = 3, OWN = .8f;

    public static Plot[] Join(Plot[] plots) => Array.ConvertAll(plots, plot => plot.IsSmall ? plot : plot with { Quarter = FindMost(plots, plot) });

    private static Quarter FindMost(Plot[] plots, Plot plot) => Enum.GetValues<Quarter>().MaxBy(quarter =>
        plots.Where(other => !other.IsSmall && other.Quarter == quarter).Sum(other => SayOf(other, plot)));

    private static float SayOf(Plot other, Plot plot) =>
        other.Width * (other == plot ? OWN : MathF.Exp(-MathF.Max(other.Distance(plot.X, plot.Z, 0) - plot.Width / 2, 0) / REACH));
}
