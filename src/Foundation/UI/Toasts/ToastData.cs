namespace Ironvale.Game.UI;

/// <summary>A short notice; the texts must already be localized.</summary>
public sealed record ToastData
{
    public string? title;
    public string? desc;

    /// <summary>Without an icon the texts are centred.</summary>
    public Sprite? iconSprite;

    /// <summary>Small text on the icon.</summary>
    public string? spriteText;

    public string? ability;

    /// <summary>The title colour; if fully transparent, the template's is used.</summary>
    public Color rarity;
}
