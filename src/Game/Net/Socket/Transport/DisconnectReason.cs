namespace Ironvale.Game.SocketServer;

/// <summary>Why a connection ended.</summary>
public enum DisconnectReason
{
    /// <summary>Nobody answered.</summary>
    ConnectionFailed,

    /// <summary>The other side did not know the key.</summary>
    Rejected,

    /// <summary>Nothing was heard for too long.</summary>
    Timeout,
    ClosedThere,
    ClosedHere,
}
