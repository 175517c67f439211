namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_GIVE_KEYS"/>.</summary>
public class GiveKeysRequest
{
    public required int[] keys;
}
