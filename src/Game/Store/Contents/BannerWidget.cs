namespace Ironvale.Game;

/// <summary>The ribbon on an offer: one banner for each <see cref="StoreBannerType"/> after None.</summary>
public sealed class BannerWidget : Behaviour
{
    [Authored] public SceneObject[] Banners { get; private set; } = [];
    [Authored] public Text[] BannerText { get; private set; } = [];

    public void InitializeBanner(StoreData? offer)
    {
        foreach ((int index, SceneObject banner) in Banners.Index())
            banner.Active = (int?)offer?.m_BannerType == index + 1;
        if (offer == null)
            return;
        foreach (Text text in BannerText)
            LocUtil.LocalizeAndAssignText(text, offer.m_BannerText);
    }
}
