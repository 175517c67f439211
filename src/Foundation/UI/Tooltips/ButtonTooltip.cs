namespace Ironvale.Game.UI;

/// <summary>A tooltip with a purchase button.</summary>
public sealed class ButtonTooltip : SimpleTooltip
{
    private Action? m_Callback;

    [Authored] public Text? Cost { get; private set; }
    [Authored] public Image? CostIcon { get; private set; }

    public void OpenButtonToolTip(SimpleTooltipData data, Action? callback, string buttonText, Sprite? buttonIcon, bool canAfford)
    {
        m_Callback = callback;

        // The button may appear under the pointer, and a double click would buy.
        Object.GetAbove<Canvas>()!.SuspendInput();
        OpenTooltip(data);
        CostIcon!.Sprite = buttonIcon;
        CostIcon.Object.Active = buttonIcon != null;
        Cost!.Value = buttonText;
        Prices.ColorOnButton(Cost, canAfford);
    }

    /// <summary>Bound to the button.</summary>
    public void ClickButton()
    {
        if (m_Callback == null)
            return;
        m_Callback();
        CloseTooltip();
    }
}
