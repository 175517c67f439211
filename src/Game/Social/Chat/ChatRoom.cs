namespace Ironvale.Game;

/// <summary>A room of the retired <see cref="GameChat"/>.</summary>
public sealed class ChatRoom;
