/*
 * Starts the content setup as a coroutine on the game flow manager and blocks input for a few
 * updates, without waiting for the setup to finish. The static flags outlive the step:
 * DownloadWarningStep reads Started to check the order of steps and polls Completed before it asks
 * the player.
 */
using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Fetches the lists of the downloadable content in the background, while the game still runs on the shipped bundles.</summary>
public sealed class DownloadInitStep : TutorialStep
{
    private const int FRAMES = 2;

    private int m_Frames;

    static DownloadInitStep() => Host.OnReset(static () => Started = Completed = false);

    public static bool Started { get; private set; }

    public static bool Completed { get; private set; }

    protected override void OnStart()
    {
        base.OnStart();
        Started = true;
        Completed = ABMs.Initialized();
        // Returning here does not end the step; OnUpdate still does that.
        if (Completed)
        {
            Log.Info("[DownloadInitStep] OnStart() ABMs already initialized, skipping step");
            return;
        }

        GameFlowManager.Get().Run(InitializeABM());
        InterceptInputBehaviour.Tutorial(true);
    }

    protected override void OnUpdate()
    {
        // The counter is compared before it grows: updates see 0, 1, 2, so the third one ends the
        // step.
        if (m_Frames++ == FRAMES)
            SetDone();
    }

    protected override void OnEnd()
    {
        CloseOverlay();
        InterceptInputBehaviour.Tutorial(false);
    }

    private static IEnumerator InitializeABM()
    {
        yield return GameFlowManager.InitializeABM();
        OnInitializeABM();
    }

    /// <summary>Nothing is downloaded before the player has agreed.</summary>
    private static void OnInitializeABM()
    {
        Completed = true;
        ABMs.SetBackgroundDownloadingAllowed(false);
        ABMs.SetAutomaticBundleDownloadingAllowed(false);
    }
}
