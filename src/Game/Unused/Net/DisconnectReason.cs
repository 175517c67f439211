namespace Ironvale.Game.SocketServer;

/// <summary>Why a connection ended.</summary>
/// <remarks>Unused: no feature connects to a room server.</remarks>
public enum DisconnectReason
{
    /// <summary>The remote host did not respond.</summary>
    ConnectionFailed,

    /// <summary>The remote host rejected the key.</summary>
    Rejected,

    /// <summary>Nothing was received for too long.</summary>
    Timeout,
    ClosedThere,
    ClosedHere,
}
