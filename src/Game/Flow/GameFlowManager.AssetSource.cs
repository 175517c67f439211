/*
 * Prepares the content before login: endpoints first, then a linked account if one is needed, then
 * the bundles. The stored big battle flag picks the branch: shipped bundles while it is unset,
 * downloaded ones once it is set. Both branches meet in HotfixFlowUpdate, which loads the data and
 * text bundles and rebuilds the databases from them. The two download warning fields outlive this
 * phase, because the login part reads them to choose the first mode.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>
/// Selects the content source: a new player starts with the shipped content; after the opening battle the game downloads its content,
/// asking first if the download is large.
/// </summary>
public sealed partial class GameFlowManager
{
    /// <summary>Below 1 because the content manifests themselves are never missing.</summary>
    private const float NOTHING_INSTALLED = .9f;

    /// <summary>Required for login, like the texts.</summary>
    private static readonly string[] s_DataBundles = [DataABM.BINARY_BUNDLE_NAME, TutorialManager.TUTORIAL_BUNDLE_NAME, GoToManager.GOTO_BUNDLE_NAME];

    /// <summary>
    /// Set by the tutorial, by the dialog's callback or by content on a loopback address. Nothing
    /// here clears it, so one yes also covers later passes through this flow.
    /// </summary>
    private bool m_DLWarningAccepted;
    /// <summary>
    /// Separates a refusal from a question that was never asked: login holds the player in the
    /// opening battle if this is true and the acceptance is false.
    /// </summary>
    private bool m_DLWarningShown;

    public static IEnumerator InitializeEndpoints()
    {
        Log.Info("[GameFlowManager] Hotfix: Initialize endpoint");
        EndpointManager endpoints = EndpointManager.Instance!;
        endpoints.Initialize();
        yield return LongWait.For(() => endpoints.Initialized, static () => "the endpoints file and the game status");
    }

    /// <summary>
    /// The managers are created and the shipped bundles restarted before the branch, since both
    /// branches and the loading after them use these instances.
    /// </summary>
    public IEnumerator HotfixFlowUpdate()
    {
        BraskABM.Create();
        DataABM.Create();
        StreamingBundlesManager.Instance.Restart();
        if (AccountsManager.GetBraskPlayerCompletedBigBattle())
            yield return InitializeABMInternal();
        else
            yield return InitializeStreamingBundles();

        Log.Info("[GameFlowManager] Hotfix: Load required bundles");
        foreach (string bundle in s_DataBundles)
            DataABM.Instance.LoadBundle(bundle, persistent: true, includeDependencies: true);
        yield return LoadLanguages();
        // The LoadBundle calls above just start their work. The databases below read from these
        // bundles, so nothing may still be loading here.
        yield return LongWait.For(static () => !ABMs.IsLoading(), static () => string.Join(", ", ABMs.Loading()));

        Log.Info("[GameFlowManager] Hotfix: Completed, clearing DBs");
        // The source must be replaced before the clearing and reading ahead, or the databases
        // would be filled from the previous source.
        DBManager.Source = new BundledSheets();
        DBManager.Clear();
        DBManager.ReadAhead();
        QualityManager.Get()?.UpdateQuality();
        // Skipped when the shipped bundles were sufficient, because that path doesn't initialize
        // the download manager.
        if (BraskABM.IsInitialized())
            QueuePriorityBundles();
    }

    /// <summary>Also started by the tutorial, to prepare the downloads during the battle.</summary>
    public static IEnumerator InitializeABM()
    {
        // Without an endpoint the location is empty. The reset comes before both managers get
        // their location, so that neither starts on old state.
        string location = EndpointManager.CurrentEndpoint?.AssetBundleLocation ?? "";
        ABMs.Reset();
        BraskABM.Create().Initialize(location);
        DataABM.Create().Initialize(location);
        yield return LongWait.For(ABMs.Initialized, static () => "the lists of the content");
    }

    /// <summary>The player agreed to the download that the tutorial announced.</summary>
    public void AcceptDownloadWarning()
    {
        m_DLWarningAccepted = true;
        m_DLWarningShown = true;
    }

    /// <summary>
    /// Recovery has to precede login, because an empty player ID makes the login request create a
    /// new account.
    /// </summary>
    private IEnumerator InternalHotfixFlowUpdate()
    {
        yield return InitializeEndpoints();
        if (AccountsManager.NeedsAccount())
            yield return RecoverAccount();
        yield return HotfixFlowUpdate();
        yield return LoginFlowUpdate();
    }

    /// <summary>
    /// Startup was interrupted before the linked account was checked; without this the player would get a second account.
    /// </summary>
    private static IEnumerator RecoverAccount()
    {
        bool isAnswered = false;
        AccountsManager accounts = AccountsManager.Instance!;
        accounts.FindLinkedAccount(linked =>
        {
            isAnswered = true;
            accounts.TryRecover(linked);
        });
        yield return LongWait.For(() => isAnswered, static () => "the linked account");
    }

    private static IEnumerator LoadLanguages()
    {
        BundleAssetHandle<RawAsset> source = DataABM.Instance.LoadAssetAsync<RawAsset>(LocUtil.BUNDLE_NAME, LocUtil.ASSET_NAME);
        yield return LongWait.For(source.IsDone, static () => "the texts");
        // The bytes are taken before the handle is unloaded. If the asset is missing, the texts
        // get a null source and the flow goes on.
        LocUtil.UpdateSources(source.GetAsset() is { } asset ? new LanguageSource(asset.Bytes) : null);
        source.Unload();
    }

    private static void QueuePriorityBundles()
    {
        List<string> names = [.. BundlePriorityDB.Instance.GetBundleNames()];
        Log.Info($"[GameFlowManager] Hotfix: adding bundles to download queue: {string.Join(',', names)}");
        BraskABM.Instance.AddBundlesToDownloadQueue(names);
    }

    /// <summary>A build without shipped content downloads it.</summary>
    private static IEnumerator InitializeStreamingBundles()
    {
        Log.Info("[GameFlowManager] Hotfix: Use streaming assets");
        StreamingBundlesManager shipped = StreamingBundlesManager.Instance;
        yield return OpenShippedBundles(shipped);
        // Repeats until the shipped bundles open: the player closes the message, the manager
        // restarts, and opening is tried again.
        while (shipped.State == PreloadState.ErrorOnStart)
        {
            UI.ServerScreen.OpenDamagedInstallation();
            yield return Wait.Until(static () => !UI.ServerScreen.IsOpen());
            shipped.Restart();
            yield return OpenShippedBundles(shipped);
        }

        // Login needs the three data bundles and the texts. If even one of the four isn't held,
        // the content lists are fetched instead.
        if (!s_DataBundles.Append(LocUtil.BUNDLE_NAME).All(shipped.IsBundleHeld))
            yield return InitializeABM();
        Log.Info("[GameFlowManager] Hotfix: Streaming assets initialized");
    }

    /// <summary>
    /// Opening has two phases. Finishing may begin once the preload has left InProgress, and the
    /// second wait also ends on an error, which the caller's loop handles.
    /// </summary>
    private static IEnumerator OpenShippedBundles(StreamingBundlesManager shipped)
    {
        shipped.StartPreloadingStreamingAssetBundles();
        yield return LongWait.For(() => shipped.State != PreloadState.InProgress, static () => "the shipped bundles");
        shipped.FinishPreloadingStreamingAssetBundles();
        yield return LongWait.For(
            () => StreamingBundlesManager.EnabledAndReady() || shipped.State == PreloadState.ErrorOnStart, static () => "the shipped bundles");
    }

    private IEnumerator InitializeABMInternal()
    {
        Log.Info("[GameFlowManager] Hotfix: Use asset bundles");
        yield return InitializeABM();
        ulong size = ABMs.GetTotalDownloadSize();
        Log.Info($"[GameFlowManager] Hotfix: Check if we should show download warning for {UIUtil.BytesToString(size)}");
        // The compound assignment keeps an earlier yes, for example the one given during the
        // tutorial.
        m_DLWarningAccepted |= IsContentOnThisMachine();
        if (!m_DLWarningAccepted && size > 0)
        {
            m_DLWarningShown = true;
            UI.ServerScreen.OpenDLWarning(size, DownloadWarningStep.AcceptedDownload, AcceptDownload, null);
            yield return Wait.Until(static () => !UI.ServerScreen.IsOpen());
            // Closing the dialog doesn't tell which button was used; the field does, since
            // AcceptDownload sets it. After a refusal the download state is reset and the shipped
            // content is used.
            if (!m_DLWarningAccepted)
            {
                Log.Info("[GameFlowManager] Hotfix: Abort ABM initialization, replay big battle");
                ABMs.Reset();
                yield return InitializeStreamingBundles();
                yield break;
            }
        }

        // Compares what is missing with the whole: of 1000 MB, 950 missing exceeds 900 and shows
        // the story, while 850 missing doesn't.
        if (size > ABMs.GetTotalSize() * NOTHING_INSTALLED)
            LoadingScreen.ShowStory();

        Log.Info("[GameFlowManager] Hotfix: ABM initialized");
    }

    /// <summary>A local server provides the content without a network.</summary>
    public static bool IsContentOnThisMachine() => !BraskDebugOptions.SimulateRemoteContent.IsSet()
        && Uri.TryCreate(EndpointManager.CurrentEndpoint?.AssetBundleLocation, UriKind.Absolute, out Uri? location) && location.IsLoopback;

    private void AcceptDownload()
    {
        Log.Info("[GameFlowManager] Hotfix: Download accepted");
        m_DLWarningAccepted = true;
    }
}
