using System.Runtime.CompilerServices;

namespace Ironvale.Game.UI;

/// <summary>
/// Writes prices in a colour that suits their background, or in red if the player can't afford them. On a panel a warning triangle says so as well;
/// on a button, its dull face does.
/// </summary>
public static class Prices
{
    /// <summary>A flat face, which leads to what is missing.</summary>
    private const string QUIET = "Quiet";

    private static readonly Color s_OnPremium = Color.Parse("082033");

    /// <summary>The sprites that buttons had before their price became unaffordable.</summary>
    private static readonly ConditionalWeakTable<Image, Sprite> s_PayableFaces = [];

    /// <summary>Set by the game.</summary>
    public static Func<CurrencyType, long, bool> CanAfford { get; set; } = null!;

    public static Color NotEnoughRed => GetColor(BraskColorManager.BraskColors.NotEnoughRed, Color.Parse("FF9A8C"));

    public static Color GetColor(BraskColorManager.BraskColors key, Color otherwise) =>
        BraskColorManager.IsDoneLoading() ? BraskColorManager.Get()!.GetColor(key) : otherwise;

    /// <param name="text">A text on a panel or a dark plate.</param>
    /// <returns>Whether the player can afford the price.</returns>
    public static bool Write(Text? text, CurrencyType type, long price)
    {
        bool canAfford = WriteAmount(text, type, price);
        if (!text.Exists())
            return canAfford;
        text.Color = canAfford ? Skin.Inks.Text : NotEnoughRed;
        text.Transform.Parent?.Find("Missing")?.Object.Active = !canAfford;
        return canAfford;
    }

    /// <summary>For Diamond prices on a sky-blue button.</summary>
    public static bool WriteOnButton(Text? text, long price) => WriteOnButton(text, CurrencyType.HardCurrency, price);

    /// <summary>For prices on any light button. It turns flat if the player can't afford the price, but stays clickable.</summary>
    public static bool WriteOnButton(Text? text, CurrencyType type, long price)
    {
        bool canAfford = WriteAmount(text, type, price);
        if (text.Exists())
            ColorOnButton(text, canAfford);
        return canAfford;
    }

    /// <summary>For a price that is already written on a light button.</summary>
    public static void ColorOnButton(Text text, bool canAfford)
    {
        text.Color = canAfford ? s_OnPremium : NotEnoughRed;
        if (text.Object.GetAbove<Button>() is { Face: { } face } button)
            ShowTooDear(button, face, !canAfford);
    }

    /// <summary>Turns a primary button flat if its price is unaffordable; it stays clickable to show what is missing.</summary>
    public static void ShowOn(Button button, bool canAfford) =>
        Dress(button, GetFace(canAfford), canAfford ? Skin.Inks.OnAccent : Skin.Inks.Muted);

    /// <summary>As <see cref="ShowOn"/>, for a button whose name is on a plate below it.</summary>
    public static void ShowFace(Button button, bool canAfford) => button.Face!.Sprite = Sprites.Find(GetFace(canAfford));

    /// <summary>Turns a primary button secondary if another one leads.</summary>
    public static void ShowLead(Button button, bool leads) =>
        Dress(button, leads ? "Primary" : "Secondary", leads ? Skin.Inks.OnAccent : Skin.Inks.Text);

    private static string GetFace(bool canAfford) => canAfford ? "Primary" : QUIET;

    private static void Dress(Button button, string face, Color ink)
    {
        button.Face!.Sprite = Sprites.Find(face);
        button.Object.GetBelow<Text>(inactive: true)!.Color = ink;
    }

    private static void ShowTooDear(Button button, Image face, bool isTooDear)
    {
        if (s_PayableFaces.TryGetValue(face, out Sprite? payable) == isTooDear)
            return;
        if (isTooDear && face.Sprite != null)
            s_PayableFaces.Add(face, face.Sprite);
        else
            s_PayableFaces.Remove(face);
        face.Sprite = isTooDear ? Sprites.Find(QUIET) : payable;
        if (button.Transform.Find("Label")?.Object.Get<Text>() is { } label)
            label.Color = isTooDear ? Skin.Inks.Muted : s_OnPremium;
    }

    private static bool WriteAmount(Text? text, CurrencyType type, long price)
    {
        LocUtil.AssignText(text, Core.Util.FormatNumber(price));
        return CanAfford(type, price);
    }
}
