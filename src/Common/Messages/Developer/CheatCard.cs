namespace Ironvale.Messages;

/// <summary>A card, an item or a currency, and how much of it the player should have.</summary>
public class CheatCard
{
    public required string coreid;
    public required int amount;
    public int level = 1;
}
