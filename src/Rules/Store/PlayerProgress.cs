namespace Ironvale.Rules;

/// <summary>The player's progress, as offers, events and tasks need it.</summary>
public readonly record struct PlayerProgress(Faction Faction, int Level, int PvPTier, int HQLevel);
