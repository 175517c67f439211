/*
 * Works out how much of each currency an attack can take, from one row of limits chosen by the
 * victim's headquarters. GetStealable adds a share of the storage above a protected amount to a
 * share of the uncollected production, then caps the sum. GetRule gives both factions' slots of a
 * currency the same columns, and the four small accessors read their numbers through it.
 */
namespace Ironvale.Rules;

/// <summary>What an attack can take from a player, by the victim's headquarters. The "Credits" columns hold the rules for Gold.</summary>
[Sheet("ResourceStealing")]
public sealed class ResourceStealing
{
    public int m_OppHQLvl;
    public float m_StoredMetalPercent;
    public float m_UncollectedMetalPercent;
    public int m_MaxMetalAvailable;
    public float m_StoredOilPercent;
    public float m_UncollectedOilPercent;
    public int m_MaxOilAvailable;
    public float m_StoredCreditsPercent;
    public float m_UncollectedCreditsPercent;
    public int m_MaxCreditsAvailable;
    public int m_ProtectedResources_Metal;
    public int m_ProtectedResources_Oil;
    public int m_ProtectedResources_Intel;
    public int m_MaxBattlesLossProcessed_PerDay;

    /// <summary>
    /// The protected amount comes off before the share applies: 1000 stored, 200 protected and a
    /// share of 0.25 give 200. A stock below the protected amount gives 0, and the cast drops
    /// fractions.
    /// </summary>
    public static long CalculateStealableStoredResource(long total, int protectedAmount, float share) =>
        (long)(Math.Max(0, total - protectedAmount) * share);

    /// <summary>
    /// Nothing is protected here, and the cast rounds towards zero: 99 at a share of 0.5 gives 49.
    /// </summary>
    public static long CalculateStealableUncollectedResource(long total, float share) => (long)(total * share);

    /// <summary>What an attack can take of one currency, from storage and producers together.</summary>
    public long GetStealable(FactionCurrency slot, long stored, long uncollected) =>
        Math.Min(GetStealableStoredResourceValue(slot, stored) + GetStealableUncollectedResourceValue(slot, uncollected), Max(slot));

    public long GetStealableStoredResourceValue(FactionCurrency slot, long total) =>
        CalculateStealableStoredResource(total, Protected(slot), StoredPercent(slot));

    public long GetStealableUncollectedResourceValue(FactionCurrency slot, long total) =>
        CalculateStealableUncollectedResource(total, UncollectedPercent(slot));

    public float StoredPercent(FactionCurrency slot) => GetRule(slot).Stored;

    public float UncollectedPercent(FactionCurrency slot) => GetRule(slot).Uncollected;

    /// <summary>The stored amount that no attack touches.</summary>
    public int Protected(FactionCurrency slot) => GetRule(slot).Protected;

    public int Max(FactionCurrency slot) => GetRule(slot).Max;

    /// <summary>
    /// Gold takes its protected amount from the Intel column. Any other slot gets zeros throughout,
    /// so nothing can be taken of it.
    /// </summary>
    private (float Stored, float Uncollected, int Max, int Protected) GetRule(FactionCurrency slot) => slot switch
    {
        FactionCurrency.Metal or FactionCurrency.SkarnMetal =>
            (m_StoredMetalPercent, m_UncollectedMetalPercent, m_MaxMetalAvailable, m_ProtectedResources_Metal),
        FactionCurrency.Oil or FactionCurrency.SkarnOil =>
            (m_StoredOilPercent, m_UncollectedOilPercent, m_MaxOilAvailable, m_ProtectedResources_Oil),
        FactionCurrency.Gold or FactionCurrency.SkarnGold =>
            (m_StoredCreditsPercent, m_UncollectedCreditsPercent, m_MaxCreditsAvailable, m_ProtectedResources_Intel),
        _ => default,
    };
}
