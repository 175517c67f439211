namespace Ironvale.Game.SocketServer;

/// <summary>Whom a message concerns.</summary>
public enum PayloadType
{
    Server,
    Room,
    Login,
    Chat,
    Plugin,
}
