namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.GIFTS_CLAIM_TUTORIAL_GIFT"/>.</summary>
public class ClaimTutorialGiftRequest
{
    public required string giftID;
}
