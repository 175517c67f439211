/*
 * Asks for consent to data storage, with the Continue button usable only while the checkbox is
 * ticked. Enabling the popup brings the text and the button in line with the current language and
 * checkbox; continuing stores the consent through AccountsManager and hides the popup. The two
 * policy pages open in the popup's own reader.
 */
namespace Ironvale.Game.UI;

/// <summary>Tells a new player what data is stored and waits for consent.</summary>
public sealed class GDPRPolicyPopup : Behaviour
{
    private const string DESCRIPTION = "Text_UI_GDPR_InfoText_GooglePlay";

    [Authored] public Toggle? AcceptedToggle { get; private set; }
    [Authored] public Button? ContinueButton { get; private set; }
    [Authored] public Text? DescriptionText { get; private set; }
    [Authored] public PageReader? Reader { get; private set; }

    public void OnAcceptToggleButtonClicked(bool accepted)
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOGGLE);
        // The sound belongs to the click alone: WhenEnabled calls OnAcceptToggled directly, so
        // opening the popup stays silent.
        OnAcceptToggled(accepted);
    }

    /// <summary>Does nothing unless the checkbox is ticked.</summary>
    public void OnContinueButtonPressed()
    {
        Log.Info($"[GDPRPolicyPopup] Continue button pressed with GDPR accepted = {AcceptedToggle!.Value}");
        // Consent must not be stored without the tick, even if this is called while the button is
        // disabled.
        if (!AcceptedToggle.Value)
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        AccountsManager.SetGDPRAccepted();
        Object.Active = false;
    }

    public void OnPrivacyPolicyButton() => ShowPage("Privacy Policy", EndpointManager.PrivacyPage);

    public void OnTermsOfServiceButton() => ShowPage("Terms of Use", EndpointManager.TermsPage);

    protected override void WhenEnabled()
    {
        // Paired with the removal in WhenDisabled; without it the static event would go on calling
        // a hidden popup.
        LocUtil.OnLanguageChanged += ShowDescription;
        ShowDescription();
        OnAcceptToggled(AcceptedToggle!.Value);
    }

    protected override void WhenDisabled() => LocUtil.OnLanguageChanged -= ShowDescription;

    private void ShowDescription() => DescriptionText!.Value = LocUtil.Localize(DESCRIPTION);

    private void ShowPage(string name, string address)
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        Log.Info($"[GDPRPolicyPopup] {name} opening with URL: {address}");
        Reader!.Show(address);
    }

    private void OnAcceptToggled(bool accepted) => ContinueButton!.Interactable = accepted;
}
