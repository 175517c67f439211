namespace Ironvale.Engine;

/// <summary>How an operation of the messaging service went.</summary>
public sealed record MessagingStatus(MessagingOperation Operation, string? Error = null)
{
    public bool IsError => Error != null;

    public IReadOnlyList<string> AffectedChannels { get; init; } = [];
}
