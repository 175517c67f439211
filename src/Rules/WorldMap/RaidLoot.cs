namespace Ironvale.Rules;

/// <summary>What a raid on another player can take.</summary>
public static class RaidLoot
{
    /// <summary>The lootable amount of one currency, from the victim's storage and uncollected production.</summary>
    public static int GetOffered(DesignTables tables, CurrencyType currency, int victimHQLevel, long stored, long uncollected)
    {
        if (tables.ResourceStealing.GetForLevel(victimHQLevel) is not { } rules)
            return 0;

        (float storedShare, float uncollectedShare, int most, int guarded) = currency switch
        {
            CurrencyType.Metal => (rules.m_StoredMetalPercent, rules.m_UncollectedMetalPercent, rules.m_MaxMetalAvailable, rules.m_ProtectedResources_Metal),
            CurrencyType.Oil => (rules.m_StoredOilPercent, rules.m_UncollectedOilPercent, rules.m_MaxOilAvailable, rules.m_ProtectedResources_Oil),
            CurrencyType.Gold => (rules.m_StoredCreditsPercent, rules.m_UncollectedCreditsPercent, rules.m_MaxCreditsAvailable, rules.m_ProtectedResources_Intel),
            _ => default,
        };
        int taken = (int)(Math.Max(0, stored - guarded) * storedShare) + (int)(uncollected * uncollectedShare);
        return Math.Min(most, taken);
    }

    /// <summary>The part of the lootable amount that the destroyed storage buildings yield.</summary>
    public static int GetWon(int offered, float fraction) => (int)MathF.Ceiling(offered * Math.Clamp(fraction, 0, 1));
}
