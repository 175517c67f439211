using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Game;

/// <summary>
/// Preloads the sprites that a mode's screens can show, so that look-ups never wait. The loading screen stays up until all are loaded.
/// </summary>
public sealed partial class SpriteLoader : BaseLoadingBehaviour
{
    /// <summary>The suffix of some log messages.</summary>
    private const string DOT = ".";

    private static SpriteLoader? s_Singleton;

    static SpriteLoader() => Host.OnReset(static () => s_Singleton = null);

    /// <summary>In currency order, excluding event currencies.</summary>
    [Authored] public Sprite?[] CurrencySprites { get; private set; } = [];

    /// <summary>The other faction's alliance currency.</summary>
    [Authored] public Sprite? TazonSprite { get; private set; }
    [Authored] public Sprite? XPSpriteSkarn { get; private set; }
    [Authored] public Sprite? XPSpriteBrask { get; private set; }
    [Authored] public Sprite? BraskTrophySprite { get; private set; }
    [Authored] public Sprite? SkarnTrophySprite { get; private set; }
    [Authored] public Sprite?[] LeaderboardRankSprites { get; private set; } = [];

    /// <summary>One per rarity, as for the charge panels.</summary>
    [Authored] public Sprite?[] APPanels { get; private set; } = [];
    [Authored] public Sprite?[] ChargePanels { get; private set; } = [];
    [Authored] public Sprite?[] SpellStatIcons { get; private set; } = [];

    /// <summary>The placeholder for a missing sprite.</summary>
    [Authored] public Sprite? NoImage { get; private set; }

    public static Sprite? XPIcon => IsSkarn ? s_Singleton?.XPSpriteSkarn : s_Singleton?.XPSpriteBrask;

    public static Sprite? TrophyIcon => IsSkarn ? s_Singleton?.SkarnTrophySprite : s_Singleton?.BraskTrophySprite;

    private static bool IsSkarn => Played.Side == Faction.Skarn;

    public static bool Exists() => s_Singleton.Exists();

    public static bool IsDoneLoading() => s_Singleton is { IsLoadingFinished: true };

    public static SpriteLoader? Get()
    {
        if (!IsDoneLoading())
            Log.Error("SpriteLoader.Get() No one should be trying to access us, we're not done loading");
        return s_Singleton;
    }

    public static Sprite? GetNoImage() => Get()?.NoImage;

    /// <summary>A card's portrait.</summary>
    public static Sprite? GetImage(int coreID) => FindOrNoImage("GetImage", coreID, static loader => loader.m_Sprites);

    /// <summary>A hero or trooper from head to foot, or a vehicle, for whom <see cref="LoadFigures"/> has been called.</summary>
    public static Sprite? GetFigure(int coreID) => FindOrNoImage("GetFigure", coreID, static loader => loader.m_Figures);

    /// <summary>Begins to load the large images of those who have fought a battle that has just been decided.</summary>
    /// <param name="cheers">Whether the people cheer or are only content; null after a defeat.</param>
    /// <param name="soaked">The names of the cards that were beaten, whose people have towels after a victory.</param>
    public static void LoadFigures(bool? cheers, IReadOnlyCollection<string> soaked)
    {
        // A replay has no page for its result.
        if (!Modes.InBattle || s_Singleton is not { } loader)
            return;
        foreach (SoldierData soldier in GetBattleCards().Select(CardDB.Get).OfType<SoldierData>())
        {
            bool isPerson = soldier.m_Class != SoldierClass.Vehicle, isSoaked = soaked.Contains(soldier.m_Name), isHappy = isPerson && cheers == true;
            if (isHappy)
                loader.m_Cheering.Add(soldier.m_CoreID);
            string pose = isHappy ? isSoaked ? "_Figure04" : "_Figure02"
                : !isPerson || cheers == null ? "_Figure01"
                : !isSoaked ? "_Figure03"
                : "_Figure05";
            loader.m_Figures.Load(soldier.m_CoreID, soldier.m_Name + pose);
        }
    }

    /// <summary>Whether the image of <see cref="GetFigure"/> shows somebody who cheers.</summary>
    public static bool IsCheering(int coreID) => s_Singleton?.m_Cheering.Contains(coreID) == true;

    public static bool AreFiguresLoaded() => s_Singleton?.m_Figures.IsDone != false;

    /// <summary>
    /// A hero or trooper who leans out of a large card. Few are ever shown, so the first call begins to load it, and returns null.
    /// </summary>
    public static Sprite? GetRisen(string card) => GetOnDemand(card + "_Risen01");

    /// <summary>A hero or trooper who cheers, from head to foot. As with <see cref="GetRisen"/>, the first call returns null.</summary>
    public static Sprite? GetCheering(string card) => GetOnDemand(card + "_Figure02");

    /// <summary>
    /// Who defends a base: a gun or a hero's head, which fill a square, or a soldier as on a card. As with <see cref="GetRisen"/>, the first call
    /// returns null.
    /// </summary>
    public static Sprite? GetDefender(string card) => GetOnDemand(card + (BraskABM.Instance.HasAsset(card + "_Small01") ? "_Small01" : "_Image01"));

    /// <summary>A hero's head.</summary>
    public static Sprite? GetHeroImage(int coreID) => FindOrNoImage("GetSmallImage", coreID, static loader => loader.m_SmallSprites);

    /// <summary>Sprites of items, alliance banners and achievements.</summary>
    public static Sprite? GetNamedImage(string name) => FindOrNoImage("GetNamedImage", name, static loader => loader.m_NamedSprites);

    public static Sprite? GetAchievementImage(string imageID) => Find("GetAchievementImage", imageID, static loader => loader.m_NamedSprites);

    public static Sprite? GetAttributeImage(AttributeType attribute) =>
        Find("GetAttributeImage", attribute, static loader => loader.m_AttributeSprites);

    public static Sprite? GetPvPTierImage(int tier) => Find("GetPvPTierImage", tier, static loader => loader.m_PvPTierSprites);

    /// <summary>Null for a card without a rank.</summary>
    public static Sprite? GetRankupImage(int rank) =>
        rank <= RankupData.NO_RANK ? null : Find("GetRankImage", rank, static loader => loader.m_RankupSprites);

    public static Sprite? GetStoreItemImage(string imageName) => Find("GetStoreItemImage", imageName, static loader => loader.m_StoreSprites);

    public static Sprite? GetRandomHeroRaritySprite(Rarity rarity) =>
        Find("GetRandomHeroRaritySprite", rarity, static loader => loader.m_RandomHeroRaritySprites);

    public static Sprite? GetRandomItemRaritySprite(Rarity rarity) =>
        Find("GetRandomItemRaritySprite", rarity, static loader => loader.m_RandomItemRaritySprites);

    public static Sprite? GetCargoImage(string assetName)
    {
        if (!TryGet("GetCargoImage", DOT, out SpriteLoader? loader))
            return null;
        if (loader.m_CargoSprites.TryGetValue(assetName, out BundleAssetHandle<Sprite>? handle))
            return handle?.GetAsset();
        Log.Error($"SpriteLoader.GetCargoImage() Asset {assetName} is not loaded.");
        return null;
    }

    public static Sprite? GetCargoImageFromGrade(string gradeID)
    {
        if (!TryGet("GetCargoImageFromGrade", DOT, out SpriteLoader? loader))
            return null;
        if (!CargoShipmentContentsDB.TryGet(gradeID, out CargoShipmentContents? cargo))
        {
            Log.Error($"SpriteLoader.GetCargoImageFromGrade() Cargo grade '{gradeID}' does not exist");
            return null;
        }

        string assetName = ImageNameOf(cargo);
        if (loader.m_CargoSprites.TryGetValue(assetName, out BundleAssetHandle<Sprite>? handle))
            return handle?.GetAsset();
        Log.Error($"SpriteLoader.GetCargoImageFromGrade() Asset {assetName} for grade {gradeID} is not loaded.");
        return null;
    }

    public static Sprite? GetCurrencyImage(CurrencyType type)
    {
        if (!TryGet("GetCurrencyImage", DOT, out SpriteLoader? loader))
            return null;
        return type switch
        {
            CurrencyType.Alliance when Played.AllianceCurrencySide == Faction.Skarn => loader.TazonSprite,

            // Battles have the resource bars, but load no event sprites.
            >= CurrencyType.EventCurrency01 and <= CurrencyType.EventCurrency05 =>
                EventSpriteLoader.Exists() ? EventSpriteLoader.GetCurrencySprite(type) : null,
            _ => loader.CurrencySprites.ElementAtOrDefault((int)type),
        };
    }

    /// <summary>One barrel, bar or coin as an object, like crates and items; the currency's icon where there is no such image.</summary>
    public static Sprite? GetPiece(CurrencyType type) =>
        EventCurrencyDB.Instance.GetEventCurrency(type, ServerTime.UtcNow) is { } token ? GetPiece(token) : GetLoot(PIECE + type) ?? GetCurrencyImage(type);

    public static Sprite? GetPiece(EventCurrency token) => GetLoot(PIECE + token.CurrencySprite) ?? EventSpriteLoader.GetCurrencySprite(token.ID);

    /// <summary>What a raid without loot brings home.</summary>
    public static Sprite? GetBoot() => GetLoot(BOOT);

    /// <summary>Ranks beyond the last badge use the last one.</summary>
    public static Sprite? GetLeaderboardRankSprite(int rank) =>
        s_Singleton is { LeaderboardRankSprites: { Length: > 0 } badges } ? badges[Math.Clamp(rank, 0, badges.Length - 1)] : null;

    public static Sprite? GetAPPanel(Rarity rarity) =>
        TryGet("GetAPPanel", "", out SpriteLoader? loader) ? loader.APPanels.ElementAtOrDefault((int)rarity) : null;

    public static Sprite? GetChargesPanel(Rarity rarity) =>
        TryGet("GetChargesPanel", "", out SpriteLoader? loader) ? loader.ChargePanels.ElementAtOrDefault((int)rarity) : null;

    public static Sprite? GetStatSprite(SpellStat stat) =>
        TryGet("GetStatSprite", "", out SpriteLoader? loader) ? loader.SpellStatIcons.ElementAtOrDefault((int)stat) : null;

    protected override void WhenCreated() => s_Singleton = this;

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        if (s_Singleton == this)
            s_Singleton = null;
    }

    private static Sprite? GetLoot(string image) => s_Singleton?.m_StoreSprites.GetValueOrDefault(image)?.GetAsset();

    private static bool TryGet(string operation, string end, [NotNullWhen(true)] out SpriteLoader? loader)
    {
        loader = Get();
        if (loader == null)
            Log.Error($"SpriteLoader.{operation}() Doesnt exist{end}");
        return loader != null;
    }

    private static Sprite? Find<TKey>(string operation, TKey key, Func<SpriteLoader, SpriteTable<TKey>> family)
        where TKey : notnull =>
        TryFind(operation, DOT, key, family, out BundleAssetHandle<Sprite>? handle) ? handle?.GetAsset() : null;

    private static Sprite? FindOrNoImage<TKey>(string operation, TKey key, Func<SpriteLoader, SpriteTable<TKey>> family)
        where TKey : notnull =>
        TryFind(operation, "", key, family, out BundleAssetHandle<Sprite>? handle) ? handle?.GetAsset() ?? s_Singleton!.NoImage : null;

    private static Sprite? GetOnDemand(string image)
    {
        if (s_Singleton is not { } loader || !BraskABM.Instance.HasAsset(image))
            return null;
        loader.m_SpritesOnDemand.Load(image, image);
        return loader.m_SpritesOnDemand[image]?.GetAsset();
    }

    private static bool TryFind<TKey>(
        string operation, string end, TKey key, Func<SpriteLoader, SpriteTable<TKey>> family, out BundleAssetHandle<Sprite>? handle)
        where TKey : notnull
    {
        handle = null;
        if (!TryGet(operation, end, out SpriteLoader? loader))
            return false;
        if (family(loader).TryGetValue(key, out handle))
            return true;
        Log.Error($"SpriteLoader.{operation}() Image not loaded for {key}{end}");
        return false;
    }
}
