namespace Ironvale.Game;

/// <summary>The square of ground under a building.</summary>
/// <param name="X">The centre's x.</param>
/// <param name="Z">The centre's z.</param>
/// <param name="Extent">Half the side length.</param>
internal readonly record struct PavedPlace(float X, float Z, float Extent)
{
    public bool Holds(Vector3 point, float reach) => Holds(point, reach, reach);

    /// <param name="reach">Margin to the west, south and east.</param>
    /// <param name="northReach">Margin to the north, where the building hides less.</param>
    public bool Holds(Vector3 point, float reach, float northReach) =>
        point.X > X - (Extent + reach) && point.X < X + Extent + reach
        && point.Z > Z - (Extent + reach) && point.Z < Z + Extent + northReach;
}
