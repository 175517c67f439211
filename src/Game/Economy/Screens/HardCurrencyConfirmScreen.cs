using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Asks for confirmation before Diamonds are spent; the callback runs at most once.</summary>
public sealed class HardCurrencyConfirmScreen : Screen
{
    private Action? m_Callback;
    private bool m_CanInvoke = true;

    [Authored] public Text? TitleText { get; private set; }
    [Authored] public Text? MessageText { get; private set; }
    [Authored] public Text? CostText { get; private set; }
    [Authored] public Button? BuyButton { get; private set; }

    public void InitializeUpgradeBuilding(string name, long cost, Action callback)
    {
        string price = Core.Util.FormatNumber(cost);
        Initialize(
            LocUtil.Localize("Text_HardCurrencyConfirm_Title01"), LocUtil.Localize("Text_HardCurrencyConfirm_Message01", price, name), price, callback);
        UISheenStandard.EnableLoopingSheenAnimation(BuyButton?.Object);
    }

    /// <summary>The texts must already be localized.</summary>
    public void Initialize(string title, string message, string cost, Action callback)
    {
        LocUtil.AssignText(TitleText, title);
        LocUtil.AssignText(MessageText, message);
        LocUtil.AssignText(CostText, cost);
        m_Callback = callback;
    }

    /// <summary>Adds a line below the question.</summary>
    public void Explain(string text) => MessageText!.Value += "\n" + text;

    public void ButtonConfirm()
    {
        if (!m_CanInvoke)
            return;
        m_CanInvoke = false;
        m_Callback?.Invoke();
        Close();
    }

    protected override void OnOpen() => m_CanInvoke = true;
}
