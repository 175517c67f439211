namespace Ironvale.Server;

/// <summary>The attachments of the Monday mail from a player level on.</summary>
/// <param name="Cards">Copies of one common card that the player owns.</param>
internal sealed record SupplyMail(int FromLevel, Dictionary<CurrencyType, long> Currencies, int Cards, string[] Crates);
