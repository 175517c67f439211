namespace Ironvale.Game;

/// <summary>A message in the chat list, with the size of its row.</summary>
public sealed record ChatMsgScrollData(AllianceChatMessage ChatData, Vector2 Size) : ScrollBox2DataSource, ScrollBox2SizeOverride
{
    public Type ListItemType => typeof(ChatEntry);
}
