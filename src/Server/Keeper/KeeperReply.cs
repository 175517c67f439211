namespace Ironvale.Server;

/// <summary>The outcome of a keeper's command.</summary>
/// <param name="Text">What the command prints, or why it was refused.</param>
internal sealed record KeeperReply(bool IsDone, string Text);
