namespace Ironvale.Game.UI;

/// <summary>A short notice, in texts that are already translated.</summary>
public sealed class ToastData
{
    public string? title;
    public string? desc;

    /// <summary>Without one the texts stand in the middle.</summary>
    public Sprite? iconSprite;

    /// <summary>Small, on the icon.</summary>
    public string? spriteText;

    public string? ability;

    /// <summary>Of the title; without any opacity the template's own counts.</summary>
    public Color rarity;
}
