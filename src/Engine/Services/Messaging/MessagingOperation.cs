namespace Ironvale.Engine;

/// <summary>The kind of request made to the messaging service.</summary>
public enum MessagingOperation
{
    Connect,
    Subscribe,
    Unsubscribe,
    Publish,
    Count,
    History,
    Members,
}
