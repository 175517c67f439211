namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.BUYOUT_RESET"/>.</summary>
public class GachaResetRequest
{
    public required string gachaid;
}
