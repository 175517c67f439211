namespace Ironvale.Game.SocketServer;

/// <summary>A room with everybody in it.</summary>
public sealed class RoomData
{
    public string? m_room_name;

    /// <summary>The host.</summary>
    public int CreatedByUserID;
    public Dictionary<int, UserData> m_users = [];

    /// <summary>Numbers, truths and texts.</summary>
    public Dictionary<string, object> m_roomVars = [];
}
