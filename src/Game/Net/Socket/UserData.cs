namespace Ironvale.Game.SocketServer;

/// <summary>A user in a room.</summary>
public sealed class UserData
{
    public int m_id;
    public string? m_name;

    /// <summary>Values are numbers, booleans or strings.</summary>
    public Dictionary<string, object> userVars = [];
}
