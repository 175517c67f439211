/*
 * Tells whether a tutorial gift was added, with the currencies if present.
 */
namespace Ironvale.Messages;

public class ClaimTutorialGiftResponse : BaseServerResponse
{
    public bool addedGift;
    public long[]? cur;
}
