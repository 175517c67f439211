/*
 * Shows a header and a message next to the pointer and hides them again. OpenTooltip restarts the
 * timer, sets the texts, moves the panel and plays the opening animation. EachFrame then waits for
 * the dismissal or the back key and calls CloseTooltip. m_IsShown links these steps, because the
 * object can still be active while it is closing.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Explains a kind of content at the pointer, until the next click or for a few seconds.</summary>
public sealed class StoreItemContentsTooltip : Behaviour
{
    private const float TOOLTIP_DURATION = 5;

    private static readonly Dictionary<BundleContents, (string Header, string Message)> s_ContentsKeys = new()
    {
        [BundleContents.Gems] = ("Text_ENUM_HardCurrency", "Text_StoreItemContentsTooltip_MessageDiamonds"),
        [BundleContents.Oil] = ("Text_ENUM_Oil", "Text_ResourceTooltip_MessageOil"),
        [BundleContents.Metal] = ("Text_ENUM_Metal", "Text_ResourceTooltip_MessageMinerals"),
        [BundleContents.Credits] = ("Text_ENUM_Unit", "Text_ResourceTooltip_MessageCredits"),
        [BundleContents.SpeedUps] = ("Text_StoreItemContentsTooltip_HeaderSpeedUps", "Text_StoreItemContentsTooltip_MessageSpeedUps"),
        [BundleContents.Cards] = ("Text_StoreItemContentsTooltip_HeaderCards", "Text_StoreItemContentsTooltip_MessageCards"),
    };

    private readonly Dismissal m_Dismissal = new(TOOLTIP_DURATION);
    private bool m_IsShown;

    [Authored] public Text? HeaderText { get; private set; }
    [Authored] public Text? MessageText { get; private set; }

    /// <summary>The tooltip receives the back key before what lies behind it.</summary>
    public override int Order => -1;

    public void ButtonTooltipCredits() => OpenTooltip(BundleContents.Credits);

    public void ButtonTooltipCards() => OpenTooltip(BundleContents.Cards);

    /// <summary>Does nothing for a kind that has no texts.</summary>
    public void OpenTooltip(BundleContents kind)
    {
        if (s_ContentsKeys.TryGetValue(kind, out (string Header, string Message) keys))
            OpenTooltip(LocUtil.Localize(keys.Header), LocUtil.Localize(keys.Message));
    }

    public void OpenTooltip(string header, string message)
    {
        // Reopening a visible tooltip gives it the full time again.
        m_Dismissal.Restart();
        m_IsShown = true;
        LocUtil.AssignText(HeaderText, header);
        LocUtil.AssignText(MessageText, message);
        MoveToPointer();
        UIZoopAnimation.StartZoop(Object, true);
    }

    public void CloseTooltip()
    {
        m_IsShown = false;
        UIZoopAnimation.StartZoop(Object, false);
    }

    protected override void WhenCreated()
    {
        // If the tooltip was opened before this runs, hiding it here would undo that.
        if (!m_IsShown)
            Object.Active = false;
    }

    protected override void EachFrame()
    {
        // The order matters: a hidden tooltip must not swallow the back key, and one that is due
        // closes without using it up.
        if (m_IsShown && (m_Dismissal.IsDue() || Keys.ConsumeBack()))
            CloseTooltip();
    }

    /// <summary>The template anchors it at the lower left corner of its canvas.</summary>
    private void MoveToPointer()
    {
        var rect = (RectTransform)Transform;
        // Pointer and display are in pixels, the anchored position in canvas units, so both are
        // divided by the scale.
        float scale = Object.GetHighest<Canvas>()!.ScaleFactor;
        Vector2 window = new Vector2(Display.Width, Display.Height) / scale;
        // Keeps the whole panel in the window. With 2000 pixels at scale 2, a width of 200 and a
        // pivot of 0.5, x may run from 100 to 900; a pointer at pixel 1900 gives 950 and is held
        // at 900.
        rect.AnchoredPosition = Vector2.Clamp(Focus.Point / scale, rect.Size * rect.Pivot, window - rect.Size * (Vector2.One - rect.Pivot));
    }
}
