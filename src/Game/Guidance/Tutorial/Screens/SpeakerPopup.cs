namespace Ironvale.Game.UI;

/// <summary>Base class of the questions that a speaker asks beside a popup, to be answered with yes or later.</summary>
public abstract class SpeakerPopup : Screen
{
    private Action? m_OnConfirmed;
    private Action? m_OnCancelled;

    [Authored] protected Text CharacterTitle { get; private set; } = null!;
    [Authored] protected Text CharacterDialogue { get; private set; } = null!;
    [Authored] protected Text ConfirmButtonText { get; private set; } = null!;
    [Authored] protected Text WaitButtonText { get; private set; } = null!;

    /// <summary>The step that opened the popup waits for one of its buttons.</summary>
    public override bool CanClose() => false;

    public void ButtonConfirmed() => Answer(m_OnConfirmed);

    public void ButtonCancel() => Answer(m_OnCancelled);

    protected void Populate(Action? onConfirmed, Action? onCancelled, string title, string dialogue, string confirm)
    {
        m_OnConfirmed = onConfirmed;
        m_OnCancelled = onCancelled;
        CharacterTitle.Value = title;
        CharacterDialogue.Value = dialogue;
        ConfirmButtonText.Value = confirm;
        WaitButtonText.Value = LocUtil.Localize("Text_Tutorial_DownloadPopup_DownloadLater");
    }

    private void Answer(Action? callback)
    {
        callback?.Invoke();
        Close();
    }
}
