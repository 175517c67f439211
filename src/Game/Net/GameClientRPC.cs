using System.Collections;

namespace Ironvale.Game;

/// <summary>
/// The single connection to the game server: sends one request at a time, in order. Network failures are retried; a permanent failure
/// returns the player to the login, except from a battle, whose result would be lost.
/// </summary>
public sealed class GameClientRPC : Singleton<GameClientRPC>
{
    public const int INVALID_ID = -1;
    public const float REQUEST_TIMEOUT = 10;
    public const int MAX_RETRY = 5;

    /// <summary>
    /// In seconds; smaller corrections of this computer's clock are routine. Forward, there is little room: the server refuses what the game
    /// reports more than 5 seconds early.
    /// </summary>
    private const float LARGEST_LEAD = 3, LARGEST_LAG = 60;

    /// <summary>In seconds; files take longer than requests.</summary>
    private const float FILE_TIMEOUT = 60;

    private static int s_MsgID;

    private readonly List<RPCRequestBase> m_QueuedRequests = [];
    private readonly SafeStopwatch m_RequestTimer = new();
    private readonly SafeStopwatch m_TimeSinceLastRequest = new();

    /// <summary>Updated every frame: none run while the player is away, and a sleeping computer gives no notice.</summary>
    private readonly SafeStopwatch m_TimeBetweenFrames = new();

    private readonly Dictionary<string, string> m_FormData = [];

    private string m_GameServerURL = "";
    private RPCRequestBase? m_CurrentRequest;
    private WebTransfer? m_Transfer;
    private int m_RequestCount;
    private bool m_LoggedIn;

    /// <summary>The current request has failed; the others stay in the queue until it has been sent again.</summary>
    private bool m_IsRetryDue;

    /// <summary>When the current request may be sent again, by <see cref="Time.RealNow"/>.</summary>
    private double m_EarliestRetry;

    /// <summary>Why the player must log in again as soon as the battle has been settled; null if they needn't.</summary>
    private string? m_ReasonForLogin;

    static GameClientRPC() => Host.OnReset(static () => s_MsgID = 0);

    public enum ErrorType
    {
        None,
        Network,
        Server,
        Client,
        Connection,
        Exception,
    }

    /// <summary>Shared by game and server before login; set by the code that sets up the server.</summary>
    public static string DefaultEncryptionKey { get; set; } = "";

    public string EncryptionKey { get; private set; } = DefaultEncryptionKey;

    public string SessionID { get; private set; } = "";

    public bool IsActive { get; private set; } = true;

    public bool IsBusy => m_Transfer != null || m_IsRetryDue;

    /// <summary>Responses are handled before the game updates.</summary>
    public override int Order => -900;

    /// <summary>In seconds; currently the same for every path.</summary>
    public static float GetTimeout(string path) => REQUEST_TIMEOUT;

    public void Initialize(string gameServer) => m_GameServerURL = gameServer.TrimEnd('/');

    public void OnLogin(string sessionID, string newEncryptionKey)
    {
        SessionID = sessionID;
        EncryptionKey = newEncryptionKey;
        m_TimeSinceLastRequest.Reset();
        m_LoggedIn = true;
    }

    public void Request(RPCRequestBase request)
    {
        if (!IsActive)
            Log.Warning($"GameClientRPC.Request() Client is disabled, will NOT send request {request.RequestPath}");
        else if (IsBusy)
            QueueRequest(request);
        else
            Send(request, isRetry: false);
    }

    /// <summary>True if such a request is waiting for its turn.</summary>
    public bool IsQueued(string path) => m_QueuedRequests.Exists(request => request.RequestPath == path);

    /// <summary>True if such a request is waiting for its turn or for its response.</summary>
    public bool IsPending(string path) => IsQueued(path) || (IsBusy && m_CurrentRequest!.RequestPath == path);

    /// <summary>Sends form parts immediately, bypassing the queue; a failure only invokes the request's error callback.</summary>
    public void RequestIndependently<T>(RPCRequestForMultiPartFormSection<T>? request)
        where T : BaseServerResponse
    {
        if (request != null)
            Run(SendIndependentlyInternal(request));
    }

    public void TryDownLoadFile(string? url, string fileName, Action<byte[], string>? onComplete, Action<string>? onFailure) =>
        Run(DownloadFile(url, fileName, onComplete, onFailure));

    public void Activate()
    {
        Log.Info("[GameClientRPC] Activate");
        IsActive = true;
    }

    /// <summary>Drops all pending and queued requests without invoking their callbacks.</summary>
    public void Deactivate()
    {
        IsActive = false;
        m_LoggedIn = false;
        m_ReasonForLogin = null;
        string text = "[GameClientRPC] Deactivate";
        if (IsBusy)
        {
            text += $"\n abort request {m_CurrentRequest?.RequestPath}";
            m_Transfer?.Abort();
            m_Transfer = null;
            m_IsRetryDue = false;
        }

        if (m_QueuedRequests.Count > 0)
            text += $"\n clear {m_QueuedRequests.Count} queued requests";
        m_QueuedRequests.Clear();
        Log.Info(text);
    }

    public void PromptForReset(ErrorType error)
    {
        Deactivate();
        UI.ServerScreen.Open(error, error == ErrorType.Network ? ResetConnection : ResetContent);
    }

    public static void ResetConnection() => Modes.Force(GameMode.Login);

    /// <summary>Fetches the content again before the login. A server that was replaced may send what the old content lacks.</summary>
    public static void ResetContent() => Modes.Force(GameMode.Hotfix);

    protected override void EachFrame()
    {
        m_TimeBetweenFrames.Update();
        if (!IsActive)
            return;

        // The computer has slept, or its clock was set forward.
        if (m_LoggedIn && m_TimeBetweenFrames.DeltaTime > LARGEST_LEAD)
            CheckTime();
        if (m_Transfer != null)
            UpdateCurrent(m_Transfer);
        if (m_IsRetryDue && Time.RealNow >= m_EarliestRetry)
            Send(m_CurrentRequest!, isRetry: true);

        // A failed request or a handler may have deactivated the client.
        if (IsBusy || !IsActive)
            return;

        if (m_QueuedRequests.Count > 0)
        {
            RPCRequestBase next = m_QueuedRequests[0];
            m_QueuedRequests.RemoveAt(0);
            Send(next, isRetry: false);
        }
        else if (m_ReasonForLogin != null && !Modes.InBattle)
        {
            LogInAgain(m_ReasonForLogin);
        }
        else
        {
            KeepAlive();
        }
    }

    protected override void WhenAway(bool away)
    {
        if (away)
        {
            Log.Info("[GameClientRPC] Focus lost");
            return;
        }

        // Includes the time before this frame, in which the computer may have fallen asleep.
        float timeAway = m_TimeBetweenFrames.DeltaTime + m_TimeBetweenFrames.GetUpdatedDeltaTime();
        Log.Info($"[GameClientRPC] Refocused after {timeAway:F0}s");
        if (m_LoggedIn)
            ComeBack(timeAway);
    }

    private void ComeBack(float timeAway)
    {
        float limit = GlobalTunableDB.Instance.TimeToForceRelogin;
        if (timeAway > limit)
            LogInAgain($"Idle more than {limit:F0}s");
        if (m_LoggedIn)
            CheckTime();
    }

    private void CheckTime()
    {
        DateTime asked = ServerTime.UtcNow;
        Request(new RPCRequestResponse<GetTimeResponse>(Routes.DEV_GET_TIME, null, response => OnTimeReceived(response, asked)) { LogsEnabled = false });
    }

    /// <summary>If only this computer's clock has jumped, all timers are wrong: crates would open early, which the server charges for.</summary>
    private bool OnTimeReceived(GetTimeResponse response, DateTime asked)
    {
        if ((asked - ServerTime.TimestampToDateTime(response.time)).TotalSeconds > LARGEST_LEAD)
            LogInAgain("The clock was set forward");
        return ServerTime.UpdateTimeFromServerResponse(response);
    }

    /// <summary>A battle goes on first, or it would be lost without a result.</summary>
    private void LogInAgain(string reason)
    {
        if (Modes.InBattle)
        {
            m_ReasonForLogin = reason;
            return;
        }

        Log.Info($"[GameClientRPC] {reason}, relogging...");
        Deactivate();
        // A mode that is loading may be waiting for a response that will never arrive.
        Modes.Force(GameMode.Login);
    }

    private void QueueRequest(RPCRequestBase request)
    {
        if (request.ReplacesQueued)
            m_QueuedRequests.RemoveAll(queued => queued.ReplacesQueued && queued.RequestPath == request.RequestPath);
        if (request.LogsEnabled)
        {
            IEnumerable<string?> waiting = m_QueuedRequests.Select(static queued => queued.RequestPath).Prepend(m_CurrentRequest?.RequestPath);
            Log.Info($"[GameClientRPC] Queueing request : {request.RequestPath} count: {m_QueuedRequests.Count + 2}\n{string.Join('\n', waiting)}");
        }

        m_QueuedRequests.Add(request);
    }

    private void Send(RPCRequestBase request, bool isRetry)
    {
        if (!request.HasMessageNumber)
            request.AddMessageNumberToRequestJson(++s_MsgID);
        m_RequestTimer.Reset();
        m_RequestCount = isRetry ? m_RequestCount + 1 : 0;
        m_IsRetryDue = false;
        m_EarliestRetry = Time.RealNow + GetRetryPause(m_RequestCount);
        request.StartTime = Epoch.CurrentMilliseconds();
        m_TimeSinceLastRequest.Reset();
        m_CurrentRequest = request;
        m_Transfer = Post(request);
        if (request.LogsEnabled)
            Log.Info($"[GameClientRPC] Sending {request.RequestPath}");
    }

    private WebTransfer Post(RPCRequestBase request)
    {
        string body = Str.IsEmpty(request.RequestJson) ? "{}" : request.RequestJson!;
        if (EndpointManager.UsesEncryption)
            body = AesText.Encrypt(body, request.UseDefaultEncryption ? DefaultEncryptionKey : EncryptionKey);
        m_FormData["json"] = body;
        WebTransfer transfer = WebTransfer.PostForm(m_GameServerURL + request.RequestPath, m_FormData);
        m_FormData.Clear();
        return WithSession(transfer).Send();
    }

    private WebTransfer WithSession(WebTransfer transfer) => m_LoggedIn ? transfer.Header("PHPSESSID", SessionID) : transfer;

    private void UpdateCurrent(WebTransfer transfer)
    {
        RPCRequestBase request = m_CurrentRequest!;
        if (!transfer.Done)
        {
            float elapsed = m_RequestTimer.GetUpdatedElapsedTime();
            if (elapsed < GetTimeout(request.RequestPath))
                return;
            Log.Error($"[GameClientRPC] {request.RequestPath} timed out in {elapsed:F1}s, aborting...");
            transfer.Abort();
        }

        request.Complete(transfer, EncryptionKey);
        // Handlers may have deactivated and reactivated the client.
        if (m_Transfer != transfer)
            return;
        m_Transfer = null;
        if (request.IsSuccess)
            UI.ServerScreen.Withdraw(TryNow);
        if (request.ErrorType == ErrorType.Network && (m_RequestCount < MAX_RETRY || (Modes.InBattle && IsServerSilent(transfer))))
        {
            Log.Warning($"[GameClientRPC] Requeuing message {m_RequestCount}");
            request.Reset();
            m_IsRetryDue = true;
            if (Modes.InBattle)
                NotifyWaitingPlayer();
        }
        else if (request is { ErrorType: ErrorType.Network, IgnoreErrors: false } && EndpointManager.EmbeddedServer?.FindFullDisk() is { } fullDisk)
        {
            WaitForRoom(request, fullDisk);
        }
        else if (!request.IsSuccess && !request.IgnoreErrors)
        {
            Log.Error($"[GameClientRPC] {request.RequestPath} FAILED, resetting game state");
            PromptForReset(request.ErrorType);
            if (request.HasWrongKey)
                UI.ServerScreen.ExplainWrongKey();
            else if (request.HasLostSession)
                UI.ServerScreen.ExplainLostSession();
        }
    }

    /// <summary>
    /// After a battle there is nothing to see until its result has been answered, and none should begin without a server. A battle that goes
    /// on must not be covered.
    /// </summary>
    private void NotifyWaitingPlayer()
    {
        bool isFighting = UI.BattleTimer.Get() != null && VictoryConditions.Get() is { Ending: BattleEnding.None } && !Modes.IsChanging;
        bool isLong = m_RequestCount >= MAX_RETRY || m_RequestTimer.GetUpdatedElapsedTime() >= REQUEST_TIMEOUT;
        if (!isLong || isFighting || UI.ServerScreen.IsOpen())
            return;
        if (EndpointManager.EmbeddedServer?.FindFullDisk() is { } fullDisk)
            UI.ServerScreen.OpenFullDisk(fullDisk, TryNow);
        else
            UI.ServerScreen.Open(ErrorType.Network, TryNow);
    }

    /// <summary>Sends the request again when the player has made room, so that nothing is lost, such as the result of a battle.</summary>
    private void WaitForRoom(RPCRequestBase request, string fullDisk)
    {
        request.Reset();
        m_IsRetryDue = true;
        m_EarliestRetry = double.MaxValue;
        UI.ServerScreen.OpenFullDisk(fullDisk, TryNow);
    }

    private void TryNow() => m_EarliestRetry = 0;

    private void KeepAlive()
    {
        if (!m_LoggedIn)
            return;
        float idle = m_TimeSinceLastRequest.GetUpdatedElapsedTime();
        if (idle < -LARGEST_LAG)
        {
            // All timers would run that much longer; a new login recalculates them.
            LogInAgain("The clock was set back");
            return;
        }

        if (idle <= GlobalTunableDB.Instance.KeepAlivePeriod)
            return;
        var body = new KeepAliveRequest { sessionID = SessionID, userID = Played.UserID };
        Request(new RPCRequest(Routes.USER_KEEP_ALIVE, ServerInterface.BuildJson(body)) { LogsEnabled = false });
    }

    private IEnumerator SendIndependentlyInternal<T>(RPCRequestForMultiPartFormSection<T> request)
        where T : BaseServerResponse
    {
        WebTransfer transfer = WithSession(WebTransfer.PostParts(m_GameServerURL + request.RequestPath, request.RequestData)).Send();
        request.StartTime = Epoch.CurrentMilliseconds();
        yield return WaitForFile(transfer);
        if (request.LogsEnabled)
            Log.Info($"[GameClientRPC] SendIndependentlyInternal {request.RequestPath}");
        request.Complete(transfer, EncryptionKey);
    }

    private static IEnumerator DownloadFile(string? url, string fileName, Action<byte[], string>? onComplete, Action<string>? onFailure)
    {
        // The URL comes from the server, so only web addresses are accepted.
        if (!IsWebAddress(url))
        {
            Log.Error(Str.IsEmpty(url) ? "Failed to download file : URL is null or empty" : $"Failed to download file / URL : {url} ");
            onFailure?.Invoke(fileName);
            yield break;
        }

        Log.Info($"Try to download a file / URL : {url}");
        WebTransfer transfer = WebTransfer.Get(url!).Send();
        yield return WaitForFile(transfer);
        if (transfer.NetworkError || transfer.HttpError)
        {
            Log.Error($"Failed to download file / URL : {url} / Error : {transfer.ErrorText}");
            onFailure?.Invoke(fileName);
        }
        else
        {
            onComplete?.Invoke(transfer.Bytes, fileName);
        }
    }

    private static IEnumerator WaitForFile(WebTransfer transfer)
    {
        var timer = new SafeStopwatch();
        yield return Wait.Until(() => transfer.Done || timer.GetUpdatedElapsedTime() >= FILE_TIMEOUT);
        transfer.Abort();
    }

    /// <summary>
    /// The seconds from one attempt to the next: 0, 1, 2, 4 and 8. Together they outlast a restart of the server, or a network that is slow
    /// to return. All further attempts are 8 seconds apart.
    /// </summary>
    private static int GetRetryPause(int retries) => retries == 0 ? 0 : 1 << Math.Min(retries - 1, 3);

    /// <summary>False for an error that another attempt would only repeat. A proxy answers in place of a server that is down.</summary>
    private static bool IsServerSilent(WebTransfer transfer) => transfer.Status is 0 or 502 or 503 or 504;

    private static bool IsWebAddress(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out Uri? address) && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps);
}
