/*
 * Keeps the old chat calls available without any effect on the chat. The two room getters return
 * null and log nothing, while the other public methods pass a fixed text to Report, which writes
 * it to the log. No state is kept, so the calls may come in any order.
 */
namespace Ironvale.Game;

/// <summary>The retired chat interface. Its operations only log that they were called; the chat is <see cref="AllianceChatManager"/>.</summary>
public sealed class GameChat : Singleton<GameChat>
{
    /// <summary>
    /// The result is null in every case, so callers have to cope with having no room.
    /// </summary>
    public static ChatRoom? GetTalkRoom() => null;

    public static ChatRoom? GetChannelTalkRoom() => null;

    public static void SetTalkSessionDelegate() => Report("Set Talk Delegate");

    public static void Connect() => Report("Connect");

    public static void JoinTalk() => Report("Join Talk");

    public static void RequestJoinedTalkRooms() => Report("Request Joined Talk Rooms");

    public static void JoinChannelTalk() => Report("Join Channel Talk");

    public static void GetChannelTalkChannels() => Report("Get Channel Talk Channels");

    public static void JoinSpecificChannelNumber() => Report("Join Specific Channel Number");

    public static void SetTalkDelegate() => Report("Set Talk Delegate");

    public static void SetChannelTalkDelegate() => Report("Set Channel Talk Delegate");

    public static void RestoreCachedMessages() => Report("Restore Chached Messages");

    public static void RequestPreviousMessages() => Report("Request Previous Messages");

    public static void SendChatMessage() => Report("Send Chat Message");

    public static void SendAllianceChatMessage() => Report("Send Alliance Message");

    /// <summary>
    /// The common prefix makes it possible to find remaining calls of this interface in the log.
    /// </summary>
    private static void Report(string operation) => Log.Info("[Not Implemented] GameChat " + operation);
}
