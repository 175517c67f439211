/*
 * Offers a purchase in a tooltip: opening stores the callback and fills in the cost, and a click
 * runs that callback before it closes the tooltip.
 */
namespace Ironvale.Game.UI;

/// <summary>A tooltip with a purchase button.</summary>
public sealed class ButtonTooltip : SimpleTooltip
{
    private Action? m_Callback;
    /// <summary>
    /// Taken from the label in PostLoadStart, so that an affordable price can return to it after a
    /// red one.
    /// </summary>
    private Color m_UsualCostColor;

    [Authored] public Text? Cost { get; private set; }
    [Authored] public Image? CostIcon { get; private set; }

    public void OpenButtonToolTip(SimpleTooltipData data, Action? callback, string buttonText, Sprite? buttonIcon, bool canAfford)
    {
        m_Callback = callback;
        OpenTooltip(data);
        CostIcon!.Sprite = buttonIcon;
        CostIcon.Object.Active = buttonIcon != null;
        Cost!.Value = buttonText;
        Cost.Color = canAfford ? m_UsualCostColor : BraskColorManager.Get()?.GetColor(BraskColorManager.BraskColors.NotEnoughRed) ?? m_UsualCostColor;
    }

    /// <summary>Bound to the button.</summary>
    public void ClickButton()
    {
        // Without a callback a click does nothing, and the tooltip stays open.
        if (m_Callback == null)
            return;
        m_Callback();
        CloseTooltip();
    }

    protected override void PostLoadStart()
    {
        base.PostLoadStart();
        m_UsualCostColor = Cost!.Color;
    }
}
