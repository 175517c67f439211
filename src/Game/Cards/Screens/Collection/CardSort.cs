namespace Ironvale.Game;

/// <summary>The keys by which cards are sorted.</summary>
public enum CardSort
{
    Rarity,
    Level,
    Tier,
    ActionPoints,
    Rank,
    Last,
}
