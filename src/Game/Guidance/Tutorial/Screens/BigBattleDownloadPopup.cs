namespace Ironvale.Game.UI;

/// <summary>Asks after the opening battle whether to download the rest of the game.</summary>
public sealed class BigBattleDownloadPopup : SpeakerPopup
{
    public void Populate(string downloadSize, Action? onConfirmed, Action? onCancelled) => Populate(
        onConfirmed,
        onCancelled,
        LocUtil.Localize("Text_Tutorial_DownloadWarning_Title"),
        LocUtil.Localize("Text_Tutorial_DownloadWarning_Description", downloadSize),
        LocUtil.Localize("Text_BTN_AcceptApplication"));
}
