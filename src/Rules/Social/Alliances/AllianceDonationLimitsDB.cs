namespace Ironvale.Rules;

/// <summary>The donation rules, by the player's tier.</summary>
public sealed class AllianceDonationLimitsDB : DataBase<AllianceDonationLimits, int>;
