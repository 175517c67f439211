namespace Ironvale.Game.SocketServer;

/// <summary>Somebody in a room.</summary>
public sealed class UserData
{
    public int m_id;
    public string? m_name;

    /// <summary>Numbers, truths and texts.</summary>
    public Dictionary<string, object> userVars = [];
}
