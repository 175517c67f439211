namespace Ironvale.Game;

/// <summary>What flies off whoever is hit.</summary>
[Flags]
public enum Substance
{
    /// <summary>People, whom a hit daunts but doesn't wound.</summary>
    Cloth = 1,

    Wood = 2,
    Stone = 4,

    /// <summary>All that drives, swims or flies.</summary>
    Metal = 8,

    /// <summary>Nobody was there any more.</summary>
    Ground = 16,

    /// <summary>Buildings that shoot.</summary>
    Iron = 32,
}
