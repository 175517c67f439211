namespace Ironvale.Engine;

/// <summary>A part of a channel's history; the next part begins after the end token.</summary>
public readonly record struct MessagePage(IReadOnlyList<MessageItem> Items, long EndToken);
