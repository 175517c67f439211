namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ALLIANCE_GET_ALLIANCE_INFO"/>.</summary>
public class GetAllianceInfoRequest
{
    public required int allianceid;
}
