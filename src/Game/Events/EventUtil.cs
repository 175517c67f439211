namespace Ironvale.Game;

/// <summary>Converts between the three numberings of event currencies: wallet slot, currency type and kind of bundle content.</summary>
public static class EventUtil
{
    public static CurrencyType ConvertEventCurrencyIndexToCurrencyType(int index) =>
        IsEventSlot(index) ? Currencies.ConvertCurrency((FactionCurrency)index) : CurrencyType.None;

    public static BundleContents ConvertEventCurrencyIndexToBundleContents(int index) =>
        IsEventSlot(index) ? BundleContents.PersistentEventCurrency + (index - (int)FactionCurrency.PersistentEventCurrency) : BundleContents.Last;

    /// <summary>Converts only the tokens of a single event, not the persistent currency.</summary>
    public static CurrencyType ConvertBundleContentsToCurrencyType(BundleContents bundleContents) =>
        bundleContents is >= BundleContents.EventCurrency01 and <= BundleContents.EventCurrency05
            ? CurrencyType.EventCurrency01 + (bundleContents - BundleContents.EventCurrency01)
            : CurrencyType.None;

    private static bool IsEventSlot(int index) =>
        (FactionCurrency)index is >= FactionCurrency.PersistentEventCurrency and <= FactionCurrency.EventCurrency05;
}
