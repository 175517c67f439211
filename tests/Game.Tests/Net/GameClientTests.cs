/*
 * Runs a real client against an EchoRoom over loopback UDP and notes the client's events as short
 * texts in m_Heard. Hear drives both ends: it polls the room and the client in turn until the
 * expected text has come, or fails after 20 seconds. Enter takes the client through connecting and
 * login. BadLine can stand between the two as a proxy that loses chosen datagrams, in which case
 * the client connects to the proxy's port instead of the room's.
 */
using System.Net;
using System.Net.Sockets;
using Ironvale.Game.SocketServer;

namespace Ironvale.Game.Tests;

public class GameClientTests : GameTest
{
    private readonly EchoRoom m_Room = new();
    private readonly GameClient m_Client = new();
    /// <summary>
    /// Texts are in the order of the events and are not cleared during a test, so Hear returns at
    /// once for a text that has already come.
    /// </summary>
    private readonly List<string> m_Heard = [];

    public GameClientTests()
    {
        m_Client.OnConnected += () => m_Heard.Add("connected");
        m_Client.OnLogin += response => m_Heard.Add($"login {response.loginSuccessful}");
        m_Client.OnServerMessageReceived += (command, _) => m_Heard.Add(command);
        m_Client.OnPluginMessageReceived += (command, _) => m_Heard.Add(command);
        m_Client.OnRoomMessageReceived += (command, payload) => m_Heard.Add($"{command} {payload.msgCounter}");
        m_Client.OnDisconnect += (reason, _) => m_Heard.Add($"{reason}");
    }

    public override void Dispose()
    {
        m_Client.Stop();
        m_Room.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_player_enters_a_room_and_follows_what_happens_in_it()
    {
        Enter(EchoRoom.KEY, "open");
        ClientRoomManager room = m_Client.RoomManager!;
        m_Client.SendServerMessage(ServerCommand.CREATE_ROOM, null);
        Hear(ServerCommand.ROOM_CREATED);
        // The client is the first user and created the room, so its id 1 is also that of the host.
        Assert.Equal((1, true, 1), (room.HostID, room.IsHost, room.UserCount));

        m_Client.SendServerMessage(ServerCommand.SET_ROOM_VARS, new Dictionary<string, object> { ["soup"] = "pea", ["bowls"] = 3, ["hot"] = true });
        Hear(ServerCommand.ROOM_VARS_UPDATED);
        m_Client.SendServerMessage(ServerCommand.SET_USER_VARS, new Dictionary<string, object> { ["ready"] = true });
        Hear(ServerCommand.USER_VAR_UPDATED);
        // The strict comparison also fails if the room has a variable that nobody set.
        Assert.Equivalent(new Dictionary<string, object> { ["soup"] = "pea", ["bowls"] = 3, ["hot"] = true }, room.GetRoomData()!.m_roomVars, true);
        // The login set this variable to false, so true can only come from the update.
        Assert.Equal(true, room.GetRoomData()!.m_users[1].userVars["ready"]);

        m_Client.SendServerMessage(EchoRoom.FAREWELL, null);
        Hear(ServerCommand.USER_LEFT_ROOM);
        // With its last user gone, the room has no host, which is shown as -1.
        Assert.Equal((-1, 0), (room.HostID, room.UserCount));
    }

    [Fact]
    public void Large_messages_arrive_whole_and_in_order_although_datagrams_get_lost()
    {
        // The numbers run over both directions and start with the handshake, so every fifth
        // datagram is lost, whoever sent it.
        using var line = new BadLine(m_Room.Port, static (number, _) => number % 5 == 0);
        Enter(EchoRoom.KEY, "open", line.Port);
        // The lengths run from 0 to 95,000 characters: the first message is empty, and the last
        // has more characters than a UDP datagram can have bytes.
        for (int i = 0; i < 20; i++)
            m_Client.SendRoomMessage("soup", new string((char)('a' + i), 5000 * i), i);
        Hear("soup 19");

        // The two skipped texts are "connected" and "login True". A message that came twice or out
        // of turn would show here.
        Assert.Equal(Enumerable.Range(0, 20).Select(i => $"soup {i}"), m_Heard.Skip(2));
        // More than ten losses at one in five mean that at least 55 datagrams were on their way,
        // so the line was really put to the test.
        Assert.True(line.Lost > 10);
    }

    [Fact]
    public void A_greeting_that_overtakes_the_lost_welcome_is_heard_after_connecting()
    {
        m_Room.Greeting = "ahoy";
        // Repeated welcomes are dropped as well. The client must count as connected without one,
        // and still has to report that before the greeting.
        using var line = new BadLine(m_Room.Port, static (_, datagram) => datagram[0] == (byte)PacketKind.Welcome);
        m_Client.Init();
        m_Client.Connect(line.Port, EchoRoom.KEY, "127.0.0.1");
        Hear("ahoy");

        Assert.Equal(["connected", "ahoy"], m_Heard);
    }

    [Fact]
    public void Login_needs_a_password_and_connecting_needs_the_key()
    {
        Enter(EchoRoom.KEY, "shut");
        // The refused response carries an id too, but the client must not take it over.
        Assert.Equal(-1, m_Client.MyID);

        m_Client.Connect(m_Room.Port, "guess", "127.0.0.1");
        Hear("Rejected");
        Assert.False(m_Client.IsConnected);
    }

    private void Enter(string key, string password, int? port = null)
    {
        // These three calls come in the wrong order: connecting before Init, and a login without a
        // connection. They must neither add to m_Heard nor disturb the proper attempt that
        // follows.
        m_Client.Connect(1, key, "127.0.0.1");
        m_Client.Init();
        m_Client.Login("Ann", password, null);
        m_Client.Connect(port ?? m_Room.Port, key, "127.0.0.1");
        Hear("connected");
        m_Client.Login("Ann", password, 7);
        // The room accepts the password "open" alone, so the expected text is "login True" for it
        // and "login False" for others.
        Hear($"login {password == "open"}");
    }

    private void Hear(string expected)
    {
        // Sockets run in real time, so the limit uses the system's clock and not the Now of the
        // test.
        DateTime end = DateTime.UtcNow.AddSeconds(20);
        while (!m_Heard.Contains(expected))
        {
            Assert.True(DateTime.UtcNow < end, $"{expected} did not come; heard: {string.Join(", ", m_Heard)}");
            m_Room.Poll();
            m_Client.PollEvents();
            Thread.Sleep(1);
        }
    }

    /// <summary>A proxy that drops datagrams, chosen by their number and content.</summary>
    private sealed class BadLine : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system choose a free port, which the Port property then reports.
        /// </summary>
        private readonly UdpClient m_Socket = new(new IPEndPoint(IPAddress.Loopback, 0));
        private readonly IPEndPoint m_Server;
        private readonly Func<int, byte[], bool> m_IsLost;
        /// <summary>
        /// Set by the first datagram of the client. The server knows the client only through this
        /// proxy, so no answer can come before that.
        /// </summary>
        private IPEndPoint? m_Caller;
        private int m_Count;

        public BadLine(int port, Func<int, byte[], bool> isLost)
        {
            m_IsLost = isLost;
            m_Server = new IPEndPoint(IPAddress.Loopback, port);
            // Nobody awaits this loop. It runs until Dispose closes the socket, which makes the
            // pending call throw and ends it.
            _ = Carry();
        }

        public int Port => ((IPEndPoint)m_Socket.Client.LocalEndPoint!).Port;

        public int Lost { get; private set; }

        public void Dispose() => m_Socket.Dispose();

        private async Task Carry()
        {
            try
            {
                while (true)
                {
                    UdpReceiveResult datagram = await m_Socket.ReceiveAsync();
                    bool isAnswer = datagram.RemoteEndPoint.Equals(m_Server);
                    if (!isAnswer)
                        m_Caller = datagram.RemoteEndPoint;
                    // The count goes up before the question, so the first datagram has number 1.
                    if (m_IsLost(++m_Count, datagram.Buffer))
                        Lost++;
                    else
                        await m_Socket.SendAsync(datagram.Buffer, isAnswer ? m_Caller! : m_Server);
                }
            }
            catch (Exception problem) when (problem is ObjectDisposedException or SocketException)
            {
                // The test is over.
            }
        }
    }
}
