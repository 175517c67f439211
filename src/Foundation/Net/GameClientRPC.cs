/*
 * Moves each request from Request to its outcome. Request posts at once when nothing is under way
 * and queues otherwise; EachFrame then polls the transfer, starts a retry that is due, or sends
 * the next queued request. Only when none of that is left does it turn to a new login or
 * KeepAlive. A request that waits for its retry still occupies the connection, so later ones can't
 * overtake it. Initialize must supply the server URL before the first request, and OnLogin the
 * session and key that later posts use.
 */
namespace Ironvale.Game;

/// <summary>
/// The single connection to the game server: sends one request at a time, in order. After a permanent failure, the player must log in
/// again.
/// </summary>
public sealed partial class GameClientRPC : Singleton<GameClientRPC>
{
    public const int INVALID_ID = -1;
    public const float REQUEST_TIMEOUT = 10;

    /// <summary>
    /// Incremented before use, so the first number after a reset is 1. Requests with default
    /// encryption take none.
    /// </summary>
    private static int s_MsgID;

    private readonly List<RPCRequestBase> m_QueuedRequests = [];
    private readonly SafeStopwatch m_RequestTimer = new();
    private readonly SafeStopwatch m_TimeSinceLastRequest = new();
    private readonly Dictionary<string, string> m_FormData = [];

    private string m_GameServerURL = "";
    /// <summary>
    /// Neither UpdateCurrent nor Deactivate clears this, so it may still hold a finished request.
    /// Read it as the current one only while IsBusy is true, as IsPending does.
    /// </summary>
    private RPCRequestBase? m_CurrentRequest;
    private WebTransfer? m_Transfer;
    private bool m_LoggedIn;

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

    /// <summary>
    /// Between two attempts there is no transfer, but the failed request still holds its place, so
    /// the retry flag counts as busy too.
    /// </summary>
    public bool IsBusy => m_Transfer != null || m_IsRetryDue;

    /// <summary>Responses are handled before the game updates.</summary>
    public override int Order => -900;

    /// <summary>In seconds; currently the same for every path.</summary>
    public static float GetTimeout(string path) => REQUEST_TIMEOUT;

    /// <summary>
    /// Post joins the URL and the request path without a separator. The trailing slash is removed
    /// here, so each path must begin with one.
    /// </summary>
    public void Initialize(string gameServer) => m_GameServerURL = gameServer.TrimEnd('/');

    /// <summary>
    /// Takes effect for requests posted from now on: they carry the session header, and those
    /// without default encryption use the new key.
    /// </summary>
    public void OnLogin(string sessionID, string newEncryptionKey)
    {
        SessionID = sessionID;
        EncryptionKey = newEncryptionKey;
        m_TimeSinceLastRequest.Reset();
        m_LoggedIn = true;
    }

    /// <summary>
    /// While the client is inactive, the request is dropped with a warning only; its error callback
    /// does not run.
    /// </summary>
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
            // UpdateCurrent compares this field with its own transfer after the handlers have run.
            // Clearing it here tells it that the request was dropped and must not be retried or
            // reported.
            m_Transfer = null;
            m_IsRetryDue = false;
        }

        if (m_QueuedRequests.Count > 0)
            text += $"\n clear {m_QueuedRequests.Count} queued requests";
        m_QueuedRequests.Clear();
        Log.Info(text);
    }

    /// <summary>
    /// Deactivates first, so nothing is sent while the screen is open; Activate must be called
    /// before requests are accepted again. Only a network error leads straight to the login, other
    /// errors go through the content fetch.
    /// </summary>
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
        // Updated even while inactive, so that the first frame after Activate measures one frame
        // and not the whole inactive period.
        m_TimeBetweenFrames.Update();
        if (!IsActive)
            return;

        // The computer has slept, or its clock was set forward.
        if (m_TimeBetweenFrames.DeltaTime > LARGEST_LEAD)
            CheckTime();
        CheckTimers(m_TimeBetweenFrames.DeltaTime);
        if (m_Transfer != null)
            UpdateCurrent(m_Transfer);
        // Runs after UpdateCurrent, so a failure found in this frame can be retried in the same
        // frame if its pause is already over.
        if (m_IsRetryDue && Time.RealNow >= m_EarliestRetry)
            Send(m_CurrentRequest!, isRetry: true);

        // A failed request or a handler may have deactivated the client.
        if (IsBusy || !IsActive)
            return;

        // The queue goes first. A required login waits until the queue is empty and no battle is
        // running; during a battle, KeepAlive runs in its place.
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

    private void QueueRequest(RPCRequestBase request)
    {
        // Both requests must have the flag and the same path. The new one joins the end of the
        // queue instead of taking the old one's place, and a request already sent is left alone.
        if (request.ReplacesQueued)
            m_QueuedRequests.RemoveAll(queued => queued.ReplacesQueued && queued.RequestPath == request.RequestPath);
        if (request.LogsEnabled)
        {
            IEnumerable<string?> waiting = m_QueuedRequests.Select(static queued => queued.RequestPath).Prepend(m_CurrentRequest?.RequestPath);
            // The 2 stands for the current request and the new one, which is added below: with
            // three waiting, the log says 5.
            Log.Info($"[GameClientRPC] Queueing request : {request.RequestPath} count: {m_QueuedRequests.Count + 2}\n{string.Join('\n', waiting)}");
        }

        m_QueuedRequests.Add(request);
    }

    private void Send(RPCRequestBase request, bool isRetry)
    {
        // A retry already has its number and skips this, so its body stays the same as in the
        // first attempt.
        if (!request.HasMessageNumber)
            request.AddMessageNumberToRequestJson(++s_MsgID);
        m_RequestTimer.Reset();
        // Counts retries, not attempts: 0 for the first sending, 1 for the first retry.
        // GetRetryPause below depends on the new value.
        m_RequestCount = isRetry ? m_RequestCount + 1 : 0;
        m_IsRetryDue = false;
        // Set here, the pause counts from the sending and not from the failure: with a pause of 4
        // seconds, an attempt that fails after 1 second leaves 3 to wait.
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
        // Only a request with default encryption can still have an empty body here, because adding
        // a message number always creates one.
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

        // The key is read before any handler runs. A login handler that calls OnLogin therefore
        // changes the key for later requests, not for the response being decoded. A transfer
        // aborted above also comes through here and ends as an error.
        request.Complete(transfer, EncryptionKey);
        // Handlers may have deactivated and reactivated the client.
        if (m_Transfer != transfer)
            return;
        m_Transfer = null;
        // A failure goes to RetryLater first. If that declines, IgnoreErrors decides between the
        // reset prompt and ending quietly, after which the queue moves on.
        if (request.IsSuccess)
            UI.ServerScreen.Withdraw(TryNow);
        else if (!RetryLater(request, transfer) && !request.IgnoreErrors)
            GiveUp(request);
    }

    private void GiveUp(RPCRequestBase request)
    {
        Log.Error($"[GameClientRPC] {request.RequestPath} FAILED, resetting game state");
        PromptForReset(request.ErrorType);
        // Decode sets these flags when a response can't be decrypted. The explanation follows
        // PromptForReset because that call opens the screen.
        if (request.HasWrongKey)
            UI.ServerScreen.ExplainWrongKey();
        else if (request.HasLostSession)
            UI.ServerScreen.ExplainLostSession();
    }
}
