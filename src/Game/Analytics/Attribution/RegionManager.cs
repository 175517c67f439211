using System.Collections;

namespace Ironvale.Game;

/// <summary>Reports the player's region to the game server when it has changed.</summary>
public sealed class RegionManager : Singleton<RegionManager>
{
    private const string REGION_PREF = "CACHED_REGION";

    /// <summary>The last region that the server has accepted.</summary>
    public static string CachedRegion
    {
        get => Prefs.GetText(REGION_PREF);
        private set => Prefs.SetText(REGION_PREF, value);
    }

    public void OnLogin() => Run(ReportRegion());

    private static IEnumerator ReportRegion()
    {
        AnalyticsUploader uploader = AnalyticsUploader.Instance!;
        yield return Wait.Until(() => uploader.IsGeoDone() && PlayerWallet.Get()?.HasUserID() == true);
        if (uploader.GetRegion() is { Length: > 0 } region && region != CachedRegion)
            ServerInterface.UpdateRegion(region, () => CachedRegion = region);
    }
}
