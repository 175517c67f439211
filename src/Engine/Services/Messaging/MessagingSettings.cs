namespace Ironvale.Engine;

/// <summary>Who connects to the messaging service, and where it is. The keys never go into a log.</summary>
public sealed record MessagingSettings
{
    /// <summary>The address of the server that offers the service.</summary>
    public required string Origin { get; init; }

    public required string UserId { get; init; }

    public string SubscribeKey { get; init; } = "";

    public string PublishKey { get; init; } = "";

    public string AccessKey { get; init; } = "";

    /// <summary>Encrypts every frame; without it frames travel as they are.</summary>
    public string CipherKey { get; init; } = "";
}
