namespace Ironvale.Game;

/// <summary>
/// Finds gaps between the living, and off the building that the army fights, for what is shown for a moment only: a beaten soldier on its flight,
/// or the flag that it leaves.
/// </summary>
internal static class FigureGaps
{
    /// <summary>Directions and metres in which a gap is looked for.</summary>
    private const int DIRECTIONS = 8;
    private const float STEP = 1.1f, FARTHEST = 3.3f;

    /// <summary>For each metre from its own place, as a share of a figure that it would cover.</summary>
    private const float FAR = .06f;

    private static readonly List<Unit> s_Near = [];
    private static readonly List<(Vector3 Place, FigureBody Body)> s_Figures = [];

    /// <summary>Call it before the others.</summary>
    public static void Look(Vector3 place, float radius)
    {
        s_Near.Clear();
        s_Figures.Clear();
        UnitManager.Get()?.GetUnitsNear(place, radius, s_Near);
        foreach (Unit other in s_Near)
        {
            if (!other.GetHealth().IsDead() && (other is BuildingUnit building ? TargetMark.IsOn(building) : !other.IsInVehicle()))
                s_Figures.Add((other.GetDrawnGoal(), FigureBody.Of(other)));
        }
    }

    /// <summary>Returns how much it would cover others there, or they it: up to 1 for each of them.</summary>
    public static float Rate(FigureBody body, Vector3 place)
    {
        float covered = 0;
        foreach ((Vector3 other, FigureBody otherBody) in s_Figures)
            covered += MathF.Max(1 - body.GetDistance(place - other, otherBody), 0);
        return covered;
    }

    /// <summary>Returns the nearest place on free ground at which it covers few others.</summary>
    public static Vector3 Find(FigureBody body, Vector3 place)
    {
        float least = Rate(body, place);
        Vector3 best = place;
        for (float way = STEP; way <= FARTHEST && way * FAR < least; way += STEP)
        {
            for (int i = 0; i < DIRECTIONS; i++)
            {
                Vector3 other = place + ModelMaths.Around(i * 360f / DIRECTIONS, way);
                if (way * FAR + Rate(body, other) is var faults && faults < least && IsFree(other))
                    (best, least) = (other, faults);
            }
        }

        return best;
    }

    private static bool IsFree(Vector3 place) => !Shore.IsPointOnWater(place) && !s_Near.Exists(other =>
        other is BuildingUnit building && FigurePlaces.GetWalls(building).Contains(place with { Y = building.GetGridPosition().Y }));
}
