namespace Ironvale.Server;

/// <summary>A game request while it is answered. Changes to the player and to the data last when the answer is given.</summary>
internal sealed class Request(Transaction data, Player player, Fields body, long now)
{
    public Transaction Data => data;
    public Player Player => player;
    public Fields Body => body;

    /// <summary>Whole seconds since 1970, the same for everything that this request does.</summary>
    public long Now => now;
}
