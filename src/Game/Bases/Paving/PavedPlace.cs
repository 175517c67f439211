namespace Ironvale.Game;

/// <summary>The square of ground under a building, and how far a point may lie from it.</summary>
/// <param name="X">Its middle.</param>
/// <param name="Z">Its middle.</param>
/// <param name="Extent">Half of its side.</param>
internal readonly record struct PavedPlace(float X, float Z, float Extent)
{
    public bool Holds(Vector3 point, float reach) => Holds(point, reach, reach);

    /// <param name="point">On the ground.</param>
    /// <param name="reach">How far beyond the square to the west, south and east.</param>
    /// <param name="northReach">How far beyond it to the north, where the building hides less.</param>
    public bool Holds(Vector3 point, float reach, float northReach) =>
        point.X > X - (Extent + reach) && point.X < X + Extent + reach
        && point.Z > Z - (Extent + reach) && point.Z < Z + Extent + northReach;
}
