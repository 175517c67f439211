namespace Ironvale.Game.UI;

/// <summary>Writes prices: in the colour of their ground, or in red when the player can't pay them.</summary>
public static class Prices
{
    /// <summary>Text on sky-blue buttons, which always have a price.</summary>
    public static Color OnPremium { get; } = Color.Parse("082033");

    public static Color NotEnoughRed => GetColor(BraskColorManager.BraskColors.NotEnoughRed, Color.Parse("FF9A8C"));

    public static Color GetColor(BraskColorManager.BraskColors key, Color otherwise) =>
        BraskColorManager.IsDoneLoading() ? BraskColorManager.Get()!.GetColor(key) : otherwise;

    /// <param name="text">On a panel or a dark plate.</param>
    /// <param name="type">What is paid.</param>
    /// <param name="price">How much of it.</param>
    /// <returns>Whether the player can pay it.</returns>
    public static bool Write(Text? text, CurrencyType type, long price) => Write(text, type, price, Skin.Inks.Text);

    /// <summary>As the other one, on a ground with a colour of its own.</summary>
    public static bool Write(Text? text, CurrencyType type, long price, Color payable)
    {
        bool canAfford = CurrencyManager.Instance.CanAffordCost(type, price);
        LocUtil.AssignText(text, Core.Util.FormatNumber(price));
        if (text.Exists())
            text.Color = canAfford ? payable : NotEnoughRed;
        return canAfford;
    }
}
