/*
 * Shows one question at a time and runs the callback that belongs to the player's answer. Open
 * copies the texts into the dialog and remembers the info; the button handlers all end in Answer,
 * which runs the callback and then closes the dialog if the info allows it. The first screen
 * created registers as Instance and survives scene changes, and later ones destroy themselves.
 */
namespace Ironvale.Game.UI;

/// <summary>The game's single confirmation dialog. It lives for the whole session.</summary>
public sealed class ConfirmationScreen : SortCanvas
{
    /// <summary>
    /// Starts with an empty question, so that Withdraw works before the first Open.
    /// </summary>
    private ConfirmationInfo m_Info = new();

    public static ConfirmationScreen? Instance
    {
        // A destroyed screen reads as null, so callers can use ?. and a new screen can register.
        get => field.Exists() ? field : null;
        private set;
    }

    [Authored] public Text? TitleText { get; private set; }
    [Authored] public Text? SubText { get; private set; }
    [Authored] public Text? DescriptionText { get; private set; }
    [Authored] public Button? CancelButton { get; private set; }
    [Authored] public Text? CancelButtonText { get; private set; }
    [Authored] public Button? ConfirmButton { get; private set; }
    [Authored] public Text? ConfirmButtonText { get; private set; }
    [Authored] public Button?[] CloseButtons { get; private set; } = [];

    public void Open(ConfirmationInfo info)
    {
        // Replacing this reference is how Answer notices that a callback has opened another
        // question.
        m_Info = info;
        TitleText!.Value = info.LocalizedTitleText;
        SubText!.Value = info.LocalizedSubtitleText;
        DescriptionText!.Value = info.LocalizedDescriptionText;
        CancelButtonText!.Value = info.LocalizedCancelButtonText;
        ConfirmButtonText!.Value = info.LocalizedConfirmButtonText;
        CancelButton!.Object.Active = info.ShowCancelButton;
        ConfirmButton!.Object.Active = info.ShowConfirmButton;
        SubText.Object.Active = info.ShowSubText;
        // Empty slots in the array are skipped, whereas the texts and the two main buttons must be
        // assigned.
        foreach (Button? button in CloseButtons)
            button?.Object.Active = info.ShowCloseButtons;
        Get<Canvas>()!.SuspendInput();
        UIZoopAnimation.StartZoop(Object, true);
    }

    /// <summary>Ignores input while fading out, so that a double click can't buy twice.</summary>
    public void Close(bool instant)
    {
        Get<Canvas>()!.SuspendInput();
        if (instant)
            Object.Active = false;
        else
            UIZoopAnimation.StartZoop(Object, false);
    }

    /// <summary>Closes a question that the player may leave unanswered, because the page that asked it goes. Notices stay.</summary>
    public void Withdraw()
    {
        // Runs neither callback.
        if (m_Info.ShowCloseButtons)
            Close(instant: true);
    }

    public void OnCancelButtonClicked() => Answer(m_Info.CancelButtonCallback);

    public void OnConfirmButtonClicked() => Answer(m_Info.ConfirmButtonCallback);

    /// <summary>
    /// Closing is not cancelling: the cancel callback doesn't run.
    /// </summary>
    public void OnCloseButtonClicked() => Answer(null);

    protected override void WhenCreated()
    {
        if (Instance.Exists())
        {
            Log.Warning($"ConfirmationScreen already exists! Found in scene: {Object.Scene?.Name}");
            World.Destroy(Object);
            // Returns before the base setup and the click handlers, leaving the existing Instance
            // in place.
            return;
        }

        base.WhenCreated();
        Instance = this;
        CancelButton!.Clicked.Add(OnCancelButtonClicked);
        ConfirmButton!.Clicked.Add(OnConfirmButtonClicked);
        foreach (Button? button in CloseButtons)
            button?.Clicked.Add(OnCloseButtonClicked);
        Object.KeepAcrossScenes();
    }

    /// <summary>The callback may open the next question, which must stay open.</summary>
    private void Answer(Action? callback)
    {
        // Compared by reference after the callback, so a follow-up question needs its own
        // ConfirmationInfo; the same object opened again would be closed. If the callback throws,
        // the dialog stays open.
        ConfirmationInfo answered = m_Info;
        callback?.Invoke();
        if (answered == m_Info && answered.Dismissable)
            Close(answered.InstantClose);
    }
}
