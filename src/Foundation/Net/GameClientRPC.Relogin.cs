namespace Ironvale.Game;

/// <summary>
/// Keeps the session alive, and has the player log in again when it can't be continued: after a long absence, or when the clock has jumped.
/// </summary>
public sealed partial class GameClientRPC
{
    /// <summary>
    /// In seconds; smaller corrections of this computer's clock are routine. Forward, there is little room: the server refuses what the game
    /// reports more than 5 seconds early.
    /// </summary>
    private const float LARGEST_LEAD = 3, LARGEST_LAG = 60;

    /// <summary>Updated every frame: none run while the player is away, and a sleeping computer gives no notice.</summary>
    private readonly SafeStopwatch m_TimeBetweenFrames = new();

    /// <summary>Why the player must log in again as soon as the battle has been settled; null if they needn't.</summary>
    private string? m_ReasonForLogin;

    protected override void WhenEnabled() => PubNubManager.OnReconnected += CheckTime;

    protected override void WhenDisabled() => PubNubManager.OnReconnected -= CheckTime;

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
        CheckTimers(timeAway);
        CheckTime();
    }

    /// <summary>When the clock is set back, all timers run that much longer; a new login recalculates them.</summary>
    private void CheckTimers(float passed)
    {
        if (m_LoggedIn && passed < -LARGEST_LAG)
            m_ReasonForLogin = "The clock was set back";
    }

    private void CheckTime()
    {
        if (!m_LoggedIn)
            return;
        DateTime asked = ServerTime.UtcNow;
        Request(new RPCRequestResponse<GetTimeResponse>(Routes.DEV_GET_TIME, null, response => OnTimeReceived(response, asked)) { LogsEnabled = false });
    }

    /// <summary>
    /// If only this computer's clock has jumped, or only the server's, all timers are wrong: crates would open early, which the server charges for.
    /// </summary>
    private bool OnTimeReceived(GetTimeResponse response, DateTime asked)
    {
        if ((asked - ServerTime.TimestampToDateTime(response.time)).TotalSeconds > LARGEST_LEAD)
            LogInAgain("The clock is ahead of the server's");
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

    private void KeepAlive()
    {
        if (!m_LoggedIn)
            return;
        float idle = m_TimeSinceLastRequest.GetUpdatedElapsedTime();
        if (idle <= GlobalTunableDB.Instance.KeepAlivePeriod)
            return;
        var body = new KeepAliveRequest { sessionID = SessionID, userID = Played.UserID };
        Request(new RPCRequest(Routes.USER_KEEP_ALIVE, Json.Write(body)) { LogsEnabled = false });
    }
}
