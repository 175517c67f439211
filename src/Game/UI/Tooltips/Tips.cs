/*
 * Turns an element and its texts into tooltip data and opens the tooltip screen's MedTip with it.
 */
namespace Ironvale.Game.UI;

/// <summary>Shows a tooltip at a UI element.</summary>
public static class Tips
{
    /// <summary>The texts must already be localized.</summary>
    public static void Show(string id, RectTransform element, string title, string description, bool sounds = true)
    {
        // Without a tooltip screen the call does nothing, not even the sound.
        if (TooltipScreen.Get() is not { } layer)
            return;
        if (sounds)
            AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOOLTIP);
        layer.MedTip?.OpenTooltip(DataOf(id, element, title, description));
    }

    /// <summary>
    /// Reads the element's centre once, so the position does not follow an element that moves
    /// later.
    /// </summary>
    public static SimpleTooltipData DataOf(string id, RectTransform element, string title, string description) =>
        new(id) { title = title, description = description, position = new Vector3(element.ScreenRect.Center, 0) };
}
