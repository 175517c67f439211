namespace Ironvale.Messages;

public class UnitDamageDealtInfo
{
    public string unitID = "";
    public long damageToLandBuildings;
    public long damageToSeaBuildings;
    public long damageToSoldiers;
}
