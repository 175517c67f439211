namespace Ironvale.Game;

/// <summary>How far the weapon of somebody who strikes by hand is seen to reach.</summary>
internal static class FigureReach
{
    /// <summary>The fraction of a person's height that arm and weapon reach.</summary>
    public const float ARM = .6f;

    /// <summary>Half of the width of a person's body without arms, as a fraction of their height.</summary>
    private const float CHEST = .2f;

    /// <summary>Returns the way on the ground that is missing until the weapon touches the target; zero if it does.</summary>
    /// <param name="place">Where the striker's feet would be drawn.</param>
    public static Vector3 GetWay(Unit striker, Unit target, Vector3 place)
    {
        Vector3 way = (GetEdge(target, place) - place) with { Y = 0 };
        float length = way.Length(), missing = length - striker.GetDrawHeight() * ARM;
        return missing > 0 ? way * (missing / length) : Vector3.Zero;
    }

    /// <summary>Returns half of the width of somebody who is struck.</summary>
    public static float GetRadius(Unit target) => BraskUtil.IsHuman(target) ? target.GetDrawHeight() * CHEST : FigureBody.Of(target).Width;

    /// <summary>Returns the nearest place at which a target can be struck, on the ground.</summary>
    private static Vector3 GetEdge(Unit target, Vector3 place)
    {
        if (target is BuildingUnit building && FigurePlaces.GetWalls(building) is { Size.Y: > 0 } walls)
            return Vector3.Clamp(place, walls.Min, walls.Max);
        Vector3 middle = target.GetDrawnPosition();
        return Maths.MoveTowards(middle, place with { Y = middle.Y }, GetRadius(target));
    }
}
