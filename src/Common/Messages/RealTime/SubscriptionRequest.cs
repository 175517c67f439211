namespace Ironvale.Messages;

/// <summary>Subscribes to channels, or ends subscriptions.</summary>
public class SubscriptionRequest : RealTimeRequest
{
    public required string[] ch;
}
