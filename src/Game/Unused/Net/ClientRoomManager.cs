/*
 * Mirrors one room on the client. SetRoomData stores a full snapshot, and the other updates then
 * change it in place; without a snapshot they do nothing. GameClient calls these methods before it
 * raises the event for the same message, so its handlers read the new state.
 */
namespace Ironvale.Game.SocketServer;

/// <summary>The room that the player is in, as the server's messages describe it.</summary>
/// <remarks>Unused: no feature connects to a room server.</remarks>
public sealed class ClientRoomManager(GameClient gameClient)
{
    private const int NOBODY = -1;

    private RoomData? m_RoomData;

    public int HostID => m_RoomData?.CreatedByUserID ?? NOBODY;

    public bool IsHost => HostID == gameClient.MyID;

    public int UserCount => m_RoomData?.m_users.Count ?? 0;

    public IEnumerable<int>? UserIDs => m_RoomData?.m_users.Keys;

    public RoomData? GetRoomData() => m_RoomData;

    public void SetRoomData(Payload payload)
    {
        m_RoomData = payload.DeserializeData<RoomData>();
        Log.Info($"setting room data, host id: {HostID}");
    }

    public void RoomVarUpdate(Payload payload)
    {
        if (m_RoomData != null)
            Take(payload, m_RoomData.m_roomVars);
    }

    public void UserVarUpdate(int userID, Payload payload)
    {
        // A change for a user who isn't in the room is dropped.
        if (m_RoomData != null && m_RoomData.m_users.TryGetValue(userID, out UserData? user))
            Take(payload, user.userVars);
    }

    public void UserJoined(Payload payload)
    {
        if (m_RoomData == null)
            return;
        var user = payload.DeserializeData<UserData>();
        // A join message never overwrites the local player's entry, but it does replace another
        // user's entry with the same id.
        if (user.m_id != gameClient.MyID)
            m_RoomData.m_users[user.m_id] = user;
    }

    /// <summary>If the local player left, the whole room is dropped.</summary>
    public void UserLeft(Payload payload)
    {
        if (m_RoomData == null)
            return;
        int id = payload.DeserializeData<UserData>().m_id;
        m_RoomData.m_users.Remove(id);
        // From here UserCount is 0 and HostID is -1 until the next snapshot.
        if (id == gameClient.MyID)
            m_RoomData = null;
    }

    public void ListUsers()
    {
        foreach (UserData user in m_RoomData?.m_users.Values ?? Enumerable.Empty<UserData>())
        {
            Log.Info($"USER DATA: {user.m_id}: {user.m_name}");
            foreach ((string key, object value) in user.userVars)
                Log.Info($"{user.m_name} var {key}: {value}");
        }
    }

    private static void Take(Payload payload, Dictionary<string, object> variables)
    {
        // Merges rather than replaces: with a=1 and b=2 stored, a payload of b=3 leaves a=1 and
        // b=3.
        foreach ((string key, object value) in payload.DeserializeData<Dictionary<string, object>>())
            variables[key] = value;
    }
}
