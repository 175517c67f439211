namespace Ironvale.Game;

/// <summary>
/// The circles in which spells go on working. Whoever is in one is drawn in it, and everybody else outside, so that one sees whom it reaches.
/// </summary>
internal static class SpellCircles
{
    /// <summary>Metres that a figure keeps from the rim.</summary>
    private const float CLEARANCE = .8f;

    /// <summary>Metres around the middle of a <see cref="SpellThing"/> in which nobody is drawn.</summary>
    private const float THING = 2.2f;

    private static readonly Dictionary<Behaviour, (Vector3 Center, float Radius)> s_Circles = [];
    private static readonly List<Transform> s_Things = [];

    static SpellCircles()
    {
        Host.OnReset(s_Circles.Clear);
        Host.OnReset(s_Things.Clear);
    }

    /// <param name="spell">Its place is the circle's center.</param>
    /// <param name="radius">Metres in which it works.</param>
    public static void Add(Behaviour spell, float radius) => s_Circles[spell] = (spell.Transform.Position, radius);

    public static void Remove(Behaviour spell) => s_Circles.Remove(spell);

    public static void AddThing(Transform thing) => s_Things.Add(thing);

    public static void RemoveThing(Transform thing) => s_Things.Remove(thing);

    /// <param name="shift">Metres between where the unit is drawn and where it is.</param>
    /// <returns>The nearest shift that leaves it on its side of each rim.</returns>
    public static Vector3 Confine(Unit unit, Vector3 shift)
    {
        foreach ((Vector3 center, float radius) in s_Circles.Values)
        {
            Vector3 apart = (unit.GetPosition() + shift - center) with { Y = 0 };
            float distance = MathF.Max(apart.Length(), Core.Util.EPSILON);
            float allowed = BraskUtil.UnitInRange(center, unit, radius)
                ? MathF.Min(distance, radius - CLEARANCE)
                : MathF.Max(distance, radius + CLEARANCE);
            shift += apart * (allowed / distance - 1);
        }

        foreach (Transform thing in s_Things)
        {
            Vector3 beside = (unit.GetPosition() + shift - thing.Position) with { Y = 0 };
            if (beside.Length() is > 0 and < THING and var distance)
                shift += beside * (THING / distance - 1);
        }

        return shift;
    }
}
