using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Offers a new roll of the crate just opened for watching a video.</summary>
public sealed class AdRerollMenu : Behaviour
{
    [Authored] private Image m_WatchAdButtonImage = null!;
    [Authored] private Text m_CounterText = null!;

    public static string MainMenuAdID => "AdMainMenu_01";

    public static string RerollAdID => "AdReroll_01";

    private VideoOffer<AdRerollMenu> Offer =>
        field ??= new(RerollAdID, "ADS_REROLL_NO_ADS_" + Object.Id, m_WatchAdButtonImage, m_CounterText, OnVideoWatched);

    public static void OnVideoWatched(bool result)
    {
        Log.Info("[AdRerollMenu] Ad video watched, and cargo rerolled.");
        VideoOffer<AdRerollMenu>.OnVideoEnded(RerollAdID, result);
    }

    public void ButtonWatch() => Offer.Watch();

    public void SetCounterText() => Offer.SetCounterText();

    /// <summary>Stays open while a reroll is under way, or the player could take the old contents before the new ones arrive.</summary>
    public void OnExitClicked() => Object.Active = Offer.IsBusy;

    protected override void WhenEnabled()
    {
        SetCounterText();
        UIZoopAnimation.StartZoop(Object, true);
    }

    protected override void EachFrame()
    {
        Offer.Update();

        // The screen manager leaves the back key alone while a crate is revealed.
        if (Keys.BackKey && BackKeyBinding.FindOnTop() is { } close && AndroidBackButton.IsBackButtonPressed())
            close.Press();
    }
}
