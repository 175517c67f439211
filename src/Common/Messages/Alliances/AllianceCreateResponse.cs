namespace Ironvale.Messages;

public class AllianceCreateResponse : BaseServerResponse
{
    public int id;
    public GetAchievableListResponse? achievables;
}
