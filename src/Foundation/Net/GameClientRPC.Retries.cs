namespace Ironvale.Game;

/// <summary>
/// How a lost connection is retried: the current request is sent again, 0, 1, 2, 4 and 8 seconds after the last attempt began, while the
/// others wait in the queue. Then the player must log in again, except from a battle, whose result would be lost: there, it is sent until the
/// server responds.
/// </summary>
public sealed partial class GameClientRPC
{
    public const int MAX_RETRY = 5;

    /// <summary>The attempts of the current request after the first.</summary>
    private int m_RequestCount;

    /// <summary>The current request has failed and will be sent again.</summary>
    private bool m_IsRetryDue;

    /// <summary>When the current request may be sent again, by <see cref="Time.RealNow"/>.</summary>
    private double m_EarliestRetry;

    /// <summary>Whether the player is in a battle that must not be covered. Set by the game.</summary>
    public static Func<bool> IsFighting { get; set; } = null!;

    /// <returns>False if the request has failed for good.</returns>
    private bool RetryLater(RPCRequestBase request, WebTransfer transfer)
    {
        if (request.ErrorType != ErrorType.Network)
            return false;
        if (m_RequestCount < MAX_RETRY || (Modes.InBattle && IsServerSilent(transfer)))
        {
            Log.Warning($"[GameClientRPC] Requeuing message {m_RequestCount}");
            request.Reset();
            m_IsRetryDue = true;
            if (Modes.InBattle)
                NotifyWaitingPlayer();
            return true;
        }

        if (request.IgnoreErrors || EndpointManager.EmbeddedServer?.FindFullDisk() is not { } fullDisk)
            return false;
        WaitForRoom(request, fullDisk);
        return true;
    }

    /// <summary>
    /// Covers the screen during a long wait: after a battle there is nothing to see until the server has responded to its result, and none
    /// should begin without a server.
    /// </summary>
    private void NotifyWaitingPlayer()
    {
        bool isLong = m_RequestCount >= MAX_RETRY || m_RequestTimer.GetUpdatedElapsedTime() >= REQUEST_TIMEOUT;
        if (!isLong || IsFighting() || UI.ServerScreen.IsOpen())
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

    /// <summary>
    /// The seconds from one attempt to the next: 0, 1, 2, 4 and 8. Together they outlast a restart of the server, or a network that is slow
    /// to return. All further attempts are 8 seconds apart.
    /// </summary>
    private static int GetRetryPause(int retries) => retries == 0 ? 0 : 1 << Math.Min(retries - 1, 3);

    /// <summary>False for an error that another attempt would only repeat. A proxy answers in place of a server that is down.</summary>
    private static bool IsServerSilent(WebTransfer transfer) => transfer.Status is 0 or 502 or 503 or 504;
}
