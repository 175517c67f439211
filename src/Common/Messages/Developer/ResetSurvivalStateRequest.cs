namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.DEV_EVENT_RESET_SURVIVAL_EVENT_STATE"/>.</summary>
public class ResetSurvivalStateRequest
{
    public required string eventInstanceID;
    public required string survivalComponentID;
}
