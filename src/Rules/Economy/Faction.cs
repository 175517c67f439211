namespace Ironvale.Rules;

/// <summary>The two sides; every player keeps a base for each of them.</summary>
public enum Faction
{
    None,
    Brask,
    Skarn,
}
