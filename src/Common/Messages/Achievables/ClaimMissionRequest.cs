namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.MISSION_COLLECT_REWARD"/>.</summary>
public class ClaimMissionRequest
{
    public required string missionid;
}
