namespace Ironvale.Game.SocketServer;

/// <summary>The scope of a message.</summary>
/// <remarks>Unused: no feature connects to a room server.</remarks>
public enum PayloadType
{
    Server,
    Room,
    Login,
    Chat,
    Plugin,
}
