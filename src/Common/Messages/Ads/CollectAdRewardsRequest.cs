namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ADS_COLLECT_REWARD"/>.</summary>
public class CollectAdRewardsRequest
{
    public required string ad_id;
}
