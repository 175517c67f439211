namespace Ironvale.Rules;

/// <summary>What the credit boat brings from the areas a side holds.</summary>
public static class BoatRules
{
    private const float SECONDS_PER_MINUTE = 60;
    private const float MINUTES_PER_HOUR = 60;

    /// <summary>The load after some time with this many areas, on top of what was on board before.</summary>
    public static long GetLoad(DesignTables tables, int areas, long before, long seconds)
    {
        if (tables.MapCredits.GetForAreas(areas) is not { } row || before >= row.m_StorageCapacity)
            return before;

        float hours = seconds / SECONDS_PER_MINUTE / MINUTES_PER_HOUR;
        return Math.Min(row.m_StorageCapacity, before + (long)MathF.Min(hours * row.m_TotalCreditsPerHr, row.m_StorageCapacity));
    }
}
