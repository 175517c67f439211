namespace Ironvale.Messages;

public class ConstructBuildingResponse : BaseServerResponse
{
    public int state;
    public int buildingID;
    public long[]? cur;
}
