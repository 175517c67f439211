namespace Ironvale.ContentBuild.Data;

/// <summary>What numbers of a card grow by.</summary>
/// <param name="Strength">The level that counts for growth and for summoned cards; above the level for buildings with ten levels.</param>
/// <param name="Health">The card's health at this level, for numbers that are a share of it.</param>
internal readonly record struct CardLevel(int Level, int Strength, double Health)
{
    public CardLevel(int level, double health) : this(level, level, health)
    {
    }
}
