/*
 * Turns datagrams into a stream of whole messages for one connection. Send cuts a message into
 * pieces that wait in m_Waiting; SendWaiting moves them to m_OnTheWay as the window allows, and
 * Update resends them until a Next packet lets Forget drop them. On arrival, TakePiece joins the
 * pieces in m_Message and queues each finished message as a host event. An outgoing peer repeats
 * its hello until a packet comes back, and only then sends pieces. UdpHost calls Take and Update
 * from its worker thread.
 */
using System.Buffers.Binary;
using System.Net;

namespace Ironvale.Game.SocketServer;

/// <summary>
/// The remote end of a connection. Messages are split into numbered fragments, which are resent until acknowledged and reordered on
/// arrival. All work is done under the host's lock.
/// </summary>
/// <remarks>Unused: no feature connects to a room server.</remarks>
public sealed class UdpPeer
{
    /// <summary>
    /// One byte for the kind and eight for the id make 9; PIECE_HEADER adds the number and the last
    /// flag, which makes 14.
    /// </summary>
    private const int HEADER = 1 + sizeof(ulong);
    private const int PIECE_HEADER = HEADER + sizeof(uint) + 1;
    private const int PIECE = 1100;
    /// <summary>
    /// Limits both the fragments in flight and the numbers that a receiver accepts, so the two ends
    /// must agree on it.
    /// </summary>
    private const int WINDOW = 64;
    private const int LARGEST_MESSAGE = 1024 * 1024;

    private static readonly TimeSpan s_LeastWait = TimeSpan.FromMilliseconds(60);
    private static readonly TimeSpan s_PingPeriod = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan s_HelloPeriod = TimeSpan.FromMilliseconds(250);
    private static readonly TimeSpan s_Patience = TimeSpan.FromSeconds(5);

    private readonly UdpHost m_Host;
    private readonly byte[]? m_Hello;
    private readonly Queue<byte[]> m_Waiting = [];
    private readonly SortedDictionary<uint, Sent> m_OnTheWay = [];
    /// <summary>
    /// Fragments that arrived ahead of a missing one, by number, each still starting with its last
    /// flag.
    /// </summary>
    private readonly Dictionary<uint, byte[]> m_Early = [];
    private readonly MemoryStream m_Message = new();
    private readonly TimeSpan m_Created;
    private uint m_LastNumber;
    /// <summary>
    /// Matches the sender's first number, which is 1 because MakePiece increments before use.
    /// </summary>
    private uint m_NextExpected = 1;
    private TimeSpan m_LastHeard;
    /// <summary>
    /// Times the hellos while connecting and the pings afterwards.
    /// </summary>
    private TimeSpan m_LastPing;

    /// <param name="key">The key to present to the remote host; null for an incoming connection.</param>
    internal UdpPeer(UdpHost host, EndPoint address, ulong id, string? key)
    {
        m_Host = host;
        Address = address;
        Id = id;
        m_Created = m_LastHeard = host.Now;
        // An incoming peer counts as connected from the start; the host checks its key before
        // keeping it.
        IsConnected = key == null;
        m_Hello = key == null ? null : [.. Datagram(PacketKind.Hello, 0), .. System.Text.Encoding.UTF8.GetBytes(key)];
    }

    public EndPoint Address { get; }

    /// <summary>The round-trip time in milliseconds.</summary>
    public int RoundTrip { get; private set; }

    internal ulong Id { get; }

    internal bool IsConnected { get; private set; }

    /// <summary>Sends a reliable, ordered message.</summary>
    public void Send(ReadOnlySpan<byte> message)
    {
        if (message.Length > LARGEST_MESSAGE)
            throw new ArgumentException($"A message of {message.Length} bytes is too large");
        lock (m_Host.Gate)
        {
            // Runs at least once, so an empty message still sends one fragment, marked as last. A
            // message of 2500 bytes gives fragments of 1100, 1100 and 300.
            do
            {
                int length = Math.Min(PIECE, message.Length);
                m_Waiting.Enqueue(MakePiece(message[..length], isLast: length == message.Length));
                message = message[length..];
            }
            while (message.Length > 0);
            SendWaiting();
        }
    }

    /// <summary>Sends a message that fits one datagram and may get lost.</summary>
    public void SendUnreliable(ReadOnlySpan<byte> message)
    {
        if (message.Length > PIECE)
            throw new ArgumentException($"{message.Length} bytes do not fit one datagram");
        byte[] datagram = Datagram(PacketKind.Loose, message.Length);
        message.CopyTo(datagram.AsSpan(HEADER));
        m_Host.Transmit(this, datagram);
    }

    internal static (PacketKind Kind, ulong Id)? ReadHeader(ReadOnlySpan<byte> datagram) =>
        datagram.Length >= HEADER && datagram[0] <= (byte)PacketKind.Loose
            ? ((PacketKind)datagram[0], BinaryPrimitives.ReadUInt64LittleEndian(datagram[1..]))
            : null;

    internal static ReadOnlySpan<byte> BodyOf(ReadOnlySpan<byte> datagram) => datagram[HEADER..];

    internal void Welcome() => m_Host.Transmit(this, Datagram(PacketKind.Welcome, 0));

    internal void SendDisconnect(DisconnectReason reason, ReadOnlySpan<byte> farewell)
    {
        byte[] datagram = Datagram(PacketKind.Bye, 1 + farewell.Length);
        datagram[HEADER] = (byte)reason;
        farewell.CopyTo(datagram.AsSpan(HEADER + 1));
        m_Host.Transmit(this, datagram);
    }

    /// <summary>Handles a packet from the remote end; returns false on a protocol violation.</summary>
    internal bool Take(PacketKind kind, ReadOnlySpan<byte> body)
    {
        m_LastHeard = m_Host.Now;

        // The welcome may get lost; any other packet also proves that the connection was accepted.
        if (!IsConnected)
            Establish();
        // A body of the wrong length falls to the default and is ignored, as is the welcome, whose
        // work Establish has done. Only an oversized message gives false.
        switch (kind)
        {
            case PacketKind.Piece when body.Length > sizeof(uint):
                return TakePiece(BinaryPrimitives.ReadUInt32LittleEndian(body), body[sizeof(uint)..]);
            case PacketKind.Next when body.Length == sizeof(uint):
                Forget(BinaryPrimitives.ReadUInt32LittleEndian(body));
                SendWaiting();
                return true;
            case PacketKind.Ping when body.Length == sizeof(long):
                byte[] echo = Datagram(PacketKind.Pong, body.Length);
                body.CopyTo(echo.AsSpan(HEADER));
                m_Host.Transmit(this, echo);
                return true;
            case PacketKind.Pong when body.Length == sizeof(long):
                long sent = BinaryPrimitives.ReadInt64LittleEndian(body);
                // The pong returns this host's own timestamp, so the two clocks need not agree. At
                // 10,000 ticks per millisecond, 254,000 ticks give 25. The clamp keeps any echoed
                // value from 0 to int.MaxValue.
                RoundTrip = (int)Math.Clamp((m_Host.Now.Ticks - sent) / TimeSpan.TicksPerMillisecond, 0, int.MaxValue);
                return true;
            case PacketKind.Loose:
                // Copied because the event runs later, when the receive buffer may hold another
                // datagram.
                byte[] message = body.ToArray();
                m_Host.Raise(() => m_Host.RaiseReceived(this, message, false));
                return true;
            default:
                return true;
        }
    }

    /// <summary>Resends lost fragments; returns a reason if the connection has ended.</summary>
    internal DisconnectReason? Update()
    {
        TimeSpan now = m_Host.Now;
        if (!IsConnected)
        {
            // An unanswered connection is given up after five seconds, with a hello about four
            // times a second until then.
            if (now - m_Created > s_Patience)
                return DisconnectReason.ConnectionFailed;
            if (m_LastPing == default || now - m_LastPing > s_HelloPeriod)
                SendHello();
            return null;
        }

        // A live remote end answers the regular pings, so being idle alone doesn't lead here.
        if (now - m_LastHeard > m_Host.DisconnectTimeout)
            return DisconnectReason.Timeout;
        if (now - m_LastPing > s_PingPeriod)
            SendPing(now);
        // With a round trip of 50 ms, a fragment is resent after 60 + 100 = 160 ms; before the
        // first pong the wait is 60 ms.
        TimeSpan patience = s_LeastWait + TimeSpan.FromMilliseconds(2 * RoundTrip);
        foreach (Sent piece in m_OnTheWay.Values.Where(piece => now - piece.At > patience))
        {
            // Restarts the wait, or the fragment would be resent on every update.
            piece.At = now;
            m_Host.Transmit(this, piece.Datagram);
        }

        return null;
    }

    internal void SendHello()
    {
        m_LastPing = m_Host.Now;
        m_Host.Transmit(this, m_Hello!);
    }

    private void Establish()
    {
        IsConnected = true;
        // Queued before the packet itself is handled, so Connected reaches listeners ahead of the
        // first message.
        m_Host.Raise(() => m_Host.RaiseConnected(this));
        SendWaiting();
    }

    private byte[] Datagram(PacketKind kind, int bodyLength)
    {
        byte[] datagram = new byte[HEADER + bodyLength];
        datagram[0] = (byte)kind;
        BinaryPrimitives.WriteUInt64LittleEndian(datagram.AsSpan(1), Id);
        return datagram;
    }

    private byte[] MakePiece(ReadOnlySpan<byte> piece, bool isLast)
    {
        byte[] datagram = Datagram(PacketKind.Piece, PIECE_HEADER - HEADER + piece.Length);
        BinaryPrimitives.WriteUInt32LittleEndian(datagram.AsSpan(HEADER), ++m_LastNumber);
        datagram[PIECE_HEADER - 1] = isLast ? (byte)1 : (byte)0;
        piece.CopyTo(datagram.AsSpan(PIECE_HEADER));
        return datagram;
    }

    private void SendWaiting()
    {
        // Before the connection is accepted, fragments stay queued until Establish calls this;
        // later, a full window holds them back until Forget makes room.
        while (IsConnected && m_OnTheWay.Count < WINDOW && m_Waiting.TryDequeue(out byte[]? datagram))
        {
            m_OnTheWay.Add(BinaryPrimitives.ReadUInt32LittleEndian(datagram.AsSpan(HEADER)), new Sent(datagram) { At = m_Host.Now });
            m_Host.Transmit(this, datagram);
        }
    }

    private void SendPing(TimeSpan now)
    {
        m_LastPing = now;
        byte[] ping = Datagram(PacketKind.Ping, sizeof(long));
        BinaryPrimitives.WriteInt64LittleEndian(ping.AsSpan(HEADER), now.Ticks);
        m_Host.Transmit(this, ping);
    }

    /// <summary>Discards the acknowledged fragments before this number.</summary>
    private void Forget(uint next)
    {
        // The keys are sorted, so the first is the oldest. A next of 7 removes 5 and 6 but keeps
        // 7; a late, lower number removes nothing.
        while (m_OnTheWay.Count > 0 && m_OnTheWay.Keys.First() is var number && number < next)
            m_OnTheWay.Remove(number);
    }

    private bool TakePiece(uint number, ReadOnlySpan<byte> piece)
    {
        // Fragments already joined or beyond the window are not stored, and TryAdd ignores a
        // duplicate.
        if (number >= m_NextExpected && number < m_NextExpected + WINDOW)
            m_Early.TryAdd(number, piece.ToArray());
        // If 5 is expected and 6 comes first, 6 is kept and the answer is 5; once 5 arrives, both
        // are joined and the answer is 7.
        while (m_Early.Remove(m_NextExpected, out byte[]? next))
        {
            m_NextExpected++;
            // Bounds the memory that a message without a last fragment can take; false makes the
            // host drop the connection.
            if (m_Message.Length + next.Length > LARGEST_MESSAGE + PIECE)
                return false;
            m_Message.Write(next.AsSpan(1));
            if (next[0] == 1)
                HandOver();
        }

        // Sent even for a duplicate, since the earlier acknowledgement may have been lost and the
        // sender would go on resending.
        byte[] answer = Datagram(PacketKind.Next, sizeof(uint));
        BinaryPrimitives.WriteUInt32LittleEndian(answer.AsSpan(HEADER), m_NextExpected);
        m_Host.Transmit(this, answer);
        return true;
    }

    private void HandOver()
    {
        byte[] message = m_Message.ToArray();
        m_Message.SetLength(0);
        m_Host.Raise(() => m_Host.RaiseReceived(this, message, true));
    }

    private sealed class Sent(byte[] datagram)
    {
        public byte[] Datagram => datagram;

        public TimeSpan At { get; set; }
    }
}
