/*
 * Holds the schedule and the prices of one locker run. The dates are kept as text and parsed by
 * Schedule at each access, and every time check takes the current time from the caller. Prices are
 * kept as a currency name plus a slot, which PriceCurrency turns into a CurrencyType for both
 * draws and refills.
 */
namespace Ironvale.Rules;

/// <summary>One run of a locker: when it is open and what a draw or a refill costs.</summary>
[Sheet("BuyoutGachaData")]
public sealed class BuyoutGachaData : IDataDictItem<string>, IScheduled
{
    public string ID = "";
    public string InstanceID = "";
    [LinksTo<BuyoutDropData>(Required = true)] public string BuyoutDropTableCoreID = "";
    public bool Enabled;
    public Faction Faction;
    [Date] public string Start = "";
    [Date] public string End = "";
    [LinksTo<CronData>] public string OverrideCronID = "";
    public string RollCostCurrency = "";

    /// <summary>The wallet slot of an event currency.</summary>
    public int RollCostCurrencyIndex;
    public int RollcostValue;
    public string ResetCostCurrency = "";
    public int ResetCostCurrencyIndex;
    public int ResetCostValue;
    [TextKey] public string TitleLocalizeKey = "";
    public string PresentationAssetName = "";
    [SpriteName] public string PresentationImage = "";

    public DateTime StartDateTime => Schedule.Parse(Start);
    public DateTime EndDateTime => Schedule.Parse(End);

    int IScheduled.PostPhasePeriod => 0;

    public string GetID() => ID;

    /// <summary>
    /// Moves the locker to a new run; the dates go through Schedule.Write because the properties
    /// read them back with Schedule.Parse.
    /// </summary>
    public void SetRun(string instanceID, DateTime start, DateTime end)
    {
        InstanceID = instanceID;
        Start = Schedule.Write(start);
        End = Schedule.Write(end);
    }

    public CurrencyType GetRollCurrencyType() => PriceCurrency(RollCostCurrency, RollCostCurrencyIndex);

    public CurrencyType GetResetCurrencyType() => PriceCurrency(ResetCostCurrency, ResetCostCurrencyIndex);

    /// <summary>
    /// Both ends count as open here, unlike in IsStarted and IsExpired.
    /// </summary>
    public bool IsActive(DateTime now) => StartDateTime <= now && now <= EndDateTime;

    public bool IsStarted(DateTime now) => StartDateTime < now;

    public bool IsExpired(DateTime now) => EndDateTime <= now;

    public TimeSpan GetTimeToStart(DateTime now) => StartDateTime - now;

    public TimeSpan GetTimeToEnd(DateTime now) => EndDateTime - now;

    /// <summary>
    /// Expiry is tested first, so a run past its end is Expired although it has also started. For a
    /// run from 10:00 to 12:00, 11:00 gives Active and 12:00 gives Expired.
    /// </summary>
    public BuyoutGachaState GetState(DateTime now) =>
        IsExpired(now) ? BuyoutGachaState.Expired
        : IsStarted(now) ? BuyoutGachaState.Active
        : BuyoutGachaState.NotYet;

    /// <summary>
    /// The slot matters only for "EventCurrency", where it is cast to a FactionCurrency; a name
    /// that isn't listed gives None.
    /// </summary>
    private static CurrencyType PriceCurrency(string name, int slot) => name switch
    {
        "Currency_Diamonds" or "Diamonds" => CurrencyType.HardCurrency,
        "Currency_Intel" or "Intel" => CurrencyType.Gold,
        "Currency_Oil" or "Oil" => CurrencyType.Oil,
        "Currency_Minerals" or "Minerals" => CurrencyType.Metal,
        "Currency_Credits" or "Credits" => CurrencyType.Unit,
        "EventCurrency" => Currencies.ConvertCurrency((FactionCurrency)slot),
        _ => CurrencyType.None,
    };
}
