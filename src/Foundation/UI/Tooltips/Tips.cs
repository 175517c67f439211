namespace Ironvale.Game.UI;

/// <summary>Shows a tooltip at a UI element.</summary>
public static class Tips
{
    /// <summary>The texts must already be localized.</summary>
    public static void Show(string id, RectTransform element, string title, string description, bool sounds = true) =>
        Show(DataOf(id, element, title, description), sounds);

    /// <summary>Explains what is above the element, and leaves it visible.</summary>
    public static void ShowBelow(string id, RectTransform element, string description) =>
        Show(new SimpleTooltipData(id) { description = description, position = new Vector3(element.ScreenRect.Center, 0), prefersBelow = true }, sounds: true);

    /// <summary>A single localized sentence.</summary>
    public static void ShowSmall(string id, Vector3 position, string description) =>
        TooltipScreen.Get()?.SmlTip?.OpenTooltip(new SimpleTooltipData(id) { description = description, position = position });

    /// <summary>The screen point at the middle of an element's top edge.</summary>
    public static Vector3 Above(RectTransform element) => new(element.ScreenRect.Center.X, element.ScreenRect.Top, 0);

    /// <summary>A tooltip without a title; the element completes its id.</summary>
    public static void Explain(string idPrefix, RectTransform element, string textKey, params ReadOnlySpan<object?> arguments) =>
        Show(idPrefix + element.GetHashCode(), element, " ", LocUtil.Localize(textKey, arguments));

    public static SimpleTooltipData DataOf(string id, RectTransform element, string title, string description) =>
        new(id) { title = title, description = description, position = new Vector3(element.ScreenRect.Center, 0) };

    private static void Show(SimpleTooltipData data, bool sounds)
    {
        if (TooltipScreen.Get() is not { } layer)
            return;
        if (sounds)
            AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOOLTIP);
        layer.MedTip?.OpenTooltip(data);
    }
}
