namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.DEV_GIVE_CARGO"/>.</summary>
public class GiveCargoRequest
{
    public required string type;
    public required int tier;
    public bool ready;
}
