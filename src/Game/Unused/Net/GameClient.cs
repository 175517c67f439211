/*
 * Links game code to a room server through a UdpHost. Init must come first, as it creates the room
 * manager and the host and starts the host's thread; Connect then sets the peer that sending
 * needs. Outgoing commands are wrapped in a Payload and pass through SendPayload. Incoming
 * messages wait in the host until PollEvents runs, then go through Receive and Dispatch, which
 * updates the id or the room before it raises the event for the message's type.
 */
using System.Net;
using System.Net.Sockets;
using System.Runtime.Serialization;

namespace Ironvale.Game.SocketServer;

/// <summary>
/// The client of a room server: logs in, sends commands and tracks the player's room. Events are only raised from
/// <see cref="PollEvents"/>.
/// </summary>
/// <remarks>Unused: no feature connects to a room server.</remarks>
public sealed class GameClient
{
    private const int NO_ID = -1;
    private const string LOGIN = "login";

    /// <summary>
    /// Replaces the host's default of ten seconds, so a silent server is given up only after five
    /// minutes.
    /// </summary>
    private static readonly TimeSpan s_DisconnectTimeout = TimeSpan.FromMinutes(5);
    private static readonly TimeSpan s_UpdatePeriod = TimeSpan.FromMilliseconds(15);

    private UdpHost? m_Host;
    private UdpPeer? m_Peer;

    public event Action? OnConnected;

    public event Action<SocketError>? OnNetworkErrorReceived;

    public event Action<LoginResponse>? OnLogin;

    public event Action<DisconnectReason, byte[]>? OnDisconnect;

    public event Action<string, Payload>? OnServerMessageReceived;

    public event Action<string, Payload>? OnPluginMessageReceived;

    public event Action<string, Payload>? OnRoomMessageReceived;

    public ClientRoomManager? RoomManager { get; private set; }

    /// <summary>-1 until logged in.</summary>
    public int MyID { get; private set; } = NO_ID;

    public bool IsConnected { get; private set; }

    public void Init()
    {
        RoomManager = new ClientRoomManager(this);
        // No Key is set, so this host only opens connections and ignores incoming hellos.
        m_Host = new UdpHost { DisconnectTimeout = s_DisconnectTimeout, UpdatePeriod = s_UpdatePeriod };
        m_Host.Connected += Connected;
        m_Host.Disconnected += Disconnected;
        m_Host.Failed += Failed;
        m_Host.Received += Receive;
        m_Host.Start();
    }

    public void Connect(int port, string applicationName, string serverIP)
    {
        if (m_Host == null)
        {
            Log.Error("setup not completed?");
            return;
        }

        // The address must be numeric, as IPAddress.Parse throws on a host name. The application
        // name is the key presented to the server. The peer is kept before the server has accepted
        // it; messages sent meanwhile wait in its queue.
        m_Peer = m_Host.Connect(new IPEndPoint(IPAddress.Parse(serverIP), port), applicationName);
        Log.Info($"attempting to connect to port: {port}");
    }

    /// <summary>
    /// The login data is serialized into the payload's data, and SendPayload then serializes the
    /// payload around it.
    /// </summary>
    public void Login(string userName, string password, object? data) =>
        SendPayload(new Payload(PayloadType.Login, LOGIN, new LoginData { username = userName, pass = password, data = data }, null));

    public void SendServerMessage(string command, object? data) => SendPayload(new Payload(PayloadType.Server, command, data, ""));

    /// <summary>
    /// The count travels in msgCounter, which the other commands leave at 0.
    /// </summary>
    public void SendRoomMessage(string command, object? data, int messageCount) =>
        SendPayload(new Payload(PayloadType.Room, command, data, "", counter: messageCount));

    public void SendPluginMessage(string command, string plugin, object? data) =>
        SendPayload(new Payload(PayloadType.Plugin, command, data, plugin));

    public void SendPayload(Payload payload)
    {
        if (m_Peer == null)
        {
            Log.Error("Null reference - m_Peer is null when trying to send a message!");
            return;
        }

        // The payload's data may contain a password, so it is not logged.
        Log.Info($"Sending Payload in chat client with message: {payload.cmd}");
        m_Peer.Send(payload.Serialize());
    }

    /// <summary>The round-trip time in milliseconds.</summary>
    public int GetPing() => m_Peer?.RoundTrip ?? 0;

    /// <summary>
    /// Handlers run on the calling thread, and nothing is delivered between calls, so this has to
    /// be called regularly.
    /// </summary>
    public void PollEvents() => m_Host?.Poll();

    /// <summary>
    /// Needed only after Stop, since Init already starts the host; does nothing while the host
    /// runs.
    /// </summary>
    public void Start() => m_Host?.Start();

    /// <summary>
    /// The resulting disconnect event is only queued, so it takes another PollEvents to reach
    /// OnDisconnect.
    /// </summary>
    public void Stop() => m_Host?.Stop();

    private void Connected(UdpPeer peer)
    {
        m_Peer = peer;
        IsConnected = true;
        OnConnected?.Invoke();
    }

    private void Disconnected(UdpPeer peer, DisconnectReason reason, byte[] farewell)
    {
        // Cleared before the event, so a handler sees the client as disconnected.
        IsConnected = false;
        OnDisconnect?.Invoke(reason, farewell);
        Log.Info($"[CLIENT] We disconnected because {reason}");
    }

    private void Failed(SocketError error)
    {
        IsConnected = false;
        Log.Error($"[CLIENT] We received error {error}");
        OnNetworkErrorReceived?.Invoke(error);
    }

    /// <summary>Malformed messages are dropped; they must not crash the game.</summary>
    private void Receive(UdpPeer peer, byte[] message, bool isReliable)
    {
        if (!isReliable)
            return;
        try
        {
            // Exceptions outside the types listed below pass on to the caller of PollEvents.
            Dispatch(Payload.GetPayloadFromBuffer(message));
        }
        catch (Exception problem) when (problem is InvalidDataException or IOException or NotSupportedException or SerializationException)
        {
            Log.Error($"[CLIENT] A message could not be read: {problem.Message}");
        }
    }

    private void Dispatch(Payload payload)
    {
        string command = payload.cmd ?? "";
        switch (payload.payloadType)
        {
            case PayloadType.Server:
                Log.Info($"[CLIENT] {command}");
                // Comes before the event, so that handlers find the room already changed.
                FollowRoom(command, payload);
                OnServerMessageReceived?.Invoke(command, payload);
                break;
            case PayloadType.Room:
                OnRoomMessageReceived?.Invoke(command, payload);
                break;
            case PayloadType.Login:
                var response = payload.DeserializeData<LoginResponse>();
                // A failed login leaves the id as it was, but OnLogin is raised either way.
                if (response.loginSuccessful)
                    MyID = response.client_id;
                OnLogin?.Invoke(response);
                break;
            case PayloadType.Plugin:
                // Full snapshots come as plugin messages, while later changes come as server
                // messages through FollowRoom. RoomManager is set by now, since only the events
                // that Init subscribed lead here.
                if (command is ServerCommand.JOINED_ROOM or ServerCommand.ROOM_CREATED)
                    RoomManager!.SetRoomData(payload);
                OnPluginMessageReceived?.Invoke(command, payload);
                break;
        }
    }

    private void FollowRoom(string command, Payload payload)
    {
        switch (command)
        {
            case ServerCommand.USER_VAR_UPDATED:
                // The user is taken from the message's sender, as the data holds only the
                // variables.
                RoomManager!.UserVarUpdate(payload.senderID, payload);
                break;
            case ServerCommand.ROOM_VARS_UPDATED:
                RoomManager!.RoomVarUpdate(payload);
                break;
            case ServerCommand.USER_JOINED_ROOM:
                RoomManager!.UserJoined(payload);
                break;
            case ServerCommand.USER_LEFT_ROOM:
                RoomManager!.UserLeft(payload);
                break;
        }
    }
}
