namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ALLIANCE_JOIN_REQUEST"/>.</summary>
public class JoinPrivateAllianceRequest
{
    public required int allianceid;
}
