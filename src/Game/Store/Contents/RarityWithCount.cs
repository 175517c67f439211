namespace Ironvale.Game;

/// <summary>A card rarity and how many cards of it an offer guarantees.</summary>
public readonly record struct RarityWithCount(Rarity Rarity, int Count)
{
    public static RarityWithCount None => new((Rarity)(-1), -1);
}
