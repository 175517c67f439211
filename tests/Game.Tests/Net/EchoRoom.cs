/*
 * Plays the server for client tests over real UDP. The constructor connects two events: a new peer
 * gets the greeting, and a received message is decoded and passed to Answer. That replies to the
 * sender alone or, through Tell, to everyone who has logged in. A peer has to log in before it
 * sends a command, since m_Users supplies the sender of each command. The owner has to call Poll
 * again and again to keep the room going.
 */
using Ironvale.Game.SocketServer;

namespace Ironvale.Game.Tests;

/// <summary>A room server with one room: accepts everyone, announces joins and leaves, and echoes commands.</summary>
internal sealed class EchoRoom : IDisposable
{
    public const string KEY = "echo";
    public const string FAREWELL = "bye";

    private readonly UdpHost m_Host = new() { Key = KEY };
    /// <summary>
    /// Entries stay until the room is disposed, even after a farewell.
    /// </summary>
    private readonly Dictionary<UdpPeer, SocketServer.UserData> m_Users = [];

    public EchoRoom()
    {
        m_Host.Received += (peer, message, _) => Answer(peer, Payload.GetPayloadFromBuffer(message));
        m_Host.Connected += Greet;
        // The handlers are attached before the start, so no event can come too early for them.
        m_Host.Start();
    }

    public int Port => m_Host.Port;

    /// <summary>A command that each client gets as soon as it connects.</summary>
    public string? Greeting { get; set; }

    public void Poll() => m_Host.Poll();

    public void Dispose() => m_Host.Dispose();

    private void Greet(UdpPeer peer)
    {
        if (Greeting != null)
            Send(peer, new Payload(PayloadType.Server, Greeting, null, ""));
    }

    private void Answer(UdpPeer peer, Payload payload)
    {
        if (payload.payloadType == PayloadType.Login)
        {
            var login = payload.DeserializeData<LoginData>();
            bool known = login.pass == "open";
            // The id is computed before the entry is added, so the first user gets 1. A refused
            // login is stored too, because the response below reads its id from the entry.
            m_Users[peer] = new SocketServer.UserData { m_id = m_Users.Count + 1, m_name = login.username, userVars = { ["ready"] = false } };
            Send(peer, new Payload(PayloadType.Login, "login", new LoginResponse(known, login.username, known ? null : "no", m_Users[peer].m_id), null));
            return;
        }

        // The indexer throws for a peer that has not logged in.
        SocketServer.UserData sender = m_Users[peer];
        switch (payload.cmd)
        {
            case ServerCommand.CREATE_ROOM:
                // The room holds everyone who has logged in so far, keyed by id, and names the
                // sender as its creator; the client takes its host from that.
                var room = new RoomData { m_room_name = "Galley", CreatedByUserID = sender.m_id, m_users = m_Users.Values.ToDictionary(user => user.m_id) };
                Send(peer, new Payload(PayloadType.Plugin, ServerCommand.ROOM_CREATED, room, "rooms"));
                break;
            case ServerCommand.SET_ROOM_VARS:
                // The variables go to the sender as well, who learns of its own change only by
                // this message. The last argument says whose change it was.
                Tell(new Payload(PayloadType.Server, ServerCommand.ROOM_VARS_UPDATED, payload.DeserializeData<Dictionary<string, object>>(), "", sender.m_id));
                break;
            case ServerCommand.SET_USER_VARS:
                Tell(new Payload(PayloadType.Server, ServerCommand.USER_VAR_UPDATED, payload.DeserializeData<Dictionary<string, object>>(), "", sender.m_id));
                break;
            case FAREWELL:
                // The sender is still in m_Users and therefore hears of its own departure.
                Tell(new Payload(PayloadType.Server, ServerCommand.USER_LEFT_ROOM, sender, "", sender.m_id));
                break;
            default:
                // Any other command goes back unchanged, to its sender alone.
                Send(peer, payload);
                break;
        }
    }

    private void Tell(Payload payload)
    {
        foreach (UdpPeer peer in m_Users.Keys)
            Send(peer, payload);
    }

    private static void Send(UdpPeer peer, Payload payload) => peer.Send(payload.Serialize());
}
