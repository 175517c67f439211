namespace Ironvale.Game.UI;

/// <summary>Writes prices in a colour that suits their background, or in red if the player can't afford them.</summary>
public static class Prices
{
    private static readonly Color s_OnPremium = Color.Parse("082033");
    private static readonly Color s_TooDearOnPremium = Color.Parse("9C1031");

    public static Color NotEnoughRed => GetColor(BraskColorManager.BraskColors.NotEnoughRed, Color.Parse("FF9A8C"));

    public static Color GetColor(BraskColorManager.BraskColors key, Color otherwise) =>
        BraskColorManager.IsDoneLoading() ? BraskColorManager.Get()!.GetColor(key) : otherwise;

    /// <param name="text">A text on a panel or a dark plate.</param>
    /// <returns>Whether the player can afford the price.</returns>
    public static bool Write(Text? text, CurrencyType type, long price) => Write(text, type, price, Skin.Inks.Text, NotEnoughRed);

    /// <summary>For Diamond prices on a sky-blue button, where light red would be unreadable.</summary>
    public static bool WriteOnButton(Text? text, long price) => WriteOnButton(text, CurrencyType.HardCurrency, price);

    /// <summary>For prices on any light button.</summary>
    public static bool WriteOnButton(Text? text, CurrencyType type, long price) => Write(text, type, price, s_OnPremium, s_TooDearOnPremium);

    /// <summary>Styles a primary button as secondary if its price is unaffordable; it stays clickable to show what is missing.</summary>
    public static void ShowOn(Button button, bool canAfford)
    {
        button.Face!.Sprite = Sprites.Find(canAfford ? "Primary" : "Secondary");
        button.Object.GetBelow<Text>(inactive: true)!.Color = canAfford ? Skin.Inks.OnAccent : Skin.Inks.Text;
    }

    private static bool Write(Text? text, CurrencyType type, long price, Color payable, Color tooDear)
    {
        bool canAfford = CurrencyManager.Instance.CanAffordCost(type, price);
        LocUtil.AssignText(text, Core.Util.FormatNumber(price));
        if (text.Exists())
            text.Color = canAfford ? payable : tooDear;
        return canAfford;
    }
}
