namespace Ironvale.Rules;

/// <summary>A rectangle on the ground: a building's footprint, or a buildable area.</summary>
public readonly record struct Footprint(float MinX, float MinZ, float MaxX, float MaxZ)
{
    /// <summary>Buildings may touch; anything below this doesn't count as overlap.</summary>
    private const float TOLERANCE = 0.001f;

    public static Footprint Of(BuildingData building, float x, float z)
    {
        float width = building.GetGridWidth() * 0.5f;
        float depth = building.GetGridDepth() * 0.5f;
        return new Footprint(x - width, z - depth, x + width, z + depth);
    }

    public bool Overlaps(Footprint other) =>
        Math.Min(MaxX, other.MaxX) - Math.Max(MinX, other.MinX) > TOLERANCE
        && Math.Min(MaxZ, other.MaxZ) - Math.Max(MinZ, other.MinZ) > TOLERANCE;

    public bool Contains(Footprint other) =>
        other.MinX >= MinX - TOLERANCE && other.MaxX <= MaxX + TOLERANCE
        && other.MinZ >= MinZ - TOLERANCE && other.MaxZ <= MaxZ + TOLERANCE;
}
