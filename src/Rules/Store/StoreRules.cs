namespace Ironvale.Rules;

/// <summary>The availability and prices of store offers.</summary>
public static class StoreRules
{
    public static bool IsValid(StoreData offer, PlayerProgress player) =>
        !offer.m_Hidden
        && (offer.IsIAP() || offer.m_CostRealMoney <= 0)
        && IsWithin(player.Level, offer.m_PlayerLevelMin, offer.m_PlayerLevelMax)
        && IsWithin(player.PvPTier, offer.m_PVPTierMin, offer.m_PVPTierMax)
        && player.HQLevel >= offer.m_HQUnlockReq
        && (offer.m_Faction == Faction.None || offer.m_Faction == player.Faction);

    /// <summary>True if an event offer is on sale in this phase of its event or track.</summary>
    public static bool IsOnSale(StoreData offer, EventState phase) => phase switch
    {
        EventState.PrePhase => offer.AvailableInPre,
        EventState.Active => offer.AvailableInMain,
        EventState.PostPhase => offer.AvailableInPost,
        _ => false,
    };

    /// <summary>True if an event offer is still available after this many purchases in the current run.</summary>
    public static bool IsValidForEvent(DesignTables tables, StoreData offer, DateTime now, int bought) =>
        tables.Events.GetActive(now) is { } running
        && running.ID == offer.EventID
        && IsOnSale(offer, offer.ProgressionComponentID.Length == 0 ? running.GetState(now)
            : tables.ProgressionComponents.TryGet(offer.ProgressionComponentID, out ProgressionComponent? track) ? EventPoints.GetState(tables, track, now)
            : EventState.Undetermined)
        && (offer.MaxBuy <= 0 || bought < offer.MaxBuy);

    /// <summary>Seconds until an offer ends; null if it is closed, or if only the server knows its schedule.</summary>
    public static long? GetTimeRemaining(DesignTables tables, StoreData offer, DateTime now)
    {
        if (offer.IsEventItem())
        {
            if (!tables.Events.TryGet(offer.EventID, out EventData? row))
                return null;
            DateTime end = tables.ProgressionComponents.TryGet(offer.ProgressionComponentID, out ProgressionComponent? track)
                ? row.StartDateTime.AddSeconds(track.EndSeconds)
                : row.EndDateTime;
            return (long)(end - now).TotalSeconds;
        }

        long second = (long)(now - DateTime.UnixEpoch).TotalSeconds;
        bool isOpen = offer.CronID.Length == 0 && offer.DurationSeconds <= 0 && second >= offer.m_StartDate && second <= offer.m_EndDate;
        return isOpen ? offer.m_EndDate - second : null;
    }

    /// <summary>The price after some purchases; in the alliance store it rises with each one.</summary>
    public static int GetPrice(DesignTables tables, StoreData offer, int bought) => offer.GetCurrencyType() == CurrencyType.Alliance
        ? GetAlliancePrice(tables, offer, bought)
        : (int)offer.GetCostForCurrencyType(offer.GetCurrencyType());

    public static int GetAlliancePrice(DesignTables tables, StoreData offer, int bought)
    {
        int step = tables.AllianceSettings.Get("Alliance_Store_PriceIncrease_" + offer.m_Rarity)?.m_Value ?? 0;
        return step > 0 ? offer.m_CostResourceArdel * step * (bought + 1) : offer.m_CostResourceArdel;
    }

    /// <summary>The minimum amount of each currency in the offer's crate, by currency type.</summary>
    public static int[] GetCurrencies(DesignTables tables, StoreData offer, int tier)
    {
        var amounts = new int[(int)CurrencyType.Last];
        if (GetDropTable(tables, offer) is { } table)
        {
            foreach ((CurrencyType currency, MinMax range) in tables.CalculateCurrenciesMinMax(table, offer.m_Faction, tier))
                amounts[(int)currency] = range.Min;
        }

        return amounts;
    }

    public static bool IsGuaranteedSingleCurrency(DesignTables tables, StoreData offer) =>
        GetDropTable(tables, offer)?.IsGuaranteedSingleCurrency() ?? false;

    public static DropTableData? GetDropTable(DesignTables tables, StoreData offer) =>
        offer.m_CargoContentValue1 > 0 && tables.Cargo.TryGet(offer.m_CargoContentID1, out CargoShipmentContents? cargo)
            ? tables.DropTables.GetTable(cargo.DropTableCoreID)
            : null;

    /// <summary>An upper bound below 1 means unbounded.</summary>
    private static bool IsWithin(int value, int least, int most) => value >= least && (most <= 0 || value <= most);
}
