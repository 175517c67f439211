namespace Ironvale.Rules;

/// <summary>The rules of giving cards, by the player's tier.</summary>
public sealed class AllianceDonationLimitsDB : DataBase<AllianceDonationLimits, int>;
