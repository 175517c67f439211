/*
 * Starts loading both backgrounds when created, holds the loading screen through LoadingUpdate
 * until IsDone, and hands out the sprite for the player's current faction. The handles belong to
 * this object, which unloads them when it is destroyed.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>Loads the locker's background of both factions, and keeps the loading screen up until they have arrived.</summary>
public sealed class BuyoutGachaDownLoader : BaseLoadingBehaviour
{
    public const string DEFAULT_BG_BRASK = "BuyoutGacha_Brask", DEFAULT_BG_SKARN = "BuyoutGacha_Skarn";

    private readonly Dictionary<string, BundleAssetHandle<Sprite>?> m_BGSpriteHandleList = [];

    public static BuyoutGachaDownLoader? Instance { get; private set; }

    public Sprite? GetBGSpriteImage() => PlayerWallet.Get()?.GetPlayerFaction() switch
    {
        Faction.Brask => m_BGSpriteHandleList.GetValueOrDefault(DEFAULT_BG_BRASK)?.GetAsset(),
        Faction.Skarn => m_BGSpriteHandleList.GetValueOrDefault(DEFAULT_BG_SKARN)?.GetAsset(),
        _ => null,
    };

    /// <summary>
    /// A null handle counts as done, or a background that gave no handle would hold up loading
    /// forever.
    /// </summary>
    public bool IsDone() => m_BGSpriteHandleList.Values.All(static handle => handle?.IsDone() != false);

    public void MakeBGSpriteList()
    {
        // Unloads the old handles first; overwriting the entries would lose them while still
        // loaded.
        ClearBGSpriteList();
        foreach (string name in (string[])[DEFAULT_BG_BRASK, DEFAULT_BG_SKARN])
            m_BGSpriteHandleList[name] = BraskABM.Instance.LoadAssetAsyncFromCatalog<Sprite>(name);
    }

    public void ClearBGSpriteList()
    {
        foreach (BundleAssetHandle<Sprite>? handle in m_BGSpriteHandleList.Values)
            handle?.Unload();
        m_BGSpriteHandleList.Clear();
    }

    protected override IEnumerator LoadingUpdate()
    {
        yield return Wait.Until(IsDone);
    }

    protected override void WhenCreated()
    {
        Instance = this;
        MakeBGSpriteList();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        // A newer instance may have taken over, and its reference must survive.
        if (Instance == this)
            Instance = null;
        ClearBGSpriteList();
    }
}
