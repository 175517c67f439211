namespace Ironvale.Game.SocketServer;

/// <summary>A room and its users.</summary>
/// <remarks>Unused: no feature connects to a room server.</remarks>
public sealed class RoomData
{
    public string? m_room_name;

    /// <summary>The host.</summary>
    public int CreatedByUserID;
    public Dictionary<int, UserData> m_users = [];

    /// <summary>Values are numbers, booleans or strings.</summary>
    public Dictionary<string, object> m_roomVars = [];
}
