namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.STORE_START_UNLOCK"/>.</summary>
public class CargoStartUnlockRequest
{
    public required int crateIndex;
}
