namespace Ironvale.Messages;

public class AllianceCreateResponse : BaseServerResponse
{
    /// <summary>0 if the alliance can't be founded.</summary>
    public int id;
    public AllianceInfo? info;
    public GetAchievableListResponse? achievables;
}
