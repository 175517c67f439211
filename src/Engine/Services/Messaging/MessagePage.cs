namespace Ironvale.Engine;

/// <summary>A page of a channel's history; the next page starts after the end token.</summary>
public readonly record struct MessagePage(IReadOnlyList<MessageItem> Items, long EndToken);
