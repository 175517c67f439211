/*
 * Adds images and localized texts to event rows, lockers and event tokens. Token lookups by event
 * and slot share one helper that logs a missing row, after which the caller falls back to a null
 * sprite or an empty text. EventRewards passes these lookups on as functions, so their parameters
 * must stay an event ID followed by an index.
 */
namespace Ironvale.Game;

/// <summary>The images of events, lockers and tokens, and the tokens' texts by event and wallet slot.</summary>
public static class EventRows
{
    extension(EventData row)
    {
        public string LocalizedInfoTooltip => LocUtil.Localize(row.InfoTooltipLoc);

        public Sprite? GetMainImage() => EventSpriteLoader.GetEventMainImageSprite(row.ID);
    }

    extension(BuyoutGachaData gacha)
    {
        // Lockers use the same image loader as events, with their own ID in place of an event's.
        public Sprite? GetMainImage() => EventSpriteLoader.GetEventMainImageSprite(gacha.ID);
    }

    extension(EventCurrency token)
    {
        public string LocalizedName => LocUtil.Localize(token.CurrencyName);

        public string LocalizedDescription => LocUtil.Localize(token.CurrencyDescription);

        public string LocalizedProcurementDescription => LocUtil.Localize(token.ProcurementDescription);
    }

    extension(EventCurrencyDB table)
    {
        public Sprite? GetEventCurrencySprite(string eventID, int currencyIndex) =>
            Find(table, eventID, currencyIndex) is { } token ? SpriteLoader.GetPiece(token) : null;

        public string GetLocalizedCurrencyName(string eventID, int currencyIndex) => Find(table, eventID, currencyIndex)?.LocalizedName ?? "";

        public string GetLocalizedCurrencyDescription(string eventID, int currencyIndex) =>
            Find(table, eventID, currencyIndex)?.LocalizedDescription ?? "";
    }

    /// <summary>
    /// The index is the number of the wallet slot, as in FactionCurrency, and not a position in a
    /// list.
    /// </summary>
    private static EventCurrency? Find(EventCurrencyDB table, string eventID, int currencyIndex)
    {
        EventCurrency? token = table.ByEventIdAndIndex(eventID, currencyIndex);
        if (token == null)
            Log.Error($"Could not find event currency {eventID}/{currencyIndex}");
        return token;
    }
}
