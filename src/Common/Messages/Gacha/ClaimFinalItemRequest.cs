namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.BUYOUT_CLAIM_FINAL"/>.</summary>
public class ClaimFinalItemRequest
{
    public required string gachaid;
}
