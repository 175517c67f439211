/*
 * Builds a tooltip from localized keys, or from texts that override them, and opens it on the
 * scene's TooltipScreen when the element is clicked. Whether there is an icon decides between the
 * medium and the large tooltip. The setters only change what the next click shows.
 */
namespace Ironvale.Game.UI;

/// <summary>Shows a tooltip for its element when that is clicked.</summary>
public sealed class TooltipButton : Behaviour
{
    /// <summary>
    /// Null means that the localized key is used; an empty string still counts as an override.
    /// </summary>
    private string? m_OverrideTitle;
    private string? m_OverrideDescription;

    [Authored, TextKey] public string TitleLoc { get; private set; } = "";
    [Authored, TextKey] public string DescLoc { get; private set; } = "";
    [Authored] public Sprite? Icon { get; private set; }
    [Authored] public SimpleTooltip.ScaleType ScaleType { get; private set; }

    /// <summary>Offset from the element's centre, in pixels.</summary>
    [Authored] public Vector2 PositionOffset { get; private set; }

    /// <summary>Bound to the element's button.</summary>
    public void ClickTip(RectTransform trans)
    {
        // Without a tooltip screen the click is ignored, sound included.
        if (TooltipScreen.Get() is not { } layer)
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOOLTIP);
        // The id depends only on the element, so a second click on it closes its tooltip.
        var data = new SimpleTooltipData($"TOOLTIP_BUTTON_{trans.Object.Id}")
        {
            title = m_OverrideTitle ?? LocUtil.Localize(TitleLoc),
            description = m_OverrideDescription ?? LocUtil.Localize(DescLoc),
            iconSprite = Icon,
            scaleType = ScaleType,
            position = new Vector3(trans.ScreenRect.Center + PositionOffset, 0),
        };
        (Icon == null ? layer.MedTip : layer.LargeTip)?.OpenTooltip(data);
    }

    public void SetSprite(string spriteName) => Icon = SpriteLoader.GetNamedImage(spriteName);

    public void OverrideTitle(string localizedTitle) => m_OverrideTitle = localizedTitle;

    public void OverrideDescription(string localizedDescription) => m_OverrideDescription = localizedDescription;
}
