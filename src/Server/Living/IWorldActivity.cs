namespace Ironvale.Server;

/// <summary>
/// A feature that acts as time passes, without a request. <see cref="WorldTick"/> discovers every implementation. Each method must work
/// out all that is due by now in closed form and be safe to repeat: the last call may have been a second or a month ago.
/// </summary>
internal interface IWorldActivity
{
    /// <summary>The game time between two ticks, in seconds.</summary>
    int Interval => WorldTick.INTERVAL;

    /// <summary>Updates what belongs to no single player. Runs at every tick, the first of which precedes all requests.</summary>
    void Tick(Transaction data, long now)
    {
    }

    /// <summary>Runs at every tick for each connected player. The request has no body; its player is saved afterwards.</summary>
    void TickPlayer(Request request)
    {
    }

    /// <summary>Runs at login, before the response is built. The request has no body; its player is saved afterwards.</summary>
    /// <param name="lastSeen">The time of the player's last request; 0 for a new account.</param>
    void LogIn(Request request, long lastSeen)
    {
    }
}
