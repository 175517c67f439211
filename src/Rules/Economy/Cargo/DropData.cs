/*
 * Describes one row of a drop table: what it gives, how many, and for which faction and tiers.
 * DropRoller and DropRanges both filter rows with AppliesTo before they use the quantities.
 */
namespace Ironvale.Rules;

/// <summary>One possible result of a drop table.</summary>
[Sheet(JSON_NAME)]
public sealed class DropData
{
    public const string JSON_NAME = "DropTableData";

    public string ID = "";
    public string CoreID = "";

    /// <summary>None applies to both factions.</summary>
    public Faction Faction;
    public bool Enabled;
    public CurrencyType CurrencyType = CurrencyType.None;
    public DropItemType ItemType;
    public DropRollType RollType;
    public string m_ItemName = "";
    public int m_PVPTierMin = 1;
    /// <summary>
    /// Zero or less means that there is no upper limit.
    /// </summary>
    public int m_PVPTierMax = -1;
    public int m_ItemQuantityMin = 1;
    public int m_ItemQuantityMax = -1;

    public string ItemName => m_ItemName;
    public int PVPTierMax => Math.Max(m_PVPTierMax, m_PVPTierMin);
    public bool HasPVPTierMax => m_PVPTierMax > 0;
    /// <summary>
    /// A maximum below the minimum counts as the minimum, so 3 with the default -1 gives exactly 3.
    /// </summary>
    public int ItemQuantityMax => Math.Max(m_ItemQuantityMax, m_ItemQuantityMin);

    [Column("m_ItemName")]
    public void SetItemName(string name)
    {
        m_ItemName = name;
        // A name that is no currency leaves the type unchanged.
        CurrencyType = CurrencyNames.Find(name) ?? CurrencyType;
    }

    /// <summary>
    /// A minimum of 3 accepts tier 3 and up if the maximum is -1, but only tier 3 if it is 2.
    /// </summary>
    public bool AppliesTo(Faction faction, int tier) =>
        (Faction == Faction.None || Faction == faction)
        && tier >= m_PVPTierMin
        && (!HasPVPTierMax || tier <= PVPTierMax);
}
