namespace Ironvale.Game.SocketServer;

/// <summary>The scope of a message.</summary>
public enum PayloadType
{
    Server,
    Room,
    Login,
    Chat,
    Plugin,
}
