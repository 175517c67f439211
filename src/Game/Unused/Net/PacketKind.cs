namespace Ironvale.Game.SocketServer;

/// <summary>
/// The first byte of a datagram. It is followed by the 8-byte connection id and the kind's own data. All numbers are little-endian.
/// </summary>
/// <remarks>Unused: no feature connects to a room server.</remarks>
internal enum PacketKind : byte
{
    /// <summary>The key as text; repeated until acknowledged.</summary>
    Hello,
    Welcome,

    /// <summary>One byte for the reason, then an optional message from the closing side.</summary>
    Bye,

    /// <summary>A 4-byte sequence number, a flag that is 1 for the last fragment, and a fragment of a message.</summary>
    Piece,

    /// <summary>Acknowledgement: the sequence number of the next missing fragment.</summary>
    Next,

    /// <summary>A timestamp, which is echoed back.</summary>
    Ping,
    Pong,

    /// <summary>A whole unreliable message.</summary>
    Loose,
}
