namespace Ironvale.Rules;

/// <summary>The two factions; every player has a base for each.</summary>
public enum Faction
{
    None,
    Brask,
    Skarn,
}
