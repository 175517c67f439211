namespace Ironvale.Engine;

/// <summary>Connection settings of the messaging service. Never log the keys.</summary>
public sealed record MessagingSettings
{
    /// <summary>The address of the server that offers the service.</summary>
    public required string Origin { get; init; }

    public required string UserId { get; init; }

    public string SubscribeKey { get; init; } = "";

    public string PublishKey { get; init; } = "";

    public string AccessKey { get; init; } = "";

    /// <summary>Encrypts every frame; if empty, frames are sent as plain text.</summary>
    public string CipherKey { get; init; } = "";
}
