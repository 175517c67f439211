/*
 * Describes one prize row of a locker: which locker and faction it belongs to, how it is drawn and
 * how many exist. BuyoutDropTableDB groups the enabled rows by CoreID, and BuyoutRoller weighs
 * each by what is left of its stock.
 */
namespace Ironvale.Rules;

/// <summary>One kind of prize in a locker with a finite stock.</summary>
[Sheet(JSON_NAME)]
public sealed class BuyoutDropData
{
    public const string JSON_NAME = "BuyoutDropTableData";

    public string ID = "";
    public string CoreID = "";
    public Faction FactionFilter;
    public bool Enabled;
    public string m_ItemName = "";
    public int m_PVPTierMin = 1;
    public int m_PVPTierMax = -1;
    public CurrencyType CurrencyType = CurrencyType.None;
    public BuyoutItemType ItemType;
    public BuyoutRollType RollType;
    public int m_ItemQuantityMin = 1;
    public int m_ItemQuantityMax = -1;
    public int m_ItemRate;

    /// <summary>The weight of this row against the other remaining rows.</summary>
    public int m_ItemDropWeight = 1;

    /// <summary>Its quantity in a full box.</summary>
    public int m_Stock = 1;
    public string BGImageKey = "";
    public int Order;

    public string ItemName => m_ItemName;
    public int Stock => m_Stock;
    public int PVPTierMin => m_PVPTierMin;
    /// <summary>
    /// A maximum below the minimum, such as the default -1, is raised to it, so 3 and -1 give the
    /// range 3 to 3.
    /// </summary>
    public int PVPTierMax => Math.Max(m_PVPTierMax, m_PVPTierMin);
    public int ItemQuantityMin => m_ItemQuantityMin;
    public int ItemQuantityMax => Math.Max(m_ItemQuantityMax, m_ItemQuantityMin);

    /// <summary>
    /// Also sets CurrencyType if the name is a currency from HardCurrency through Unit; any other
    /// name leaves the type as it was.
    /// </summary>
    [Column("m_ItemName")]
    public void SetItemName(string name)
    {
        m_ItemName = name;
        CurrencyType? currency = name == "Gold" ? CurrencyType.Gold : CurrencyNames.Find(name);
        if (currency is >= CurrencyType.HardCurrency and <= CurrencyType.Unit)
            CurrencyType = currency.Value;
    }
}
