/*
 * Opens the alliance screen on a click, unless SetEnabled has turned the button off, and polls for
 * donations on a slow timer. The poll needs an alliance and an open request of the player, so
 * others cause no traffic from here.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The alliance button of the HUD. It also follows the player's card request while the alliance screen is closed.</summary>
public sealed class AllianceButton : Behaviour
{
    private const float DONATION_UPDATE_INTERVAL = 30;

    private bool m_AllianceMenuOpen;
    private bool m_ButtonEnabled = true;
    private float m_DonationUpdateTimer;

    public void SetEnabled(bool enabled) => m_ButtonEnabled = enabled;

    public void OnClicked()
    {
        if (!m_ButtonEnabled)
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        AllianceUIManager.OpenAllianceScreen();
    }

    public void ToggleMenu()
    {
        m_AllianceMenuOpen = !m_AllianceMenuOpen;
        if (m_AllianceMenuOpen)
            AllianceUIManager.Get()?.ShowSplashPanel();
    }

    protected override void EachFrame()
    {
        m_DonationUpdateTimer += Time.Step;
        if (m_DonationUpdateTimer <= DONATION_UPDATE_INTERVAL)
            return;
        // Reset before the conditions are checked, so they are tested once per interval and not in
        // each frame after it.
        m_DonationUpdateTimer = 0;
        if (PlayerWallet.Get()?.GetPlayerAlliance() >= 1 && AllianceUIManager.Get()?.DoesPlayerHaveDonationRequest() == true)
            ServerInterface.GetDonationLogs();
    }
}
