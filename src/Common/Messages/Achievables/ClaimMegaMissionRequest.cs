namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.MISSION_COLLECT_REWARD_MONTHLY"/>.</summary>
public class ClaimMegaMissionRequest
{
    public required int tierno;
}
