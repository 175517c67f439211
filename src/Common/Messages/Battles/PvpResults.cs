namespace Ironvale.Messages;

public class PvpResults : BattleResult
{
    public int pvpID;
    public string node = "";
    public List<UnitDamageDealtInfo> damageInfo = [];
    public List<UnitKillCountInfo> killCountInfo = [];
}
