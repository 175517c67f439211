namespace Ironvale.Game;

/// <summary>Advertisements that bring a reward.</summary>
public interface IAdUnits
{
    void OnGetAdViews(ServerInterface.AdsGetListResponse reply);

    void OnCollectRewards(ServerInterface.AdsCollectRewardResponse reply);
}
