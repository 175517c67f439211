namespace Ironvale.Messages;

/// <summary>Asks for a page of stored messages after one token and up to another.</summary>
public class HistoryRequest : ChannelRequest
{
    public required long start;
    public required long end;
}
