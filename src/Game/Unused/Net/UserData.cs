namespace Ironvale.Game.SocketServer;

/// <summary>A user in a room.</summary>
/// <remarks>Unused: no feature connects to a room server.</remarks>
public sealed class UserData
{
    public int m_id;
    public string? m_name;

    /// <summary>Values are numbers, booleans or strings.</summary>
    public Dictionary<string, object> userVars = [];
}
