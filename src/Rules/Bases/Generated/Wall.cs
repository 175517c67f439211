namespace Ironvale.Rules;

/// <summary>The wall between two posts; the second post lies north or east of the first.</summary>
public readonly record struct Wall(float FromX, float FromZ, float ToX, float ToZ)
{
    public static Wall Between((float X, float Z) a, (float X, float Z) b) =>
        new(Math.Min(a.X, b.X), Math.Min(a.Z, b.Z), Math.Max(a.X, b.X), Math.Max(a.Z, b.Z));

    public Footprint GetFootprint() => BuildingPlaces.GetWall(FromX, FromZ, ToX, ToZ);

    /// <summary>The number of pieces between the posts.</summary>
    public int CountPieces() => (int)(ToX - FromX + ToZ - FromZ) - 1;
}
