namespace Ironvale.Game.UI;

/// <summary>What a text says, which decides its colour on either skin.</summary>
public enum Ink
{
    Text,
    Muted,
    Accent,
    OnAccent,
}
