/*
 * Adds the tip's id, null unless set, to the claim fields.
 */
namespace Ironvale.Messages;

public class ClaimTipResponse : ClaimResponse
{
    public string? tipID;
}
