/*
 * Carries out one mode change as a coroutine, which EachFrame starts when a mode is pending. Open
 * raises the cover and sets the new mode, then the old scenes, bundles and resources go before the
 * managers are reset and the new scenes load. FinishLoading waits for the objects registered with
 * LoadingManager, and Close frees the way for the next transition. The stages share Modes, the
 * progress bar and the stopwatch, and rely on this order. The first transition into the game also
 * stores which bundles and assets it used, for PreloadBundles to read at the next start.
 */
using System.Collections;

namespace Ironvale.Game;

public sealed partial class GameFlowManager
{
    private const float LOGIN_SHARE = 0.33f;
    private const string START_BUNDLES = "StartBundles", START_ASSETS = "StartAssets";

    private IEnumerator ChangeGameState()
    {
        GameMode mode = Modes.Pending;
        Open(mode);
        // A load that is not additive replaces the old mode's scenes, so they no longer hold the
        // bundles and resources that are dropped further down.
        SceneLoad empty = Scenes.Load("Empty", additive: false);
        yield return empty;
        LogStage("Previous state unloaded");
        if (GameClientRPC.Instance is { IsActive: false } client)
        {
            Log.Info("[GameFlowManager] Enabling GameClientRPC");
            // When the old session's connection comes back, its listeners send requests, which the server would refuse before the login.
            PubNubManager.Instance.CleanUp();
            client.Activate();
        }

        yield return null;
        m_Progress.SetPercent(0.2f);
        ABMs.Clear();
        LogStage("Bundles unloaded");

        yield return null;
        m_Progress.SetPercent(0.25f);
        // The start ends with a collection.
        if (!m_IsFirstModeChange)
            Resources.UnloadUnused();
        LogStage("Resources unloaded");

        yield return null;
        m_Progress.SetPercent(0.5f);
        PrepareForScenes(mode);
        DressForPlayer();

        // Listeners clean up the old session, so they are called before the login begins the next one.
        if (mode == GameMode.Login)
            OnGameModeChanged?.Invoke(mode);
        // A mode such as Profiling has no routine, and the transition goes straight on to the wait
        // for LoadingManager.
        if (SubFlow(mode) is { } subFlow)
            yield return subFlow;

        LogStage("Scenes loaded");
        m_Progress.SetPercent(0.9f);
        yield return FinishLoading("LoadingManager done");
        if (mode != GameMode.Login)
            OnGameModeChanged?.Invoke(mode);
        LogStage("Loading callbacks complete");
        // If the manager is not in its post-load state after the callbacks, a second round waits
        // for what is still registered and requests the post-load start again.
        if (!LoadingManager.Get().IsPostLoad)
            yield return FinishLoading("Mini load complete");

        // The attack report that the base has asked for would block the player's first clicks.
        yield return LongWait.For(static () => LoadingScreenManager.Instance is not { IsOverlayActive: true }, static () => "the server");

        if (m_IsFirstModeChange)
            CompleteStart();
        // Close must come before TakeQueuedMode: it empties Modes.Pending, which the queued mode
        // then fills. It also clears the routine field, so EachFrame can start the next
        // transition, even while this routine is still waiting for the screen to hide.
        Close(mode);
        if (!TakeQueuedMode())
            yield return HideLoadingScreen();
    }

    /// <summary>Opens the bundles that the last start has needed, and decodes what it has used of them.</summary>
    public static void PreloadBundles() => BundlePreload.Begin(ReadList(START_BUNDLES), [.. ReadList(START_ASSETS)]);

    /// <summary>
    /// Empty parts are dropped, so "a,,b" gives two names and a text without names gives an empty
    /// array, which leaves nothing to preload.
    /// </summary>
    private static string[] ReadList(string key) => Prefs.GetText(key).Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Ends the preload and replaces the stored lists with what this start has really loaded and
    /// used. The unload here makes up for the one that ChangeGameState leaves out during the first
    /// mode change.
    /// </summary>
    private static void CompleteStart()
    {
        BundlePreload.End();
        Prefs.SetText(START_BUNDLES, string.Join(',', ABMs.LoadedHashes()));
        Prefs.SetText(START_ASSETS, string.Join(',', AssetBundle.UsedNames()));
        Resources.UnloadUnused();
        LoginResponses.PrepareOthers();
    }

    private void Open(GameMode mode)
    {
        TimeScaleManager.SetBaseTimeScale(1);
        TimeScaleManager.PressedResume();
        Log.Info($"[GameFlowManager] Start game state change {mode} {Time.RealNow:F2}");
        // Has to run before LoadingScreen.Show, because it asks whether the cover is already up.
        // After Show the answer would be yes even for a new wait, and the bar would not return to
        // zero.
        OpenProgress(mode);
        // From here on GetMode answers with the new mode, although its scenes are not loaded yet;
        // IsChangingModes tells the two situations apart.
        Modes.Current = mode;
        m_StopWatch.Reset();
        CargoManager.Instance?.GameStateChanging();
        FXManager.GameStateChanging();
        AttackTokenManager.Reset();
        BaseTargetingSO.ResetTokens();
        SpawnBuildingAction2.ResetSpawners();
        TutorialManager.Get()?.ClearButtons();
        UI.ConfirmationScreen.Instance?.Withdraw();
        LoadingScreen.Show();
        ABMs.DropLoads();
        ABMs.SetBackgroundDownloadingAllowed(false);
        ABMs.SetAutomaticBundleDownloadingAllowed(false);
        AudioManager.Instance?.SetGameState(AudioManager.GameState.LOADING, false);
    }

    private void OpenProgress(GameMode mode)
    {
        // With the cover still up, the bar goes on from its present goal; otherwise this is a new
        // wait and starts at zero.
        if (LoadingScreen.IsShown)
            m_Progress.CachePercent();
        else
            m_Progress.ResetPercent();
        // Leaves room on the bar for the modes that follow. From zero, a login gets the span up to
        // 0.33, so its first step of 0.1 sets the goal to 0.033. The game mode after it begins at
        // 0.33 with the remaining 0.67, and the same step leads to 0.397.
        if (!Modes.IsInGame(mode))
            m_Progress.ReservePercent(LOGIN_SHARE);
        m_Progress.SetPercent(0.1f);
    }

    private static void PrepareForScenes(GameMode mode)
    {
        UI.InterceptInputBehaviour.Clear();
        // The response that the overlay was waiting for may never arrive.
        if (LoadingScreenManager.Instance is { IsOverlayActive: true } cover)
            cover.HideLoadingOverlay();
        TileManager.ResetTiles();
        Shore.Reset();
        // Must happen before the new scenes load, since their objects register with the manager as
        // they start and the transition waits for those registrations.
        LoadingManager.Get().Reset();
        Log.Info($"[GameFlowManager] Resetting loading manager. Pending mode: {mode}");
    }

    /// <summary>Applies the skin and sounds of the player's faction.</summary>
    private static void DressForPlayer()
    {
        // Without a player or a faction, the skin and sounds stay as they are.
        if (PlayerWallet.Get()?.GetPlayerFaction() is not { } faction)
            return;
        UI.Skin.Use(faction);
        AudioManager.Instance?.SetFaction(faction);
    }

    private IEnumerator FinishLoading(string label)
    {
        LoadingManager manager = LoadingManager.Get();
        yield return LongWait.For(() => manager.IsDoneLoading, () => string.Join(", ", manager.Loading));
        // A queued mode continues the same bar; after the login it has its own span.
        if (Modes.Queued == GameMode.None || !Modes.IsInGame(Modes.Current))
            m_Progress.SetPercent(1, laggy: false);
        manager.RequestPostLoadStart();
        // Gives the loaded objects a frame in which their EachFrame can notice the post-load state
        // and call PostLoadStart, before the caller goes on.
        yield return null;
        LogStage(label);
    }

    private void Close(GameMode mode)
    {
        float seconds = m_StopWatch.GetUpdatedElapsedTime();
        Log.Info($"[GameFlowManager] Transition {mode} completed in {seconds:F1} {Time.RealNow:F2}");
        BraskAnalyticsManager.Instance?.LoadScreenAnalytics(seconds, m_IsFirstModeChange, mode);
        // Open has switched both kinds of download off. They come back only if the player has
        // accepted the download warning.
        if (m_DLWarningAccepted)
        {
            ABMs.SetBackgroundDownloadingAllowed(true);
            ABMs.SetAutomaticBundleDownloadingAllowed(true);
        }

        Modes.Pending = GameMode.None;
        m_GameStateChangeRoutine = null;
    }

    /// <summary>The next transition continues behind the same loading screen.</summary>
    private bool TakeQueuedMode()
    {
        if (Modes.Queued == GameMode.None)
            return false;
        Log.Info($"[GameFlowManager] Dequeueing game state {Modes.Queued}");
        Modes.Pending = Modes.Queued;
        Modes.Queued = GameMode.None;
        return true;
    }

    private static IEnumerator HideLoadingScreen()
    {
        Log.Info($"[GameFlowManager] Hide loading screen {Time.RealNow:F2}");
        LoadingScreen.Hide();
        // Hide only begins the end of the wait; a short load still has to fill the minimum time,
        // and the background may hold on longer.
        yield return Wait.Until(static () => LoadingScreen.IsHideComplete());
        Log.Info($"[GameFlowManager] Hide complete {Time.RealNow:F2}");
    }

    private void LogStage(string label)
    {
        string line = $"[GameFlowManager] {label} {m_StopWatch.GetUpdatedDeltaTime():F1} {Time.RealNow:F2}";
        Log.Info(line);
        if (BraskDebugOptions.GameFlowLogging.IsSet())
            TimingLog.Add(line);
    }
}
