namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.DEV_GIVE_UNIT"/>.</summary>
public class GiveUnitRequest
{
    public required string id;
    public required int amount;
}
