/*
 * Hands the watch button, the view counter and the frame update of the Credits menu to a
 * VideoOffer keyed by MainMenuAdID. OnOpen fills in the texts, and the reward figure is looked up
 * under that same ID.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Offers Credits for watching a video, a few times a day.</summary>
public sealed class AdsMenu : Screen, IArrangesHud
{
    [Authored] private Image m_WatchAdButtonImage = null!;
    [Authored] private Text m_CounterText = null!, m_RewardText = null!;
    [Authored] private ResourcePile m_Reward = null!;

    /// <summary>
    /// Built on first use, since a field initializer could not read Object.Id or the authored image
    /// and text.
    /// </summary>
    private VideoOffer<AdsMenu> Offer =>
        field ??= new(AdRerollMenu.MainMenuAdID, "ADS_MENU_NO_ADS_" + Object.Id, m_WatchAdButtonImage, m_CounterText, OnVideoWatched);

    public static void OnVideoWatched(bool result)
    {
        Log.Info("[AdsMenu] Ad video watched.");
        VideoOffer<AdsMenu>.OnVideoEnded(AdRerollMenu.MainMenuAdID, result);
    }

    public void ButtonWatch() => Offer.Watch();

    public void SetCounterText() => Offer.SetCounterText();

    public Surroundings Arrange(Surroundings below) => below.WithoutHud;

    protected override void OnOpen()
    {
        SetCounterText();
        m_Reward.Show(CurrencyType.Unit, 1);
        LocUtil.LocalizeAndAssignText(
            m_RewardText, "Text_Ads_Text", Core.Util.FormatNumber(AdUnitManager.Instance!.GetReward(AdRerollMenu.MainMenuAdID)));
    }

    /// <summary>
    /// A click merely records a request; this call is what later starts the video.
    /// </summary>
    protected override void PostLoadUpdate() => Offer.Update();
}
