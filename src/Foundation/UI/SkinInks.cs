namespace Ironvale.Game.UI;

/// <summary>The colours of a faction's skin.</summary>
/// <param name="Text">Text on panels and plates.</param>
/// <param name="Muted">Less important text.</param>
/// <param name="Accent">Names and levels on plates.</param>
/// <param name="OnAccent">Text on the primary button.</param>
/// <param name="Fill">The fill of resource bars.</param>
/// <param name="Work">The fill of construction progress bars.</param>
public sealed record SkinInks(Color Text, Color Muted, Color Accent, Color OnAccent, Color Fill, Color Work)
{
    public static SkinInks Ironvale { get; } =
        new(Color.Parse("FFFCF3"), Color.Parse("D2E4DE"), Color.Parse("FFB56B"), Color.Parse("2B0F00"), Color.Parse("F6E9C8"), Color.Parse("F0711C"));

    public static SkinInks Skarn { get; } =
        new(Color.Parse("F7FBFE"), Color.Parse("CCDAE6"), Color.Parse("8FEAF8"), Color.White, Color.Parse("8FEAF8"), Color.Parse("DE3452"));

    public Color this[Ink ink] => ink switch
    {
        Ink.Muted => Muted,
        Ink.Accent => Accent,
        Ink.OnAccent => OnAccent,
        Ink.Fill => Fill,
        Ink.Work => Work,
        _ => Text,
    };
}
