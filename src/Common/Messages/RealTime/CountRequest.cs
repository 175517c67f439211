namespace Ironvale.Messages;

/// <summary>Asks for the number of stored messages after a token.</summary>
public class CountRequest : ChannelRequest
{
    public required long since;
}
