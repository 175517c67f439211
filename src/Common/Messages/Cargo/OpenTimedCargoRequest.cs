namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.STORE_OPEN_CARGO"/>.</summary>
public class OpenTimedCargoRequest
{
    public required int crateIndex;
}
