using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Asks for confirmation before Diamonds are spent; the callback runs at most once.</summary>
public sealed class HardCurrencyConfirmScreen : Screen
{
    private Action? m_Callback;
    private Action? m_Alternative;
    private Func<bool>? m_IsPossible;
    private bool m_CanInvoke = true;

    [Authored] public Text? TitleText { get; private set; }
    [Authored] public Text? MessageText { get; private set; }
    [Authored] public Text? CostText { get; private set; }
    [Authored] public Button? BuyButton { get; private set; }
    [Authored] public SceneObject? CancelButton { get; private set; }

    /// <summary>Takes the buy button's place beside a cheaper way, so that nobody takes the dear one for the main button.</summary>
    [Authored] public SceneObject? DearButton { get; private set; }
    [Authored] public Text? DearCostText { get; private set; }
    [Authored] public SceneObject? AlternativeButton { get; private set; }
    [Authored] public Text? AlternativeCostText { get; private set; }

    /// <param name="isPossible">The question closes when this becomes false, for instance because the job has ended by itself.</param>
    public void InitializeUpgradeBuilding(string name, long cost, Action callback, Func<bool> isPossible)
    {
        string message = LocUtil.Localize("Text_HardCurrencyConfirm_Message01", Core.Util.FormatNumber(cost), name);
        Initialize(LocUtil.Localize("Text_HardCurrencyConfirm_Title01"), message, cost, callback);
        m_IsPossible = isPossible;
        UISheenStandard.EnableLoopingSheenAnimation(BuyButton?.Object);
    }

    /// <summary>The texts must already be localized.</summary>
    public void Initialize(string title, string message, long cost, Action callback)
    {
        LocUtil.AssignText(TitleText, title);
        LocUtil.AssignText(MessageText, message);
        Prices.WriteOnButton(CostText, cost);
        Prices.Write(DearCostText, CurrencyType.HardCurrency, cost);
        m_Callback = callback;
        m_IsPossible = null;
        ShowAlternative(false);
    }

    /// <summary>Explains a cheaper way below the question; its button becomes the main one. Only the closing cross is left to cancel.</summary>
    public void OfferAlternative(string explanation, int cost, Action callback)
    {
        MessageText!.Value += "\n" + explanation;
        LocUtil.AssignText(AlternativeCostText, Core.Util.FormatNumber(cost));
        m_Alternative = callback;
        ShowAlternative(true);
    }

    public void ButtonConfirm() => Answer(m_Callback);

    public void ButtonAlternative() => Answer(m_Alternative);

    protected override void OnOpen() => m_CanInvoke = true;

    protected override void PostLoadUpdate()
    {
        if (IsOpen() && m_IsPossible?.Invoke() == false)
            Close();
    }

    private void ShowAlternative(bool shown)
    {
        AlternativeButton!.Active = DearButton!.Active = shown;
        CancelButton!.Active = BuyButton!.Object.Active = !shown;
    }

    /// <summary>Closes first, because the callback may ask again.</summary>
    private void Answer(Action? callback)
    {
        if (!m_CanInvoke)
            return;
        m_CanInvoke = false;
        Close();
        callback?.Invoke();
    }
}
