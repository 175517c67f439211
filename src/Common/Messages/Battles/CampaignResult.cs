namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.INVASION_CAMPAIGN_BATTLE_DONE"/>.</summary>
public class CampaignResult : BattleResult
{
    public required string ID;
    public int addKey;
}
