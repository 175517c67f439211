/*
 * Fills the shared speaker popup with the rating texts and hands both callbacks to the base class,
 * which invokes the chosen one before it closes the popup.
 */
namespace Ironvale.Game.UI;

/// <summary>Asks the player to rate the game.</summary>
public sealed class RateUsPopup : SpeakerPopup
{
    [Authored] private SceneObject m_ConfirmButton = null!;

    public void Populate(Action? onRateNow, Action? onRateLater)
    {
        Populate(
            onRateNow,
            onRateLater,
            LocUtil.Localize("Text_RateUs_Title"),
            LocUtil.Localize("Text_RateUS_Body"),
            LocUtil.Localize("Text_RateUs_Consent"));
        UISheenStandard.EnableLoopingSheenAnimation(m_ConfirmButton);
    }
}
