namespace Ironvale.Engine;

/// <summary>What was asked of the messaging service.</summary>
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
