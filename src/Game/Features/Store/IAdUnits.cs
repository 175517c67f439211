namespace Ironvale.Game;

/// <summary>Advertisements that bring a reward.</summary>
public interface IAdUnits
{
    bool HasRewardedVideoLoaded { get; }

    /// <summary>Of those that the main menu offers.</summary>
    int GetRemainingWatchCount();

    void OnGetAdViews(ServerInterface.AdsGetListResponse reply);

    void OnCollectRewards(ServerInterface.AdsCollectRewardResponse reply);

    /// <summary>Views left of the ad that rerolls a crate.</summary>
    int RemainingRerolls { get; }
}
