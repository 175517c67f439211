namespace Ironvale.Messages;

/// <summary>The buildings that come with new land.</summary>
public class AreaUnlock : BaseServerResponse
{
    public ConstructBuildingResponse? areaUnlock1;
    public ConstructBuildingResponse? areaUnlock2;
}
