using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A button of the locker with its price.</summary>
public sealed class GachaActionButton : Behaviour
{
    /// <summary>The state of the locker whose action this button takes.</summary>
    [Authored] private GachaStatus m_ButtonType = GachaStatus.Max;
    [Authored] private Text m_Text = null!;
    [Authored] private Text? m_Amount;
    [Authored] private Image? m_Image;

    private CurrencyType m_Currency;
    private long m_Price;

    /// <summary>The currency that the player lacks for this button, if it is shown.</summary>
    public CurrencyType Missing => Object.Active && !CurrencyManager.Instance.CanAffordCost(m_Currency, m_Price) ? m_Currency : CurrencyType.None;

    public static (CurrencyType Type, int Amount) GetCurrencyInfo(GachaStatus action, BuyoutGachaData gacha) => action switch
    {
        GachaStatus.Normal => (gacha.GetRollCurrencyType(), gacha.RollcostValue),
        GachaStatus.ReadyToReset => (gacha.GetResetCurrencyType(), gacha.ResetCostValue),
        _ => (CurrencyType.None, 0),
    };

    /// <summary>How often the player can pay a cost; 0 for a cost of 0.</summary>
    public static long GetMaxTimes(CurrencyType type, long cost) => cost <= 0 ? 0 : CurrencyManager.Instance.GetAmountOf(type) / cost;

    public void Setup(BuyoutGachaData gacha, int times)
    {
        (m_Currency, int price) = GetCurrencyInfo(m_ButtonType, gacha);
        m_Price = (long)price * times;
        ShowPrice();

        string label = LocUtil.Localize(m_ButtonType switch
        {
            GachaStatus.ReadyToClaim => "Text_UI_Claim",
            GachaStatus.ReadyToReset => "Text_Locker_Refill",
            _ => "Text_Buyout_Buy",
        });
        LocUtil.AssignText(m_Text, times > 1 ? $"{label} {UI.Util.ResourceQuantity(times)}" : label);
        SetButton(BuyoutGachaManager.Instance!.GetActiveGachaDataFromServer()?.IsExpired() != true);
    }

    public void SetButton(bool active) => Get<Button>()!.Interactable = active;

    /// <summary>Red if the player can't pay it.</summary>
    public void ShowPrice()
    {
        if (m_Amount == null)
            return;
        m_Image!.Object.Active = m_Price > 0;
        m_Image.Sprite = SpriteLoader.GetCurrencyImage(m_Currency);
        bool canAfford = Prices.Write(m_Amount, m_Currency, m_Price);
        Prices.ShowOn(Get<Button>()!, canAfford);
        if (canAfford)
            m_Amount.Color = m_Text.Color;
        if (m_Price == 0)
            LocUtil.AssignText(m_Amount, LocUtil.Localize("Text_Buyout_Free"));
    }
}
