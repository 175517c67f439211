namespace Ironvale.Rules;

/// <summary>A rectangle on the ground: a building's footprint, or a buildable area.</summary>
public readonly record struct Footprint(float MinX, float MinZ, float MaxX, float MaxZ)
{
    /// <summary>Buildings may touch; anything below this doesn't count as overlap.</summary>
    private const float TOLERANCE = 0.001f;

    public float Width => MaxX - MinX;
    public float Depth => MaxZ - MinZ;

    public static Footprint Of(BuildingData building, float x, float z)
    {
        float width = building.GetGridWidth() * 0.5f;
        float depth = building.GetGridDepth() * 0.5f;
        return new Footprint(x - width, z - depth, x + width, z + depth);
    }

    public Footprint Widen(float by) => new(MinX - by, MinZ - by, MaxX + by, MaxZ + by);

    /// <summary>How far a point lies inside the nearest edge; negative outside.</summary>
    public float GetDepth(float x, float z) => Math.Min(Math.Min(x - MinX, MaxX - x), Math.Min(z - MinZ, MaxZ - z));

    public bool Overlaps(Footprint other) =>
        Math.Min(MaxX, other.MaxX) - Math.Max(MinX, other.MinX) > TOLERANCE
        && Math.Min(MaxZ, other.MaxZ) - Math.Max(MinZ, other.MinZ) > TOLERANCE;

    public bool Contains(Footprint other) =>
        other.MinX >= MinX - TOLERANCE && other.MaxX <= MaxX + TOLERANCE
        && other.MinZ >= MinZ - TOLERANCE && other.MaxZ <= MaxZ + TOLERANCE;
}
