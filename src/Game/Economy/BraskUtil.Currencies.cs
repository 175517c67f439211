/*
 * Translates between concrete currencies and the slots that stand for them on either side, and
 * gathers the player's progress into one value. The conversions add the player's faction or the
 * loaded tables and leave the work to Currencies.
 */
namespace Ironvale.Game;

/// <summary>Currencies of the player's side, and the player's progress as offers, events and tasks need it.</summary>
public static partial class BraskUtil
{
    public static PlayerProgress GetPlayerProgress()
    {
        // Requires a wallet, unlike the conversions below, which do without one.
        PlayerWallet wallet = PlayerWallet.Get()!;
        return new PlayerProgress(
            wallet.GetPlayerFaction(), wallet.GetPlayerLevel(), wallet.GetPvPTier(Faction.Brask), wallet.GetPvPTier(Faction.Skarn), GetPlayerHQLevel());
    }

    public static FactionCurrency ConvertCurrency(CurrencyType type, bool opposite = false)
    {
        // An invalid type is only logged; the conversion still goes ahead with it.
        if (type is < CurrencyType.None or > CurrencyType.EventCurrency05)
            Log.Error($"Received invalid currency type during conversion! {type}");
        // Without a wallet the faction is None, so callers get a result even before the player is
        // known.
        Faction faction = PlayerWallet.Get()?.GetPlayerFaction() ?? Faction.None;
        return Currencies.ConvertCurrency(type, opposite ? Factions.OppositeFaction(faction) : faction);
    }

    public static CurrencyType ConvertCurrency(FactionCurrency slot)
    {
        if (slot is < FactionCurrency.None or > FactionCurrency.EventCurrency05)
            Log.Error($"[BraskUtil] ConvertCurrency - Received invalid currency type during conversion! {slot}");
        return Currencies.ConvertCurrency(slot);
    }

    /// <summary>
    /// Resolves the slot to a concrete currency first, since the exchange works on those.
    /// </summary>
    public static int ExchangeToHardCurrency(FactionCurrency slot, int amount) => ExchangeToHardCurrency(ConvertCurrency(slot), amount);

    public static int ExchangeToHardCurrency(CurrencyType type, int amount) =>
        Currencies.ExchangeToHardCurrency(DBManager.Tables, type, amount);

    /// <summary>Returns the name that a currency has in text keys.</summary>
    public static string ConvertCurrencyEnum(CurrencyType type) => type switch
    {
        CurrencyType.Gold => "Intel",
        CurrencyType.Metal => "Mineral",
        CurrencyType.Unit => "Credits",
        CurrencyType.Alliance => PlayerWallet.Get()?.GetPlayerFaction() == Faction.Skarn ? "Tazon" : "Ardel",
        _ => type.ToString(),
    };
}
