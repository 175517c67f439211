/*
 * Runs a small connection protocol over one UDP socket shared by its peers. Start creates the
 * socket and a worker thread, which loops in Work: it reads a datagram, routes it through Take to
 * the peer with its id, then lets each peer resend or time out. The worker and outside callers
 * share the peer table, so it is used under Gate. Events are queued as actions, which Poll runs on
 * its caller's thread, outside the lock. Stop ends the worker, after which Start can be called
 * again.
 */
using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Ironvale.Game.SocketServer;

/// <summary>
/// A UDP endpoint that opens connections and, if it has a key, accepts them. It runs on its own thread; events are only raised from
/// <see cref="Poll"/>.
/// </summary>
/// <remarks>Unused: no feature connects to a room server.</remarks>
public sealed class UdpHost : IDisposable
{
    /// <summary>
    /// Leaves room for the largest fragment that UdpPeer sends: 9 + 4 + 1 + 1100 = 1114 bytes.
    /// </summary>
    private const int LARGEST_DATAGRAM = 2048;
    private const int MOST_PEERS = 256;

    private readonly ConcurrentQueue<Action> m_Events = [];
    private readonly Dictionary<ulong, UdpPeer> m_Peers = [];
    private readonly Stopwatch m_Clock = Stopwatch.StartNew();
    private Socket? m_Socket;
    private Thread? m_Thread;

    public event Action<UdpPeer>? Connected;

    /// <summary>Raised with the reason and the remote side's closing message.</summary>
    public event Action<UdpPeer, DisconnectReason, byte[]>? Disconnected;

    public event Action<SocketError>? Failed;

    /// <summary>The flag is true for reliable messages.</summary>
    public event Action<UdpPeer, byte[], bool>? Received;

    /// <summary>Incoming connections must present this key; if null, all are rejected.</summary>
    public string? Key { get; init; }

    public TimeSpan DisconnectTimeout { get; init; } = TimeSpan.FromSeconds(10);

    public TimeSpan UpdatePeriod { get; init; } = TimeSpan.FromMilliseconds(15);

    public int Port => (m_Socket?.LocalEndPoint as IPEndPoint)?.Port ?? 0;

    /// <summary>
    /// Lock is reentrant, so Transmit can take it again when a caller such as Connect already holds
    /// it.
    /// </summary>
    internal Lock Gate { get; } = new();

    internal TimeSpan Now => m_Clock.Elapsed;

    /// <summary>Port 0 picks a free port.</summary>
    public void Start(int port = 0)
    {
        if (m_Thread != null)
            return;
        m_Socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        // A host that accepts connections listens on loopback, so only this machine can reach it;
        // one that just connects binds to any address, so that it can reach remote servers.
        m_Socket.Bind(new IPEndPoint(Key == null ? IPAddress.Any : IPAddress.Loopback, port));
        m_Thread = new Thread(Work) { Name = "Datagrams", IsBackground = true };
        m_Thread.Start(m_Socket);
    }

    /// <summary>Notifies all peers and closes the connections.</summary>
    public void Stop()
    {
        if (m_Thread == null)
            return;
        lock (Gate)
        {
            foreach (UdpPeer peer in m_Peers.Values)
            {
                // Must precede the disposal, as Transmit needs the socket. The reason is given
                // from the receiver's side: it is told ClosedThere, while the local event says
                // ClosedHere.
                peer.SendDisconnect(DisconnectReason.ClosedThere, []);
                Raise(() => Disconnected?.Invoke(peer, DisconnectReason.ClosedHere, []));
            }

            m_Peers.Clear();
            m_Socket!.Dispose();
            // Ends the loop in Work, which compares this field with its own socket.
            m_Socket = null;
        }

        // Done outside the lock, because the worker may need Gate to finish its pass; waiting
        // inside could deadlock.
        m_Thread.Join();
        m_Thread = null;
    }

    public void Dispose() => Stop();

    public UdpPeer Connect(IPEndPoint address, string key)
    {
        lock (Gate)
        {
            // Eight random bytes name the connection; both ends put this id in their datagrams.
            ulong id = BinaryPrimitives.ReadUInt64LittleEndian(RandomNumberGenerator.GetBytes(sizeof(ulong)));
            var peer = new UdpPeer(this, address, id, key);
            m_Peers.Add(id, peer);
            peer.SendHello();
            return peer;
        }
    }

    /// <summary>Raises the events queued since the last call.</summary>
    public void Poll()
    {
        // Also runs events that handlers queue meanwhile. An action is removed before it runs, so
        // if one throws, the rest stay queued for the next call.
        while (m_Events.TryDequeue(out Action? next))
            next();
    }

    internal void Raise(Action happening) => m_Events.Enqueue(happening);

    internal void RaiseConnected(UdpPeer peer) => Connected?.Invoke(peer);

    internal void RaiseReceived(UdpPeer peer, byte[] message, bool isReliable) => Received?.Invoke(peer, message, isReliable);

    /// <summary>A datagram that can't be sent counts as lost.</summary>
    internal void Transmit(UdpPeer peer, byte[] datagram)
    {
        lock (Gate)
        {
            try
            {
                m_Socket?.SendTo(datagram, peer.Address);
            }
            catch (SocketException problem)
            {
                // A reset only means that no socket was listening for an earlier datagram.
                if (problem.SocketErrorCode != SocketError.ConnectionReset)
                    Raise(() => Failed?.Invoke(problem.SocketErrorCode));
            }
        }
    }

    private void Work(object? state)
    {
        var socket = (Socket)state!;
        byte[] buffer = new byte[LARGEST_DATAGRAM];
        try
        {
            while (m_Socket == socket)
            {
                // Returns early when a datagram arrives, and otherwise after UpdatePeriod, so
                // resends and timeouts are checked even when nothing comes in.
                if (socket.Poll(UpdatePeriod, SelectMode.SelectRead))
                    ReceiveOne(socket, buffer);
                lock (Gate)
                    UpdateAll();
            }
        }
        catch (ObjectDisposedException)
        {
            // The host was stopped while waiting.
        }
        catch (SocketException problem)
        {
            // Reports an error only while this socket is still in use; one that follows Stop is
            // expected.
            if (m_Socket == socket)
                Raise(() => Failed?.Invoke(problem.SocketErrorCode));
        }
    }

    private void ReceiveOne(Socket socket, byte[] buffer)
    {
        EndPoint from = new IPEndPoint(IPAddress.Any, 0);
        try
        {
            int length = socket.ReceiveFrom(buffer, ref from);
            // The buffer is reused for the next datagram, so whatever outlives this call must be
            // copied.
            lock (Gate)
                Take(buffer.AsSpan(0, length), from);
        }
        catch (SocketException problem) when (problem.SocketErrorCode is SocketError.ConnectionReset or SocketError.MessageSize)
        {
            // Some systems report an unreachable address this way; the hello is repeated anyway.
        }
    }

    /// <summary>Datagrams from unknown senders are dropped.</summary>
    private void Take(ReadOnlySpan<byte> datagram, EndPoint from)
    {
        // Null means fewer than 9 bytes or an unknown kind, so past this test BodyOf can slice
        // without throwing.
        if (UdpPeer.ReadHeader(datagram) is not var (kind, id))
            return;
        ReadOnlySpan<byte> body = UdpPeer.BodyOf(datagram);
        // A hello is handled before the look-up because its sender may have no peer yet. Other
        // kinds must match both the id and the address of a known peer. A Bye with the body 3, 65,
        // 66 ends the connection with ClosedThere and the farewell 65, 66, and gets no answer.
        if (kind == PacketKind.Hello)
            Answer(from, id, body);
        else if (!m_Peers.TryGetValue(id, out UdpPeer? peer) || !peer.Address.Equals(from))
            return;
        else if (kind == PacketKind.Bye)
            End(peer, body.Length > 0 ? (DisconnectReason)body[0] : DisconnectReason.ClosedThere, body.Length > 1 ? body[1..].ToArray() : []);
        else if (!peer.Take(kind, body))
            Drop(peer, DisconnectReason.ClosedHere);
    }

    private void Answer(EndPoint from, ulong id, ReadOnlySpan<byte> key)
    {
        if (Key == null)
            return;
        if (m_Peers.TryGetValue(id, out UdpPeer? known))
        {
            // A repeated hello suggests that the welcome was lost, so it is sent again without a
            // second Connected event. The same id from another address gets no reply.
            if (known.Address.Equals(from))
                known.Welcome();
            return;
        }

        var peer = new UdpPeer(this, from, id, null);
        // Checked before the peer enters the table; a rejected peer serves only to send the
        // refusal.
        if (m_Peers.Count >= MOST_PEERS || !key.SequenceEqual(Encoding.UTF8.GetBytes(Key)))
        {
            peer.SendDisconnect(DisconnectReason.Rejected, []);
            return;
        }

        m_Peers.Add(id, peer);
        peer.Welcome();
        Raise(() => Connected?.Invoke(peer));
    }

    private void UpdateAll()
    {
        // The copy lets Drop remove peers during the loop.
        foreach (UdpPeer peer in m_Peers.Values.ToArray())
        {
            if (peer.Update() is { } reason)
                Drop(peer, reason);
        }
    }

    private void Drop(UdpPeer peer, DisconnectReason reason)
    {
        peer.SendDisconnect(DisconnectReason.ClosedThere, []);
        End(peer, reason, []);
    }

    private void End(UdpPeer peer, DisconnectReason reason, byte[] farewell)
    {
        // The peer leaves the table at once, but handlers learn of it only at the next Poll.
        m_Peers.Remove(peer.Id);
        Raise(() => Disconnected?.Invoke(peer, reason, farewell));
    }
}
