/*
 * Holds one unit's damage, split by target, for PvpResults.damageInfo.
 */
namespace Ironvale.Messages;

public class UnitDamageDealtInfo
{
    public required string unitID;
    public long damageToLandBuildings;
    public long damageToSeaBuildings;
    public long damageToSoldiers;
}
