namespace Ironvale.Game.UI;

/// <summary>What lies in a niche. Each kind has a colour that it keeps on all pages.</summary>
public enum Goods
{
    Tools,
    SpeedUps,
    Manuals,
    Medals,
    Kits,
    Oil,
    Metal,
    Intel,
    Credits,
    Diamonds,
    Tokens,
    Crates,
    Common,
    Rare,
    Epic,
    Legendary,
    Defence,
    Support,
}
