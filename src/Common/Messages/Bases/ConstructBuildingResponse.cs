namespace Ironvale.Messages;

public class ConstructBuildingResponse : BaseServerResponse
{
    /// <summary>Not 0 while the building is under construction. Buildings that come with new land have none.</summary>
    public int? state;
    public int buildingID;
    public long[]? cur;
}
