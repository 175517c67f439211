namespace Ironvale.Server;

/// <summary>When a base was attacked, and how it ended.</summary>
internal sealed record Defence(long At, bool IsLost);
