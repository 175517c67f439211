namespace Ironvale.Rules;

/// <summary>Checks a building's position against the other buildings of its base.</summary>
public static class BuildingPlaces
{
    /// <summary>The clearance between a wall post and any post that it is not connected to.</summary>
    public const int POST_CLEARANCE = 3;

    /// <summary>The most walls that a post can be connected to.</summary>
    public const int WALLS_PER_POST = 2;

    /// <param name="others">All other buildings of the base.</param>
    /// <param name="walls">The walls between connected posts; see <see cref="GetWall"/>.</param>
    public static bool IsFree(
        DesignTables tables, BuildingData building, float x, float z, int areaLevel,
        IReadOnlyCollection<PlacedBuilding> others, IEnumerable<Footprint> walls)
    {
        Footprint place = Footprint.Of(building, x, z);
        if (!BaseLand.Fits(building, x, z, areaLevel)
            || others.Any(other => place.Overlaps(Footprint.Of(other.Building, other.X, other.Z)))
            || AddOnSlots.NeedsSlot(tables, building) && !AddOnSlots.IsSlot(tables, building, x, z, others))
            return false;

        if (building.m_Role != BuildingRole.Wall)
            return !walls.Any(place.Overlaps);

        Footprint wide = place.Widen(POST_CLEARANCE);
        return !others.Any(other =>
            other.Building.m_Role == BuildingRole.Wall && wide.Overlaps(Footprint.Of(other.Building, other.X, other.Z)));
    }

    /// <summary>The footprint of the wall between two posts, including both.</summary>
    public static Footprint GetWall(float fromX, float fromZ, float toX, float toZ)
    {
        const float HALF = 0.5f;
        return new Footprint(
            Math.Min(fromX, toX) - HALF, Math.Min(fromZ, toZ) - HALF, Math.Max(fromX, toX) + HALF, Math.Max(fromZ, toZ) + HALF);
    }
}
