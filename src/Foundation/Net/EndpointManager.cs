using System.Collections;
using System.Globalization;

namespace Ironvale.Game;

/// <summary>
/// Fetches the addresses of the game server and the content, and whether the game is available. It keeps polling while the game runs and
/// notifies the player of changes when no menu is open.
/// </summary>
public sealed class EndpointManager : Singleton<EndpointManager>
{
    public const string RELOAD_MESSAGE_TYPE = "reload-endpoints";

    /// <summary>Seconds without an open menu before a notice is shown.</summary>
    private const float QUIET_SECONDS = 1;

    private RoutineHandle? m_Fetching;
    private RoutineHandle? m_Polling;
    private RoutineHandle? m_TimedOverride;
    private RoutineHandle? m_Notice;

    static EndpointManager() => Host.OnReset(static () =>
    {
        CurrentEndpoint = null;
        EmbeddedServer = null;
    });

    /// <summary>Null before the first response. May change, so don't cache it.</summary>
    public static Endpoint? CurrentEndpoint { get; private set; }

    /// <summary>
    /// Also valid while the endpoint is being refetched: requests continue meanwhile and must not fall back to plain text.
    /// </summary>
    public static bool UsesEncryption => CurrentEndpoint?.UseEncryption ?? GameClientRPC.DefaultEncryptionKey.Length > 0;

    /// <summary>The server's endpoints folder, ending in "/endpoints/"; an embedded server sets it shortly after startup.</summary>
    public static string EndpointURL { get; set; } = "";

    /// <summary>Null on a shared server.</summary>
    public static IEmbeddedServer? EmbeddedServer { get; set; }

    /// <summary>Needed before any endpoint is known, so these pages are hosted next to the endpoints.</summary>
    public static string PrivacyPage => CurrentEndpoint?.PrivacyPolicyURL ?? PageBesideEndpoints("privacy");

    public static string TermsPage => CurrentEndpoint?.TermsURL ?? PageBesideEndpoints("terms");

    public static string HelpPage => PageBesideEndpoints("help");

    /// <summary>Requests the state of the game from the server. Set by the game.</summary>
    public static Action<Action<GameStatus>> GetGameStatus { get; set; } = null!;

    public bool Initialized { get; private set; }

    public bool TimedOverrideActive => m_TimedOverride is { Running: true };

    public void Initialize()
    {
        CleanUp();
        PubNubManager.Instance.RegisterHandler<PubNubEndpoint>(RELOAD_MESSAGE_TYPE, OnReloadMessageReceived);
        InitializeEndpoint();
    }

    public void CleanUp()
    {
        StopPolling();
        m_Notice?.Stop();
        Initialized = false;
        CurrentEndpoint = null;
        PubNubManager.Instance.DeregisterHandler(RELOAD_MESSAGE_TYPE);
    }

    public void InitializeEndpoint()
    {
        m_Fetching?.Stop();
        if (EmbeddedServer?.Failure != null)
            EmbeddedServer.Start();
        m_Fetching = Run(Fetch(OnInitialized, OnInitializeFailed));
    }

    public static string GetEndpointURL()
    {
        SettingsData settings = SettingsData.Instance!;
        string environment = settings.GetBuildEnv();
        string type = settings.GetBuildType();
        int number = settings.GetTeamCityBuildNum();

        string folder = (environment.Length > 0 ? environment + "/" : "") + (number != 0 ? $"v{number}/" : "");
        string file = (type, environment) switch
        {
            ("", _) => "debug",
            (_, "") => type,
            _ => $"{type}-{environment}",
        };
        string time = (ServerTime.UtcNow - ServerTime.Epoch).TotalSeconds.ToString(CultureInfo.InvariantCulture);
        return $"{EndpointURL}{folder}{file}-{App.Platform.ToLowerInvariant()}.json?ts={time}";
    }

    /// <summary>-1 without an endpoint, 0 for "latest", else the number at the end of the bundle location.</summary>
    public static int GetBundleVersionFromEndpoint(Endpoint? endpoint)
    {
        if (endpoint == null)
            return -1;
        string location = endpoint.AssetBundleLocation;
        if (location.Contains("latest", StringComparison.Ordinal))
            return 0;
        int start = location.IndexOf("/v", StringComparison.Ordinal);
        return start >= 0 && int.TryParse(location.AsSpan(start + 2), NumberStyles.None, CultureInfo.InvariantCulture, out int version)
            ? version
            : 0;
    }

    public static int GetBundleVersionFromCurrentEndpoint() => GetBundleVersionFromEndpoint(CurrentEndpoint);

    public static string GetBundleUrlWithoutVersion(string location) => location[..(location.LastIndexOf('/') + 1)];

    /// <summary>Compares a fetched endpoint with the current one and notifies the player if necessary.</summary>
    public void HandleEndpointReceived(Endpoint endpoint, bool showAtOnce)
    {
        if (endpoint.ELogs)
            TurnOnErrorLogs();

        if (endpoint.MaintenanceMode)
            ShowMaintenanceModePopup();
        else if (endpoint.VersionExpired)
            Show(ShowVersionExpiredPopup, showAtOnce);
        else if (endpoint.AssetBundleLocation != CurrentEndpoint?.AssetBundleLocation)
            Show(ShowAssetBundlePopup, showAtOnce);
        else if (!TimedOverrideActive)
            StartPolling();
    }

    public void StartPolling()
    {
        m_Polling?.Stop();
        Log.Info("[EndpointManager] Start polling");
        m_Polling = Run(Poll());
    }

    public void StopPolling()
    {
        if (m_Polling == null)
            return;
        m_Polling.Stop();
        m_Polling = null;
        Log.Info("[EndpointManager] Stop polling");
    }

    public static void ShowMaintenanceModePopup() => Notify("MaintenanceMode", dismissable: true, ReloadContent);

    public static void ShowVersionExpiredPopup() =>
        Notify("VersionExpired", dismissable: false, static () => App.OpenUrl(CurrentEndpoint?.StorePageURL ?? ""));

    public static void ShowAssetBundlePopup() => Notify("NewAssets", dismissable: true, ReloadContent);

    private static string PageBesideEndpoints(string page) => EndpointURL.Replace("/endpoints/", $"/pages/{page}");

    private static void ReloadContent() => Modes.Force(GameMode.Hotfix);

    private static void Notify(string text, bool dismissable, Action onConfirm)
    {
        UI.ConfirmationScreen.Instance?.Open(new UI.ConfirmationInfo
        {
            LocalizedTitleText = LocUtil.Localize($"Text_UI_{text}_Title"),
            LocalizedDescriptionText = LocUtil.Localize($"Text_UI_{text}_Description"),
            LocalizedConfirmButtonText = LocUtil.Localize("Text_BTN_Accept"),
            ShowCancelButton = false,
            ShowCloseButtons = false,
            Dismissable = dismissable,
            ConfirmButtonCallback = onConfirm,
        });
        GameClientRPC.Instance?.Deactivate();
    }

    private void Show(Action popup, bool atOnce)
    {
        m_Notice?.Stop();
        if (atOnce)
            popup();
        else
            m_Notice = Run(ShowAtQuietMoment(popup));
    }

    private static void TurnOnErrorLogs()
    {
        SettingsData settings = SettingsData.Instance!;
        ELogs.Instance.Enable(
            settings.GetTeamCityBuildNum().ToString(CultureInfo.InvariantCulture),
            settings.GetSvnRevision().ToString(CultureInfo.InvariantCulture),
            settings.GetBuildType(),
            settings.GetBuildEnv());
        Log.Info("[EndpointManager] Turning on ELogs from endpoint");
    }

    /// <param name="onSuccess">Gets the endpoint with the addresses at which the game can reach it.</param>
    /// <param name="onFailure">Gets what explains the failure to the player, if that is known.</param>
    private static IEnumerator Fetch(Action<Endpoint> onSuccess, Action<Action?> onFailure)
    {
        double end = Time.RealNow + GameClientRPC.REQUEST_TIMEOUT;
        yield return Wait.Until(() => EndpointURL.Length > 0 || EmbeddedServer?.Failure != null || Time.RealNow > end);
        if (EndpointURL.Length == 0)
        {
            Log.Error("[EndpointManager] The embedded server has not started");
            onFailure(null);
            yield break;
        }

        string address = GetEndpointURL();
        Log.Info($"[EndpointManager] Downloading endpoint file: {address}");
        WebTransfer transfer = WebTransfer.Get(address).Send();
        end = Time.RealNow + GameClientRPC.REQUEST_TIMEOUT;
        yield return Wait.Until(() => transfer.Done || Time.RealNow > end);
        transfer.Abort();
        if (transfer.NetworkError || transfer.HttpError)
        {
            Log.Error($"[EndpointManager] Failed to download endpoint file: {transfer.ErrorText}");
            onFailure(transfer.IsUntrusted ? () => UI.ServerScreen.ExplainNoTrust(transfer.ErrorText) : null);
            yield break;
        }

        string text = transfer.Text;
        Log.Info($"[EndpointManager] Endpoint file contents: {text}");
        var endpoint = ServerJson.Read<Endpoint>(text);
        if (endpoint == null)
        {
            Log.Error($"[EndpointManager] Failed to deserialize endpoint json: {text}");
            onFailure(null);
            yield break;
        }

        // A man in the middle could otherwise switch encryption off and read the password from the next request.
        if (endpoint.UseEncryption != GameClientRPC.DefaultEncryptionKey.Length > 0)
        {
            Log.Error("[EndpointManager] Either the server has a key and the game has none, or the other way round");
            onFailure(UI.ServerScreen.ExplainWrongKey);
            yield break;
        }

        endpoint.PlaceOn(transfer.Address);
        Log.Info($"[EndpointManager] Asset bundle location: {endpoint.AssetBundleLocation}");
        Log.Info($"[EndpointManager] Game server url: {endpoint.GameServerLocation}");
        onSuccess(endpoint);
    }

    /// <param name="explain">Tells the player more than that there is no answer; null if there is nothing more to tell.</param>
    private void OnInitializeFailed(Action? explain)
    {
        if (EmbeddedServer?.Failure is { } reason)
            UI.ServerScreen.OpenFailedStart(reason, InitializeEndpoint);
        else
            UI.ServerScreen.Open(GameClientRPC.ErrorType.Network, InitializeEndpoint);
        explain?.Invoke();
    }

    private void OnInitialized(Endpoint endpoint)
    {
        if (EmbeddedServer?.TakeNotice() is { } notice)
        {
            UI.ServerScreen.OpenLostGame(notice, () => OnInitialized(endpoint));
            return;
        }

        CurrentEndpoint = endpoint;
        Host.Services.Server.Connect(endpoint.GameServerLocation);
        GameClientRPC.Instance?.Initialize(endpoint.GameServerLocation);
        GetGameStatus(OnReceivedGameStatusBeforeLogin);
    }

    private void OnReceivedGameStatusBeforeLogin(GameStatus status)
    {
        Endpoint? endpoint = CurrentEndpoint;
        if (endpoint == null)
            return;
        if (status.MaintenanceMode)
        {
            Log.Info("[EndpointManager] Maintenance mode is enabled");
            ShowMaintenanceModePopup();
            return;
        }

        if (endpoint.MaintenanceMode)
            endpoint.OverrideMaintenanceMode(false);
        TakeBundleVersion(endpoint, status.BundleVersion);
        HandleEndpointReceived(endpoint, showAtOnce: true);
        Initialized = true;
    }

    private void TakeBundleVersion(Endpoint endpoint, int version)
    {
        int known = GetBundleVersionFromEndpoint(endpoint);
        if (known <= 0 || version <= 0 || known == version)
            return;
        Log.Info($"[EndpointManager] Updating bundle version from {known} to {version}");
        endpoint.OverrideBundleLocation($"{GetBundleUrlWithoutVersion(endpoint.AssetBundleLocation)}v{version}");
        StopPolling();
        m_TimedOverride = Run(HoldPollingBack());
    }

    private IEnumerator HoldPollingBack()
    {
        yield return WaitPollingPeriod();
        m_TimedOverride = null;
        StartPolling();
    }

    private IEnumerator Poll()
    {
        yield return WaitPollingPeriod();
        yield return Fetch(endpoint => HandleEndpointReceived(endpoint, showAtOnce: false), _ => StartPolling());
    }

    private static IEnumerator WaitPollingPeriod()
    {
        yield return Wait.Until(static () => DBManager.IsDataAvailable);
        DateTime start = ServerTime.UtcNow;
        DateTime end = start.AddSeconds(GlobalTunableDB.Instance.EndpointPollingPeriod);
        Log.Info($"[EndpointManager] Waiting polling period, starting at {start:T}, ending at {end:T}");
        while (ServerTime.UtcNow < end)
            yield return null;
    }

    /// <summary>A message without an endpoint for this platform changes nothing.</summary>
    private void OnReloadMessageReceived(PubNubEndpoint message, DateTime time)
    {
        StopPolling();
        if (message.Endpoint is not { } endpoint || CurrentEndpoint is not { } current)
        {
            StartPolling();
            return;
        }

        endpoint.PlaceOn(new Uri(current.GameServerLocation));
        HandleEndpointReceived(endpoint, showAtOnce: false);
    }

    /// <summary>A notice during a mode change would drop the requests that the new mode waits for.</summary>
    private static IEnumerator ShowAtQuietMoment(Action popup)
    {
        for (float quiet = 0; quiet < QUIET_SECONDS;)
        {
            yield return null;
            bool isQuiet = Modes.Current is GameMode.Base or GameMode.WorldMap
                && !Modes.IsChanging
                && !UI.Util.IsAnyMenuOpenOrQueued();
            quiet = isQuiet ? quiet + Time.Step : 0;
        }

        popup();
    }
}
