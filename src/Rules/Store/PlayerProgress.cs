namespace Ironvale.Rules;

/// <summary>What offers, events and tasks ask about a player.</summary>
public readonly record struct PlayerProgress(Faction Faction, int Level, int PvPTier, int HQLevel);
