/*
 * Blocks input, waits for DownloadInitStep.Completed, and then decides once whether the player
 * must be asked. The popup's two buttons call back into the confirm and cancel handlers, which
 * record the answer in a static flag and end the step. OnEnd takes down the dialogue and overlay
 * and gives input back.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Asks the player before the large download. It needs an earlier <see cref="DownloadInitStep"/>.</summary>
public sealed class DownloadWarningStep : TutorialStep
{
    /// <summary>The speaker beside the popup.</summary>
    public DialogueData m_Dialogue = new();

    private bool m_HasAsked;

    static DownloadWarningStep() => Host.OnReset(static () =>
    {
        AcceptedDownload = true;
        ShowedWarning = false;
    });

    /// <summary>True unless the player has declined.</summary>
    public static bool AcceptedDownload { get; set; } = true;

    /// <summary>Makes the next change of mode switch to the downloaded content.</summary>
    public static bool ShowedWarning { get; set; }

    public void OnConfirmButtonClicked()
    {
        Log.Info("[DownloadWarningStep] Accepted download");
        AcceptedDownload = true;
        // Lifts the two bans that DownloadInitStep sets when its setup completes, before the game
        // flow is told of the consent.
        ABMs.SetBackgroundDownloadingAllowed(true);
        ABMs.SetAutomaticBundleDownloadingAllowed(true);
        GameFlowManager.Get().AcceptDownloadWarning();
        SetDone();
    }

    public void OnCancelButtonClicked()
    {
        Log.Info("[DownloadWarningStep] Rejected download");
        // Only the answer is recorded; the download switches stay as they were.
        AcceptedDownload = false;
        SetDone();
    }

    protected override void OnStart()
    {
        base.OnStart();
        InterceptInputBehaviour.Tutorial(true);
        TutorialInputBlocker.Get()?.BlockAll();
        // Without that step Completed would stay false and OnUpdate would wait forever behind
        // blocked input, so the step ends instead.
        if (DownloadInitStep.Started)
            return;
        Log.Error("[DownloadWarningStep] OnStart() DownloadInitStep was never started!");
        SetDone();
    }

    protected override void OnUpdate()
    {
        // Completed stays true, so m_HasAsked keeps later updates from opening the popup again.
        if (DownloadInitStep.Completed && !m_HasAsked)
            ShowWarning();
    }

    protected override void OnEnd()
    {
        TutorialHUD.Get()?.Stop();
        CloseOverlay();
        InterceptInputBehaviour.Tutorial(false);
    }

    private void ShowWarning()
    {
        // Set before the size is known, so ShowedWarning also becomes true when no popup appears.
        m_HasAsked = ShowedWarning = true;
        ulong bytes = ABMs.GetTotalDownloadSize();
        string size = UIUtil.BytesToString(bytes);
        Log.Info($"[DownloadWarningStep] ShowWarning() download size: {size}");
        if (bytes == 0)
        {
            SetDone();
        }
        else if (GameFlowManager.IsContentOnThisMachine())
        {
            // Content that is already on this machine counts as consent, so the same handler runs
            // without a popup.
            OnConfirmButtonClicked();
        }
        else
        {
            ScreenManager.Get().OpenScreen<BigBattleDownloadPopup>(ScreenType.BigBattleDownloadPopup)
                ?.Populate(size, OnConfirmButtonClicked, OnCancelButtonClicked);
            TutorialBG.Get()?.BlockAll(m_TutorialBGColor, m_TutorialFullBGSprite);
            TutorialHUD.Get()?.SetUpConvo(m_Dialogue, null);
        }
    }
}
