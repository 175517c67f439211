namespace Ironvale.Game.UI;

/// <summary>The localized texts and the image of a tooltip. Empty fields are not shown.</summary>
public sealed class SimpleTooltipData(string? id) : TooltipData(id)
{
    public string title = "";
    public string description = "";
    public Sprite? iconSprite;
    public string spriteText = "";
    public string stat1 = "";
    public string stat2 = "";
    public string stat3 = "";
    public string stat4 = "";

    /// <summary>Shown after the stat of the same number.</summary>
    public string stat1LevelUp = "";
    public string stat2LevelUp = "";
    public string stat3LevelUp = "";
    public string stat4LevelUp = "";

    /// <summary>Colour of the title.</summary>
    public Color? rarity;
    public SimpleTooltip.ScaleType scaleType;
}
