namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ALLIANCE_KICK_USER"/>.</summary>
public class KickPlayerRequest
{
    public required string userid;
}
