namespace Ironvale.Game.SocketServer;

/// <summary>The commands that the server itself understands and sends.</summary>
/// <remarks>Unused: no feature connects to a room server.</remarks>
public static class ServerCommand
{
    public const string CREATE_ROOM = "create";
    public const string JOIN_ROOM = "join";
    public const string GET_ROOM_LIST = "get_room_list";
    public const string ROOM_CREATED = "roomCreated";
    public const string JOINED_ROOM = "room_joined";
    public const string USER_JOINED_ROOM = "user_room_joined";
    public const string USER_LEFT_ROOM = "user_room_left";
    public const string USER_VAR_UPDATED = "userVarUpdate";
    public const string SET_USER_VARS = "updateVars";
    public const string SET_ROOM_VARS = "updateRoomVars";
    public const string ROOM_VARS_UPDATED = "roomVarsUpdate";
}
