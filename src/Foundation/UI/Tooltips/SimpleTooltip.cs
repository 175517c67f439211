/*
 * Fills a reusable tooltip panel with texts, stats and an image, while the base class handles
 * opening, position and closing. OpenTooltip lets the base open first, then writes the content and
 * places the panel again. The template's look is saved at the first opening, because filling may
 * overwrite it.
 */
namespace Ironvale.Game.UI;

/// <summary>A tooltip with a title, a text, an image and up to four stat lines.</summary>
public class SimpleTooltip : BaseTooltip
{
    private Color m_UsualColor;
    private Vector2 m_CachedIconAnchorMin;
    private Vector2 m_CachedIconAnchorMax;
    private Vector2 m_CachedIconSizeDelta;

    public enum ScaleType
    {
        /// <summary>The image keeps its native size.</summary>
        SetNativeSize,

        /// <summary>The image fills its frame.</summary>
        EnvelopeParent,
    }

    [Authored] public Text? Title { get; private set; }
    [Authored] public Text? Desc { get; private set; }
    [Authored] public Text? SpriteText { get; private set; }
    [Authored] public Text? AbilityText { get; private set; }
    [Authored] public Text? AbilityText1 { get; private set; }
    [Authored] public Text? AbilityText2 { get; private set; }
    [Authored] public Text? AbilityText3 { get; private set; }
    [Authored] public Image? Icon { get; private set; }
    [Authored] public SceneObject? IconBG { get; private set; }

    public void OpenTooltip(SimpleTooltipData data)
    {
        // Must come first: the first call runs PostLoadStart, which saves the template's values
        // before Fill changes them. For an id that is already open it only sets the timer to 5.1,
        // past the limit of 5, so with UseTimer the next EachFrame closes the panel.
        base.OpenTooltip(data);
        Fill(data);
        // The base placed the panel before the new content could change its size, which
        // PlaceAtPoint depends on.
        LayoutPass.RebuildNow(Rect);
        PlaceAtPoint();
    }

    protected override void PostLoadStart()
    {
        base.PostLoadStart();
        m_UsualColor = Title!.Color;
        m_CachedIconAnchorMin = Icon!.Rect.AnchorMin;
        m_CachedIconAnchorMax = Icon.Rect.AnchorMax;
        m_CachedIconSizeDelta = Icon.Rect.SizeDelta;
    }

    private void Fill(SimpleTooltipData data)
    {
        Align align = data.iconSprite == null ? Align.Center : Align.Left;
        // Some callers pass a blank for "no title".
        Panels.Write(Title, data.title.Trim(), align);
        Title!.Color = data.rarity ?? m_UsualColor;
        Panels.Write(Desc, data.description, align);
        Icon!.Sprite = data.iconSprite;
        IconBG?.Active = data.iconSprite != null;
        if (data.iconSprite != null)
        {
            Panels.Write(SpriteText, data.spriteText);
            SizeIcon(Icon, data.scaleType);
        }

        WriteStat(AbilityText, data.stat1, data.stat1LevelUp, align);
        WriteStat(AbilityText1, data.stat2, data.stat2LevelUp, align);
        WriteStat(AbilityText2, data.stat3, data.stat3LevelUp, align);
        WriteStat(AbilityText3, data.stat4, data.stat4LevelUp, align);
    }

    /// <summary>
    /// A level-up text needs its stat: "120" and "+5" give "120+5", but "" and "+5" give an empty
    /// text.
    /// </summary>
    private static void WriteStat(Text? line, string stat, string levelUp, Align align) =>
        Panels.Write(line, stat.Length > 0 ? stat + levelUp : "", align);

    private void SizeIcon(Image icon, ScaleType scaleType)
    {
        if (scaleType == ScaleType.EnvelopeParent)
        {
            icon.Rect.Fill();
            Panels.EnlargeSmall(icon);
            return;
        }

        // An earlier tooltip may have made the icon fill its frame, so the template's layout is
        // restored before TakeIconSize.
        icon.Rect.AnchorMin = m_CachedIconAnchorMin;
        icon.Rect.AnchorMax = m_CachedIconAnchorMax;
        icon.Rect.SizeDelta = m_CachedIconSizeDelta;
        Panels.TakeIconSize(icon);
    }
}
