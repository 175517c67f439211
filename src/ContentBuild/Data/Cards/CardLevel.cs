namespace Ironvale.ContentBuild.Data;

/// <summary>The inputs that a card's numbers scale with.</summary>
/// <param name="Strength">The effective level for growth and summoned cards; higher than the level for buildings with ten levels.</param>
/// <param name="Health">The card's health at this level, for numbers that are a fraction of it.</param>
internal readonly record struct CardLevel(int Level, int Strength, double Health)
{
    public CardLevel(int level, double health) : this(level, level, health)
    {
    }
}
