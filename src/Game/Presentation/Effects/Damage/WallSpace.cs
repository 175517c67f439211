namespace Ironvale.Game;

/// <summary>
/// Shares out what may lie over one building, however many attack it: one clear hit at a time, the end of one stream, and less smoke the more there are.
/// So its outline always shows, and what strikes it.
/// </summary>
internal static class WallSpace
{
    /// <summary>The size of all hits and streams but the leading one.</summary>
    public const float LESSER = .45f;

    /// <summary>For how long a hit leads, and how much heavier one must be that takes over.</summary>
    private const float LEAD_SECONDS = .35f, CLEARLY_HEAVIER = 1.15f;

    /// <summary>How many attackers leave the smoke as it is, and how many thin it most.</summary>
    private const float FEW = 1, MANY = 5;

    /// <summary>Returns the factor for the size of a hit that begins now.</summary>
    /// <param name="size">Tells how heavy it is.</param>
    public static float Admit(BuildingUnit building, float size)
    {
        if (UnitManager.Get()?.Memory.LeadingHits is not { } hits)
            return 1;
        if (hits.TryGetValue(building, out (double Time, float Size) leading) && Time.Now - leading.Time is >= 0 and < LEAD_SECONDS
            && size < leading.Size * CLEARLY_HEAVIER)
            return LESSER;
        hits[building] = (Time.Now, size);
        return 1;
    }

    /// <summary>Returns how hard a building is attacked, from 0 to 1.</summary>
    public static float PressureOn(Unit building) => Maths.Smooth(FEW, MANY, building.GetTargetable().GetTargetingMeCount());
}
