namespace Ironvale.Rules;

/// <summary>What a raid on another player can take.</summary>
public static class RaidLoot
{
    /// <summary>The lootable amount of one currency, from the victim's storage and uncollected production.</summary>
    public static int GetOffered(DesignTables tables, CurrencyType currency, int victimHQLevel, long stored, long uncollected) =>
        (int)(tables.ResourceStealing.GetForLevel(victimHQLevel)
            ?.GetStealable(Currencies.ConvertCurrency(currency, Faction.Brask), stored, uncollected) ?? 0);

    /// <summary>The part of the lootable amount that the destroyed storage buildings yield.</summary>
    public static int GetWon(int offered, float fraction) => (int)MathF.Ceiling(offered * Math.Clamp(fraction, 0, 1));
}
