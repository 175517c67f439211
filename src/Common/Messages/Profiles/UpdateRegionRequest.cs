namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_UPDATE_REGION"/>.</summary>
public class UpdateRegionRequest
{
    public required string region;
}
