namespace Ironvale.Engine;

/// <summary>The result of a messaging operation.</summary>
public sealed record MessagingStatus(MessagingOperation Operation, string? Error = null)
{
    public bool IsError => Error != null;

    public IReadOnlyList<string> AffectedChannels { get; init; } = [];
}
