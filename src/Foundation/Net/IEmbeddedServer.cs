namespace Ironvale.Game;

/// <summary>A game server that this program runs itself. It starts in the background.</summary>
public interface IEmbeddedServer
{
    /// <summary>Tells the player why the last start failed; null while the server starts or runs.</summary>
    string? Failure { get; }

    void Start();

    /// <summary>Tells the player that the disk is full, which keeps a running server from answering; null if there is room.</summary>
    string? FindFullDisk();

    /// <summary>Returns once what the player must know about their saved game; null if it is in order.</summary>
    string? TakeNotice();
}
