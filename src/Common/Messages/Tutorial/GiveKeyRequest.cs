namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_GIVE_KEY"/>.</summary>
public class GiveKeyRequest
{
    public required int addKey;
    public int quantity = 1;
    public bool removeAssociatedCurrencyModifiers;
}
