namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_BASE_PURCHASE_BASE_AREA"/>.</summary>
public class VerifyAreaUnlockRequest
{
    public required int baseAreaLevel;
}
