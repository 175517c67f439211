namespace Ironvale.Game.Island;

/// <summary>What people have made of an island at one moment; may be read on any thread.</summary>
/// <param name="Plots">Building footprints.</param>
/// <param name="Clearings">Areas kept free of trees.</param>
/// <param name="IsBattlefield">No trees or bushes grow where squads walk.</param>
internal sealed record GroundPlan(Plot[] Plots, Road[] Roads, Spot[] Clearings, bool IsBattlefield = false)
{
    /// <summary>Covers a tile of the painter and the noise that shifts its samples.</summary>
    private const int WEAR_REACH = 3;

    /// <summary>Metres from the middle of a tile of the painter to its corners.</summary>
    private const float TILE = 1.6f;

    /// <summary>How far a floor's largest part reaches from a place on it, in metres.</summary>
    private const float PART = 6;

    public static GroundPlan Empty { get; } = new([], [], []);

    /// <summary>All footprints of a battlefield where a floor leaves room for them, ruins included; otherwise empty.</summary>
    public Plot[] Reserved { get; init; } = [];

    /// <summary>Large buildings that were destroyed.</summary>
    public Ruin[] Ruins { get; init; } = [];

    public WornGround? Wear { get; init; }

    public Root[] Roots { get; init; } = [];

    /// <summary>Adds what grows on the ground.</summary>
    public GroundPlan With(IEnumerable<Plant> plants) => this with { Roots = [.. plants.Select(static plant => plant.Root).OfType<Root>()] };

    /// <summary>Returns the part of the plan that affects the ground within <paramref name="reach"/> of a position.</summary>
    public GroundPlan Near(Vector2 place, float reach) => this with
    {
        Plots = [.. Plots.Where(plot => plot.Distance(place.X, place.Y, 0) < reach)],
        Roads = [.. Roads.Where(road => road.Distance(place.X, place.Y) < reach)],
        Clearings = [],
        Reserved = [.. Reserved.Where(plot => plot.Distance(place.X, place.Y, 0) < reach + PART)],
        Ruins = [.. Ruins.Where(ruin => ruin.Plot.Distance(place.X, place.Y, 0) < reach)],
        Wear = Wear?.Near(place, WEAR_REACH),
        Roots = [.. Roots.Where(root => Vector2.Distance(root.Place, place) < Root.REACH + TILE)],
    };

    /// <summary>A hash that changes whenever the ground would look different. It is the same in every run, unlike hash codes.</summary>
    public int Stamp() => unchecked(Stamp(Plots) + Stamp(Roads) + Stamp(Reserved) * 3 + Stamp(Ruins) * 7 + Stamp(Roots) * 5 + (Wear == null ? 0 : NameId.Of(Wear.ToString())));

    private static int Stamp<T>(T[] marks) where T : notnull => marks.Aggregate(0, static (sum, mark) => unchecked(sum + NameId.Of(mark.ToString()!)));
}
