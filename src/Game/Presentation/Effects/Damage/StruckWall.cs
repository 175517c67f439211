namespace Ironvale.Game;

/// <summary>Where a building is seen to be struck: its plot, which decides whether something hits, is wider than its walls.</summary>
internal static class StruckWall
{
    /// <summary>How far from the middle of a building most walls stand, as a share of its plot's half.</summary>
    private const float WALLS = .78f;

    /// <summary>Metres to all sides of a place that is struck, if any is so broad.</summary>
    private const float BROAD = .4f;

    /// <summary>Returns the place, and the direction in which the wall or the roof faces there.</summary>
    /// <param name="place">Where the blow would be without the walls.</param>
    /// <param name="way">Where the blow goes; level, and a metre long.</param>
    public static (Vector3 Place, Vector3 Facing) Find(BuildingUnit building, Vector3 place, Vector3 way)
    {
        if (Host.Options.Headless || building.Model is not { Enabled: true, Model: { } model } body || SeenSurface.Of(model) is not { } surface)
            return (Clamp(building, place), -way);
        Vector3 reach = way * building.GetDimensions().Length(), middle = building.GetGridPosition() with { Y = place.Y };
        return MeetAny(BROAD) ?? MeetAny(0) ?? (Clamp(building, place), -way);

        (Vector3 Place, Vector3 Facing)? MeetAny(float breadth) => Meet(place - reach, place + reach, breadth) ?? Meet(place - reach, middle, breadth)
            ?? Meet(place, building.GetGridPosition(), breadth);

        (Vector3 Place, Vector3 Facing)? Meet(Vector3 from, Vector3 to, float breadth) =>
            surface.Meet(body.Transform.ToLocal(from), body.Transform.ToLocal(to), breadth) is var (wall, facing)
                ? (body.Transform.ToWorld(wall), Vector3.Normalize(body.Transform.DirectionToWorld(facing)))
                : null;
    }

    /// <summary>Whether a print can lie on a struck wall or roof: not on thin or uneven parts, which it would stick out from.</summary>
    /// <param name="reach">Half the width of the print, in metres.</param>
    public static bool Carries(BuildingUnit building, Vector3 place, Vector3 facing, float reach) =>
        building.Model is { Enabled: true, Model: { } model } body && SeenSurface.Of(model) is { } surface
            && surface.IsFlat(body.Transform.ToLocal(place), Vector3.Normalize(body.Transform.DirectionToLocal(facing)), reach / body.Transform.LossyScale.X);

    private static Vector3 Clamp(BuildingUnit building, Vector3 place)
    {
        Vector3 middle = building.GetGridPosition();
        Vector2 reach = building.GetDimensions() / 2 * WALLS;
        return new Vector3(
            Math.Clamp(place.X, middle.X - reach.X, middle.X + reach.X), place.Y, Math.Clamp(place.Z, middle.Z - reach.Y, middle.Z + reach.Y));
    }
}
