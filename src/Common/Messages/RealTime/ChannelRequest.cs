namespace Ironvale.Messages;

/// <summary>A request about one channel; by itself, it asks for the users who are subscribed.</summary>
public class ChannelRequest : RealTimeRequest
{
    public required string ch;
}
