/*
 * Holds the images of news items under their Image string, which is a bundle asset name or a web
 * address. Loading starts for the cached items while the loading screen waits, and later for each
 * item that OnNewsReceived brings. NewsCover asks TryGetSpriteForImage every frame until it gets a
 * sprite, so lookups must stay cheap: a finished download is decoded on the first request and the
 * result kept. Downloads and decoded textures belong to this object and end with it.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>Loads the images of news items, from the bundles or from the web, each once.</summary>
public sealed class NewsImageLoader : BaseLoadingBehaviour
{
    /// <summary>The loading screen waits this long at most; later images appear when they arrive.</summary>
    private const float LONGEST_WAIT = 3;

    private static NewsImageLoader? s_Singleton;

    private readonly SpriteTable<string> m_BundledSprites = [];
    private readonly Dictionary<string, WebTransfer> m_DownloadedSprites = [];

    /// <summary>Null for a download that is not an image.</summary>
    private readonly Dictionary<string, Sprite?> m_Decoded = [];

    /// <summary>
    /// The static field outlives the scene object, so a destroyed loader is turned into null here.
    /// </summary>
    public static NewsImageLoader? Instance => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>Returns null while the image is loading, and if it has failed.</summary>
    public Sprite? TryGetSpriteForImage(string image)
    {
        if (m_BundledSprites.TryGetValue(image, out BundleAssetHandle<Sprite>? handle))
            return handle?.GetAsset();
        // An entry that holds null counts as found. Without it, a file that is not an image would
        // be decoded again on every frame.
        if (m_Decoded.TryGetValue(image, out Sprite? sprite))
            return sprite;
        // The pattern also rejects null, so an address that was never requested, is still loading
        // or has failed gives null.
        if (m_DownloadedSprites.GetValueOrDefault(image) is not { Done: true, NetworkError: false, HttpError: false } download)
            return null;
        sprite = Decode(image, download.Bytes);
        m_Decoded[image] = sprite;
        return sprite;
    }

    public void StartLoadingImageForNewsItem(NewsItem item)
    {
        if (item.Image.Length == 0)
            return;
        if (item.ShouldDownloadImage)
            Download(item.Image);
        else if (BraskABM.Instance.HasAsset(item.Image))
            m_BundledSprites.Load(item.Image, SpriteLoader.InOwnColours(item.Image));
        else
            Log.Error($"NewsImageLoader: the image {item.Image} is not in the bundles");
    }

    /// <summary>
    /// Covers the items that were cached before this loader listened to OnNewsReceived.
    /// </summary>
    public void CheckForNewsImagesToLoad() => NewsManager.Instance.GetSortedCachedMessages().ForEach(StartLoadingImageForNewsItem);

    /// <summary>
    /// All is true for an empty table, so a feed without web images doesn't hold up the loading
    /// screen.
    /// </summary>
    public bool DoneLoadingImages() => m_BundledSprites.IsDone && m_DownloadedSprites.Values.All(static download => download.Done);

    protected override IEnumerator LoadingUpdate()
    {
        CheckForNewsImagesToLoad();
        // A start at 10 ends the wait at the first check after 13. The transfers go on, and
        // NewsCover picks up their images later.
        double end = Time.RealNow + LONGEST_WAIT;
        yield return Wait.Until(() => DoneLoadingImages() || Time.RealNow > end);
    }

    protected override void WhenCreated() => s_Singleton = this;

    protected override void WhenEnabled() => NewsManager.OnNewsReceived += StartLoadingImageForNewsItem;

    protected override void WhenDisabled() => NewsManager.OnNewsReceived -= StartLoadingImageForNewsItem;

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        foreach (WebTransfer download in m_DownloadedSprites.Values)
            download.Abort();
        // These textures were made by Decode, not taken from a bundle, so they are destroyed here.
        foreach (Sprite? sprite in m_Decoded.Values)
            World.Destroy(sprite?.Texture);
    }

    private static Sprite? Decode(string address, byte[] file)
    {
        try
        {
            return Sprite.Of(Texture.Decode(file, address));
        }
        catch (Exception problem) when (problem is InvalidOperationException or IndexOutOfRangeException)
        {
            Log.Warning($"NewsImageLoader: {address} is not an image");
            return null;
        }
    }

    private void Download(string address)
    {
        // Only absolute http and https addresses are requested. An address already in the table is
        // not sent again, even if several items share it.
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) || (uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps))
            Log.Warning($"NewsImageLoader: {address} is not a web address");
        else if (!m_DownloadedSprites.ContainsKey(address))
            m_DownloadedSprites.Add(address, WebTransfer.Get(address).Send());
    }
}
