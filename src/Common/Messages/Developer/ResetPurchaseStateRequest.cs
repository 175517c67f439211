namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.DEV_EVENT_RESET_PURCHASE_STATE_FOR_USER"/>.</summary>
public class ResetPurchaseStateRequest
{
    public required string eventInstanceID;
}
