namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ALLIANCE_JOIN_PUBLIC_ALLIANCE"/>.</summary>
public class JoinAllianceRequest
{
    public required int allianceid;
}
