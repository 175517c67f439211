namespace Ironvale.Game;

/// <summary>The kinds of cards that a list can be limited to.</summary>
public enum CardFilter
{
    All,
    Hero,
    Troop,
    Vehicle,
    Spell,
}
