namespace Ironvale.Engine;

/// <summary>A banner, an interstitial or a rewarded video. Only banners can be hidden and moved.</summary>
public interface IAd
{
    event Action<AdEvent>? Changed;

    bool IsLoaded { get; }

    /// <summary>Names the network that supplied it; empty while nothing is loaded.</summary>
    string Adapter { get; }

    void Load(string unitID);

    void Show();

    void Hide()
    {
    }

    void Move(AdPosition position)
    {
    }

    void Destroy()
    {
    }
}
