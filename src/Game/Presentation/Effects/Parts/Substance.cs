namespace Ironvale.Game;

/// <summary>What flies off whoever is hit.</summary>
public enum Substance
{
    /// <summary>People, whom a hit daunts but doesn't wound.</summary>
    Cloth,

    Wood,
    Stone,

    /// <summary>All that drives, swims or flies.</summary>
    Metal,

    /// <summary>Nobody was there any more.</summary>
    Ground,
}
