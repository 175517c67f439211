namespace Ironvale.Server;

/// <summary>A game request while it is answered. Changes to the player and to the data last when the answer is given.</summary>
internal sealed class Request(Transaction data, Player player, Fields body, long now)
{
    public Transaction Data => data;
    public Player Player => player;
    public Fields Body => body;

    /// <summary>Whole seconds since 1970, the same for everything that this request does.</summary>
    public long Now => now;

    /// <summary>The language in which the player reads.</summary>
    public string Language { get; init; } = "";

    /// <summary>By which the player reached the server.</summary>
    public string Address { get; init; } = "";

    /// <summary>Only an upload brings one.</summary>
    public byte[]? File { get; init; }
}
