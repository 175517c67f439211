/*
 * Maps a currency to a pair of text keys in GetKeys, which the public methods then translate. The
 * alliance currency depends on the side in Played, and event currencies on the server's time, so
 * the result for one currency can change during play.
 */
namespace Ironvale.Game;

/// <summary>Localized texts of currencies. Event tokens are named by the current event.</summary>
public static class CurrencyTexts
{
    /// <summary>The title is in upper case.</summary>
    public static (string Title, string Description) GetLocalTitleAndDescription(CurrencyType currency)
    {
        (string title, string description) = GetKeys(currency);
        return (LocUtil.LocalizeUpper(title), LocUtil.Localize(description));
    }

    public static string GetLocalName(CurrencyType currency) => LocUtil.Localize(GetKeys(currency).Title);

    /// <summary>
    /// Gold, Metal and Unit have keys that don't follow the enum names; the last arm builds both
    /// keys from the name. Without a current event token both keys are empty.
    /// </summary>
    private static (string Title, string Description) GetKeys(CurrencyType currency) => currency switch
    {
        CurrencyType.Gold => ("Text_ENUM_Intel", "Text_TIP_Intel_Desc"),
        CurrencyType.Metal => ("Text_ENUM_Metal", "Text_TIP_Minerals_Desc"),
        CurrencyType.Unit => ("Text_ENUM_Unit", "Text_TIP_Credits_Desc"),
        CurrencyType.Alliance => Played.AllianceCurrencySide == Faction.Brask
            ? ("Text_ENUM_Ardel", "Text_TIP_Ardel_Desc")
            : ("Text_ENUM_Tazon", "Text_TIP_Tazon_Desc"),
        >= CurrencyType.EventCurrency01 and <= CurrencyType.EventCurrency05 =>
            EventCurrencyDB.Instance.GetEventCurrency(currency, ServerTime.UtcNow) is { } token ? (token.CurrencyName, token.CurrencyDescription) : ("", ""),
        _ => ($"Text_ENUM_{currency}", $"Text_TIP_{currency}_Desc"),
    };
}
