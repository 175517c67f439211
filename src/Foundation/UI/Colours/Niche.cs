/*
 * Tints a shelf, meaning the image on its own object and a separate floor image, in the one colour
 * that belongs to a kind of goods. The KindOf overloads translate currencies, items, rewards and
 * rarities into a kind, and Show looks up its colour and applies it. The authored kind is shown on
 * creation, and later calls of Show replace it.
 */
namespace Ironvale.Game.UI;

/// <summary>A lit shelf behind the picture of something that can be bought, won or owned.</summary>
public sealed class Niche : Behaviour
{
    private static readonly Dictionary<Goods, Color> s_Colors = new()
    {
        [Goods.Tools] = Color.Parse("B08F66"),
        [Goods.SpeedUps] = Color.Parse("3F9C94"),
        [Goods.Manuals] = Color.Parse("5F78C4"),
        [Goods.Medals] = Color.Parse("B8604C"),
        [Goods.Kits] = Color.Parse("839A48"),
        [Goods.Oil] = Color.Parse("C47A34"),
        [Goods.Metal] = Color.Parse("6B8FB8"),
        [Goods.Intel] = Color.Parse("4FA572"),
        [Goods.Credits] = Color.Parse("B9913A"),
        [Goods.Diamonds] = Color.Parse("3A93BC"),
        [Goods.Tokens] = Color.Parse("4C79B8"),
        [Goods.Crates] = Color.Parse("7D5CC0"),
        [Goods.Common] = Color.Parse("6D8798"),
        [Goods.Rare] = Color.Parse("3B82C8"),
        [Goods.Epic] = Color.Parse("8D55C8"),
        [Goods.Legendary] = Color.Parse("C98A2A"),
        [Goods.Defence] = Color.Parse("5C93B0"),
        [Goods.Support] = Color.Parse("6FA36C"),
    };

    [Authored] public Goods Kind { get; private set; }
    [Authored] public Image? Floor { get; private set; }

    /// <summary>
    /// Names differ here: Gold becomes Intel and Unit becomes Credits. Currencies not listed share
    /// the colour of Tokens.
    /// </summary>
    public static Goods KindOf(CurrencyType type) => type switch
    {
        CurrencyType.HardCurrency => Goods.Diamonds,
        CurrencyType.Gold => Goods.Intel,
        CurrencyType.Oil => Goods.Oil,
        CurrencyType.Metal => Goods.Metal,
        CurrencyType.Unit => Goods.Credits,
        _ => Goods.Tokens,
    };

    /// <summary>
    /// A null item has no class type, so it ends in the default case, Tools.
    /// </summary>
    public static Goods KindOf(ItemData? item) => item?.ClassType switch
    {
        ClassType.Speedup => Goods.SpeedUps,
        ClassType.TrainingManual => Goods.Manuals,
        ClassType.Medal => Goods.Medals,
        ClassType.Enhancers => Goods.Kits,
        _ => Goods.Tools,
    };

    /// <summary>Uses the first one given, in the order crate, item, currency.</summary>
    public static Goods KindOf(string? cargoID, string? itemID, CurrencyType currency) =>
        !Str.IsEmpty(cargoID) ? Goods.Crates
        : !Str.IsEmpty(itemID) ? KindOf(ItemDB.Get(itemID!))
        : KindOf(currency);

    /// <summary>
    /// Adds the rarity's number to Common, so 2 gives Epic. Common to Legendary must therefore stay
    /// adjacent and in the order of Rarity.
    /// </summary>
    public static Goods KindOf(Rarity rarity) => Goods.Common + (int)rarity;

    public void Show(Goods kind)
    {
        Kind = kind;
        // The indexer throws for a kind without an entry, so each new kind needs a colour in the
        // table.
        Get<Image>()!.Color = Floor!.Color = s_Colors[kind];
    }

    protected override void WhenCreated() => Show(Kind);
}
