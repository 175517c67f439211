/*
 * Describes one store offer: its alternative prices, the players it is meant for, its event or
 * schedule and its texts. GetCurrencyType picks the first price above zero, and
 * GetCostForCurrencyType then reads the amount for that currency, so callers use them in this
 * order. StoreRules checks the limits kept here and works out the final price and the time left.
 */
namespace Ironvale.Rules;

/// <summary>An offer of the store: what it sells, for what, to whom and when.</summary>
[Sheet("StoreData")]
public sealed class StoreData : IDataDictItem<string>
{
    public const string ALLIANCE_CATEGORY = "Alliance";

    public string m_ID = "";
    public string m_Category = "";
    public StoreItemType m_ItemType = StoreItemType.None;
    public string m_Rarity = "";
    public Faction m_Faction;
    public bool m_Hidden;
    public int m_CostResourcePremium = -1;

    /// <summary>Price in the alliance currency.</summary>
    public int m_CostResourceArdel = -1;
    public int CostPersistentEventCurrency;

    /// <summary>The wallet slot of the event price.</summary>
    public int CostEventCurrencyIndex;
    public int CostEventCurrencyValue;
    public float m_CostRealMoney = -0.01f;
    public int m_BonusValueShown = -1;
    /// <summary>
    /// A minimum of -1 lets every level from 0 up pass, and StoreRules treats a maximum of 0 or
    /// less as unbounded.
    /// </summary>
    public int m_PlayerLevelMin = -1;
    public int m_PlayerLevelMax = -1;
    /// <summary>
    /// Purchases allowed in one event run; 0 or less means no limit.
    /// </summary>
    public int MaxBuy;
    public int m_PVPTierMin = -1;
    public int m_PVPTierMax = -1;
    /// <summary>
    /// In Unix seconds, with both ends included. StoreRules.GetTimeRemaining uses the two dates
    /// only for offers without an event, a CronID or a duration.
    /// </summary>
    public long m_StartDate;
    public long m_EndDate;
    public int m_HQUnlockReq = -1;
    public string m_TestGroup = "";
    [TextKey] public string m_TextName = "";
    [TextKey] public string m_TextDescription = "";
    [TextKey] public string m_TextTooltip = "";
    [SpriteName] public string m_ItemImageSprite = "";
    public int m_Priority = -1;
    [LinksTo<CargoShipmentContents>] public string m_CargoContentID1 = "";
    public int m_CargoContentValue1 = -1;
    [LinksTo<EventData>] public string EventID = "";
    [LinksTo<ProgressionComponent>] public string ProgressionComponentID = "";
    /// <summary>
    /// StoreRules.IsOnSale reads one of these three flags, depending on the phase of the event or
    /// track.
    /// </summary>
    public bool AvailableInPre;
    public bool AvailableInMain;
    public bool AvailableInPost;
    [LinksTo<CronData>] public string CronID = "";
    [TextKey] public string m_BannerText = "";
    public StoreBannerType m_BannerType;
    public int DurationSeconds;
    public int m_PurchaseType;
    public string m_ProductID = "";

    public string GetID() => m_ID;

    public bool IsAlliance() => m_Category == ALLIANCE_CATEGORY;

    public bool IsEventItem() => EventID.Length > 0;

    /// <summary>
    /// StoreRules.IsValid rejects an offer with a real money price unless this is true.
    /// </summary>
    public bool IsIAP() => m_ProductID.Length > 0;

    /// <summary>The currency of the first price that is set; Last means real money.</summary>
    public CurrencyType GetCurrencyType() =>
        m_CostResourcePremium > 0 ? CurrencyType.HardCurrency
        : m_CostResourceArdel > 0 ? CurrencyType.Alliance
        : CostPersistentEventCurrency > 0 ? CurrencyType.PersistentEventCurrency
        : CostEventCurrencyIndex > 0 && CostEventCurrencyValue > 0 ? Currencies.ConvertCurrency((FactionCurrency)CostEventCurrencyIndex)
        : m_CostRealMoney > 0 ? CurrencyType.Last
        : CurrencyType.None;

    /// <summary>
    /// Returns the field as it stands, so a currency whose price isn't set can give its negative
    /// default, such as -1 for HardCurrency. Types that no price uses give 0.
    /// </summary>
    public float GetCostForCurrencyType(CurrencyType currency) => currency switch
    {
        CurrencyType.HardCurrency => m_CostResourcePremium,
        CurrencyType.Alliance => m_CostResourceArdel,
        CurrencyType.PersistentEventCurrency => CostPersistentEventCurrency,
        >= CurrencyType.EventCurrency01 and <= CurrencyType.EventCurrency05 => CostEventCurrencyValue,
        CurrencyType.Last => m_CostRealMoney,
        _ => 0,
    };
}
