namespace Ironvale.Game;

/// <summary>
/// The circles in which spells go on working. Whoever is in one is drawn in it, and everybody else outside, so that one sees whom it reaches.
/// </summary>
internal static class SpellCircles
{
    /// <summary>Metres that a figure keeps from the rim.</summary>
    private const float CLEARANCE = .8f;

    private static readonly Dictionary<Behaviour, (Vector3 Center, float Radius)> s_Circles = [];

    static SpellCircles() => Host.OnReset(s_Circles.Clear);

    /// <param name="spell">Its place is the circle's center.</param>
    /// <param name="radius">Metres in which it works.</param>
    public static void Add(Behaviour spell, float radius) => s_Circles[spell] = (spell.Transform.Position, radius);

    public static void Remove(Behaviour spell) => s_Circles.Remove(spell);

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

        return shift;
    }
}
