using System.Collections;

namespace Ironvale.Game;

/// <summary>Reports the player's region to the game server when it has changed.</summary>
public sealed class RegionManager : Singleton<RegionManager>
{
    /// <summary>The last region that the server has accepted for this account.</summary>
    public static string CachedRegion
    {
        get => Prefs.GetText(PrefName);
        private set => Prefs.SetText(PrefName, value);
    }

    private static string PrefName => "CACHED_REGION_" + PlayerWallet.Get()?.GetUserID();

    public void OnLogin() => Run(ReportRegion());

    private static IEnumerator ReportRegion()
    {
        AnalyticsUploader uploader = AnalyticsUploader.Instance!;
        yield return Wait.Until(() => uploader.IsGeoDone() && PlayerWallet.Get()?.HasUserID() == true);
        if (uploader.GetRegion() is { Length: > 0 } region && region != CachedRegion)
            ServerInterface.UpdateRegion(region, () => CachedRegion = region);
    }
}
