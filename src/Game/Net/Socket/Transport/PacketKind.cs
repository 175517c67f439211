namespace Ironvale.Game.SocketServer;

/// <summary>
/// The first byte of a datagram. The number of the connection follows, in 8 bytes; then what the kind needs. All
/// numbers are little-endian.
/// </summary>
internal enum PacketKind : byte
{
    /// <summary>The key as text; repeated until it is answered.</summary>
    Hello,
    Welcome,

    /// <summary>The reason in a byte, then whatever the closing side wants to say.</summary>
    Bye,

    /// <summary>A number in 4 bytes, 1 when the message ends here, and a piece of it.</summary>
    Piece,

    /// <summary>The number of the next piece that is missing.</summary>
    Next,

    /// <summary>A time, which comes back as it is.</summary>
    Ping,
    Pong,

    /// <summary>A whole message that may get lost.</summary>
    Loose,
}
