namespace Ironvale.Server;

/// <summary>A game request being handled. Changes to the player and the data are committed before the response is sent.</summary>
internal sealed class Request(Transaction data, Player player, Fields body, long now)
{
    public Transaction Data => data;
    public Player Player => player;
    public Fields Body => body;

    /// <summary>Whole seconds since 1970, constant for the whole request.</summary>
    public long Now => now;

    /// <summary>The player's language.</summary>
    public string Language { get; init; } = "";

    /// <summary>Only set for uploads.</summary>
    public ReplayFile? Replay { get; init; }
}
