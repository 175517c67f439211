namespace Ironvale.Rules;

/// <summary>A building and the position of its centre.</summary>
public readonly record struct PlacedBuilding(BuildingData Building, float X, float Z)
{
    /// <summary>Degrees; only wall pieces are turned.</summary>
    public float Yaw { get; init; }

    public Footprint GetFootprint() => Footprint.Of(Building, X, Z);
}
