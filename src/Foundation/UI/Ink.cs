namespace Ironvale.Game.UI;

/// <summary>The role of a text or image, which determines its colour in each skin.</summary>
public enum Ink
{
    Text,
    Muted,
    Accent,
    OnAccent,
    Fill,
    Work,
}
