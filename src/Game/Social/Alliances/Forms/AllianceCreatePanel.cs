/*
 * Collects the settings of a new alliance in an AllianceForm and sends them to the server once the
 * player can pay and the form is valid. A refusal comes back through OnRefused.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Founds an alliance for Diamonds.</summary>
public sealed class AllianceCreatePanel : Behaviour
{
    [Authored] private Text m_Cost = null!;

    [Authored] public AllianceForm Form { get; private set; } = null!;

    private static AllianceUIManager Hub => AllianceUIManager.Get()!;

    public static void OnCancelClicked() => Hub.OnSearchButtonClicked();

    public void OnCreateClicked()
    {
        if (AllianceUIManager.IsEntering)
            return;
        int cost = DBManager.Tables.GetAllianceCreateCost();
        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, cost))
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, cost);
        else if (Form.Validate())
            ServerInterface.Get()!.CreateAlliance(Form.Alliance, OnRefused);
    }

    protected override void WhenCreated() => Form.NameField.Filter = AllianceTexts.OnValidateInput;

    protected override void WhenEnabled()
    {
        Prices.WriteOnButton(m_Cost, DBManager.Tables.GetAllianceCreateCost());
        // Goes first, since it shows the form's own last values again, and the hub's banner and
        // language and the player's faction then replace three of them.
        Form.Populate(Form.Alliance);
        Form.SetBanner(Hub.GetSelectedBanner());
        Form.SetLanguage(Hub.GetSelectedLanguage());
        Form.SetFaction(PlayerWallet.Get()!.GetPlayerFaction());
    }

    private void OnRefused()
    {
        // The answer may come after the panel was closed or destroyed, when there is no button
        // left to attach a tooltip to.
        if (this.Exists() && IsRunning)
            Form.Refuse("Text_Alliance_NameRefused");
        else
            NotificationPanel.Notify(LocUtil.Localize("Text_Alliance_NameRefused"));
    }
}
