namespace Ironvale.Game.UI;

/// <summary>What something says, which decides its colour on either skin.</summary>
public enum Ink
{
    Text,
    Muted,
    Accent,
    OnAccent,
    Fill,
    Work,
}
