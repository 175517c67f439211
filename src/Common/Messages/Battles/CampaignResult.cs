namespace Ironvale.Messages;

public class CampaignResult : BattleResult
{
    public string ID = "";
    public int addKey;
}
