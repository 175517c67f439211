namespace Ironvale.Messages;

/// <summary>Sends a message to a channel.</summary>
public class PublishRequest : ChannelRequest
{
    public required Envelope msg;
    public bool store;
}
