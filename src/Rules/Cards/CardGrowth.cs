namespace Ironvale.Rules;

/// <summary>The factors by which the numbers of a unit's card grow with each level.</summary>
public static class CardGrowth
{
    public const double HEALTH = 1.10, DAMAGE = 1.09;
}
