namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.REPLAY_DOWNLOAD"/>.</summary>
public class GetReplayURLRequest
{
    public required string replay_id;
    public required string attacker_userid;
}
