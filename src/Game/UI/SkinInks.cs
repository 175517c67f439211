namespace Ironvale.Game.UI;

/// <summary>The colours in which a side writes.</summary>
/// <param name="Text">On panels and plates.</param>
/// <param name="Muted">For what matters less.</param>
/// <param name="Accent">Names and levels on plates.</param>
/// <param name="OnAccent">On the primary button.</param>
/// <param name="Fill">For the line that tells how full a store is.</param>
/// <param name="Work">For what the builder has done.</param>
public sealed record SkinInks(Color Text, Color Muted, Color Accent, Color OnAccent, Color Fill, Color Work)
{
    public static SkinInks Ironvale { get; } =
        new(Color.Parse("FFFCF3"), Color.Parse("C2D8D1"), Color.Parse("FFB56B"), Color.Parse("2B0F00"), Color.Parse("F6E9C8"), Color.Parse("F0711C"));

    public static SkinInks Skarn { get; } =
        new(Color.Parse("F7FBFE"), Color.Parse("B9C8D6"), Color.Parse("8FEAF8"), Color.White, Color.Parse("8FEAF8"), Color.Parse("DE3452"));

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
