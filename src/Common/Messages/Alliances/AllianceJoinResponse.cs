namespace Ironvale.Messages;

public class AllianceJoinResponse : BaseServerResponse
{
    /// <summary>Missing if the alliance no longer takes the player.</summary>
    public AllianceInfo? info;
    public GetAchievableListResponse? achievables;
    public int numMembers;
}
