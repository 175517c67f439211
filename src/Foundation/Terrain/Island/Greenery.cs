namespace Ironvale.Game.Island;

/// <summary>
/// Builds an island's plant meshes, merged per grid square so that off-screen ones can be culled. May run on any thread.
/// </summary>
internal sealed class Greenery(IslandShape shape, Soil soil, int seed)
{
    private const float WIDTH = 12;

    private readonly PlantScatter m_Scatter = new(shape, soil, seed);

    /// <param name="plan">The buildings and roads that plants avoid.</param>
    public List<Plant> Scatter(GroundPlan plan) => m_Scatter.Grow(plan);

    /// <param name="scattered">From <see cref="Scatter"/>.</param>
    /// <param name="plants">One model per <see cref="PlantKind"/>, in enum order.</param>
    /// <param name="known">Hashes of the squares that are already built.</param>
    public static PlantBed[] Grow(List<Plant> scattered, Model[] plants, IReadOnlyDictionary<(int X, int Z, bool HasShadow), int> known)
    {
        // Each thread uses its memory again.
        using var mergers = new ThreadLocal<MeshMerger>(static () => new MeshMerger());
        return
        [
            .. scattered
                .GroupBy(static plant => (Square(plant.Place.X), Square(plant.Place.Z), plant.HasShadow))
                .AsParallel().AsOrdered().WithDegreeOfParallelism(Workers.Options.MaxDegreeOfParallelism)
                .Select(bed => Make(bed.Key, [.. bed], plants, known, mergers.Value!)),
        ];
    }

    /// <summary>The rocks of an island on which nothing is built.</summary>
    public Spot[] GrowRocks() => [.. Scatter(GroundPlan.Empty).Where(static plant => plant.IsRock).Select(static plant => plant.Spot)];

    private static int Square(float place) => (int)MathF.Floor(place / WIDTH);

    /// <summary>
    /// The shader needs the root of a tree or prop to lower it. The first number is below 1, as its whole part would select a joint. All else
    /// is low and keeps its size, as its root is far from any unit.
    /// </summary>
    private static Vector2 MarkOf(Plant plant)
    {
        // Tells the shader that it sinks as a whole.
        const float TRAMPLED = 256;
        return plant.IsTree || plant.IsTrampled ? new((plant.Place.X + 64) / 128, plant.Place.Z + (plant.IsTree ? 0 : TRAMPLED)) : new(0, 1000);
    }

    private static PlantBed Make(
        (int X, int Z, bool HasShadow) place, Plant[] bed, Model[] plants, IReadOnlyDictionary<(int X, int Z, bool HasShadow), int> known,
        MeshMerger merger)
    {
        int stamp = bed.Aggregate(0, static (sum, plant) => HashCode.Combine(sum, plant.Place, plant.Kind));
        Spot[] rocks = [.. bed.Where(static plant => plant.IsRock).Select(static plant => plant.Spot)];
        Spot[] trees = [.. bed.Where(static plant => plant.IsTree).Select(static plant => plant.Spot)];
        Spot[] trampled = [.. bed.Where(static plant => plant.IsTrampled).Select(static plant => plant.Spot)];
        if (known.TryGetValue(place, out int before) && before == stamp)
            return new PlantBed(place, stamp, null, rocks, trees, trampled);
        foreach (Plant plant in bed)
            merger.Add(plants[(int)plant.Kind].Whole, plant.Matrix, MarkOf(plant));
        return new PlantBed(place, stamp, merger.Make("Plants"), rocks, trees, trampled);
    }
}
