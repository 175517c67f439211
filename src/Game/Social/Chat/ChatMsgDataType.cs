namespace Ironvale.Game;

/// <summary>The tabs of the <see cref="SocialScreen"/>.</summary>
public enum ChatMsgDataType
{
    ROOM_CHAT,
    GUILD_CHAT,
}
