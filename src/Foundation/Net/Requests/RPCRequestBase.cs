namespace Ironvale.Game;

/// <summary>Base class for requests to the game server: the path and body, the outcome, and the callbacks.</summary>
public abstract class RPCRequestBase(string path, string? json, Action<GameClientRPC.ErrorType>? onError)
{
    /// <summary>The response's balances include these bookings and no later ones, whenever it is sent.</summary>
    private readonly long[] m_Bookings = GetWallet().GetBookings();

    private int m_ID = GameClientRPC.INVALID_ID;

    /// <summary>Set by the game.</summary>
    public static Func<IBookings> GetWallet { get; set; } = null!;

    public string RequestPath => path;

    public string? RequestJson { get; private set; } = json;

    /// <summary>Builds the body when the request is first sent, for one that needs the response to an earlier request.</summary>
    public Func<string>? BuildJsonLate { get; init; }

    public string? ResponseJson { get; private set; }

    public GameClientRPC.ErrorType ErrorType { get; private set; }

    public bool IsDone { get; private set; }

    public bool IsSuccess { get; private set; }

    /// <summary>The time of the latest attempt, in milliseconds since 1970.</summary>
    public double StartTime { get; set; }

    /// <summary>Encrypted with the key that is known before a login; such a request has no message number.</summary>
    public bool UseDefaultEncryption { get; set; }

    /// <summary>The server responded, but its key differs from the one the game was started with.</summary>
    public bool HasWrongKey { get; private set; }

    /// <summary>The server no longer knows the session: the account has logged in elsewhere.</summary>
    public bool HasLostSession { get; private set; }

    /// <summary>A permanent failure does not show the reset prompt.</summary>
    public bool IgnoreErrors { get; set; }

    public bool LogsEnabled { get; set; } = true;

    /// <summary>A request of this kind drops an earlier one that is still queued, which would bring nothing newer.</summary>
    public bool ReplacesQueued { get; init; }

    /// <summary>Ends the reservation of what the server charges for the request.</summary>
    public Action? ReleasePrice { get; init; }

    public bool HasMessageNumber => UseDefaultEncryption || m_ID != GameClientRPC.INVALID_ID;

    /// <summary>The number is kept across retries, so that the server can recognise a repeated request.</summary>
    public void AddMessageNumberToRequestJson(int number)
    {
        m_ID = number;
        RequestJson = BuildJsonLate?.Invoke() ?? RequestJson;
        if (Str.IsEmpty(RequestJson))
            RequestJson = $"{{\"msgNum\":{number}}}";
        else
            RequestJson = RequestJson!.Insert(RequestJson.IndexOf('{') + 1, $"\"msgNum\":{number}, ");
    }

    /// <summary>Prepares the request for a retry.</summary>
    public void Reset()
    {
        ErrorType = GameClientRPC.ErrorType.None;
        IsDone = false;
        IsSuccess = false;
    }

    public void HandleError(GameClientRPC.ErrorType error)
    {
        ErrorType = error;
        onError?.Invoke(error);
    }

    /// <summary>Extracts the response from a finished or aborted transfer.</summary>
    public bool Complete(WebTransfer transfer, string sessionKey)
    {
        IsDone = true;
        IsSuccess = false;
        if (!transfer.Done || transfer.NetworkError || transfer.HttpError)
        {
            Log.Error($"[RPCRequest] Complete {path}, errored: {transfer.NetworkError || transfer.HttpError}, "
                + $"error: {transfer.ErrorText}, response code {transfer.Status}");
            HandleError(GameClientRPC.ErrorType.Network);
            return false;
        }

        if (!Decode(transfer.Text.Trim(), sessionKey))
        {
            HandleError(GameClientRPC.ErrorType.Client);
            return false;
        }

        RecordRoundTrip();
        ReleasePrice?.Invoke();
        return IsSuccess = GetWallet().HandleResponse(m_Bookings, OnComplete);
    }

    public override string ToString() => $"[{GetType().Name}] {path}";

    /// <summary>Parses and validates the response.</summary>
    protected virtual bool OnComplete() => true;

    protected bool Fail(string reason)
    {
        Log.Error(reason);
        HandleError(GameClientRPC.ErrorType.Client);
        return false;
    }

    protected bool FailUnlessHandled(bool handled)
    {
        if (!handled)
            HandleError(GameClientRPC.ErrorType.Client);
        return handled;
    }

    /// <summary>A handler that throws must not crash the client; its request counts as failed.</summary>
    protected static bool Guarded(Func<bool> handler)
    {
        try
        {
            return handler();
        }
        catch (Exception problem)
        {
            Log.Error($"Caught error while handling response: {problem}");
            return false;
        }
    }

    private bool Decode(string text, string sessionKey)
    {
        string? json = text;
        if (text.Length > 0 && EndpointManager.UsesEncryption)
        {
            json = AesText.Decrypt(text, ReplyKey(sessionKey));
            if (json == null)
            {
                Log.Error($"[RPCRequest] {path} The response can't be decrypted, length {text.Length}");
                HasWrongKey = UseDefaultEncryption;
                HasLostSession = !UseDefaultEncryption && AesText.Decrypt(text, GameClientRPC.DefaultEncryptionKey) != null;
                return false;
            }
        }

        ResponseJson = json;
        if (json.Length > 0)
            return true;
        Log.Error($"[RPCRequest] {path} Response json is empty");
        return false;
    }

    private string ReplyKey(string sessionKey)
    {
        if (path != Routes.GAME_STATUS_GET_LIST)
            return UseDefaultEncryption ? GameClientRPC.DefaultEncryptionKey : sessionKey;
        Log.Info("[GameClientRPC] Forcing to use the default key");
        return GameClientRPC.DefaultEncryptionKey;
    }

    private void RecordRoundTrip()
    {
        if (!LogsEnabled)
            return;
        double roundTrip = Epoch.MillisecondsElapsed(StartTime);
        LagManager.AddTime(roundTrip);
        Log.Info($"[RPCRequest] {path} round trip: {roundTrip:F0} avg: {LagManager.AvgLag:F0}");
    }
}
