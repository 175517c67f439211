/*
 * Fills the tables that the loader's static look-ups read, choosing what to load by game mode.
 * LoadingUpdate starts with the cards, only the lent ones in BattleLite, then adds buildings in
 * the base, menu images outside battles and replays, and crates last. These calls merely start
 * loads; the final wait holds the coroutine until they have ended. A table keeps the first load
 * for a key, so where two steps ask for the same key, their order decides which asset and fallback
 * are used.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>Loads the sprites that a mode needs.</summary>
public sealed partial class SpriteLoader
{
    public const string STILL_LIFES = "sprites/storeitems";

    /// <summary>Ends the names of the images that fill a frame with a hero or another prize.</summary>
    public const string WIDE_CLOSE_UP = "_Wide", TALL_CLOSE_UP = "_Tall";

    private const string ITEMS = "sprites/items", ACHIEVEMENTS = "sprites/achievements", BANNERS = "sprites/icons/banners";
    /// <summary>
    /// Loading and GetPiece both build their keys from these names, so the two must agree: Oil
    /// gives Bundle_PieceOil.
    /// </summary>
    private const string PIECE = "Bundle_Piece", BOOT = "Bundle_Boot";

    /// <summary>
    /// The members' names become part of the image names, so renaming one in the enum changes which
    /// image is asked for.
    /// </summary>
    private static readonly CurrencyType[] s_WithPiece =
    [
        CurrencyType.Oil, CurrencyType.Metal, CurrencyType.Gold, CurrencyType.Unit, CurrencyType.HardCurrency, CurrencyType.PersistentEventCurrency,
    ];

    /// <summary>Emblems that an alliance can choose from.</summary>
    public const int BANNER_COUNT = AllianceBanners.COUNT;

    /// <summary>
    /// A scratch list that LoadAbilities and LoadSpellsOf have filled anew for each card and rank.
    /// Read it to the end before the next fill, as it is shared.
    /// </summary>
    private readonly List<int> m_IDHolder = [];
    private readonly SpriteTable<AttributeType> m_AttributeSprites = [];
    /// <summary>
    /// Keyed by the final image name, after any change for the player's side, so a look-up by grade
    /// must pass through ImageNameOf first.
    /// </summary>
    private readonly SpriteTable<string> m_CargoSprites = [];
    private readonly SpriteTable<int> m_PvPTierSprites = [];
    private readonly SpriteTable<int> m_RankupSprites = [];
    /// <summary>
    /// Soldiers, spells, abilities and buildings share this table, so their core ids must not
    /// overlap: the second of two equal ids would show the first one's image.
    /// </summary>
    private readonly SpriteTable<int> m_Sprites = [];
    /// <summary>
    /// Holds the player's own heroes in the base and the other side's on the world map; it stays
    /// empty in other modes.
    /// </summary>
    private readonly SpriteTable<int> m_SmallSprites = [];
    private readonly SpriteTable<int> m_Figures = [];
    private readonly HashSet<int> m_Cheering = [];
    /// <summary>
    /// Filled by look-ups through GetOnDemand rather than by LoadingUpdate, so the loading screen
    /// doesn't wait for it.
    /// </summary>
    private readonly SpriteTable<string> m_SpritesOnDemand = [];
    /// <summary>
    /// Keyed by the plain image name even where the Skarn version was loaded, so callers needn't
    /// know about the prefix.
    /// </summary>
    private readonly SpriteTable<string> m_StoreSprites = [];
    /// <summary>
    /// Items, banners and achievements are keyed by name without their folder, so a name must be
    /// unique across all three.
    /// </summary>
    private readonly SpriteTable<string> m_NamedSprites = [];
    private readonly SpriteTable<Rarity> m_RandomHeroRaritySprites = [];
    private readonly SpriteTable<Rarity> m_RandomItemRaritySprites = [];

    /// <summary>The ids of the cards that the attacker brings to the battle. Set by the game.</summary>
    public static Func<IEnumerable<int>> GetBattleCards { get; set; } = static () => [];

    /// <summary>The name of a store image, or of its version in the colours of the player's side.</summary>
    public static string InOwnColours(string image) => IsSkarn && BraskABM.Instance.HasAsset("Skarn_" + image) ? "Skarn_" + image : image;

    /// <summary>The images of what a crate holds one by one: a piece of each currency, each event's token, and a boot.</summary>
    public static IEnumerable<string> GetPieceImages(DesignTables tables) =>
        s_WithPiece.Select(static type => type.ToString()).Concat(tables.EventCurrencies.GetValues().Select(static token => token.CurrencySprite))
            .Select(static name => PIECE + name).Append(BOOT);

    protected override IEnumerator LoadingUpdate()
    {
        if (Modes.Current == GameMode.BattleLite)
            LoadLentCards();
        else
            LoadAllCards();
        if (Modes.Current == GameMode.Base)
            LoadBuildings();
        if (!Modes.InBattleOrReplay)
            LoadMenuSprites();

        // Only the pictures of the crates themselves ship with the program, not those of the store's offers.
        foreach (CargoShipmentContents cargo in CargoShipmentContentsDB.GetValues().Where(
            static cargo => Modes.Current != GameMode.BattleLite || BraskABM.Instance.HasAsset(ImageNameOf(cargo))))
            LoadCargoSprites(cargo);

        // The manager doesn't know of loads from the bundles that ship with the program; the opening battle has only these two kinds.
        yield return Wait.Until(() => !BraskABM.Instance.IsLoading && m_Sprites.IsDone && m_CargoSprites.IsDone);
    }

    private void LoadLentCards()
    {
        LoadCargoSprites(DBManager.Tables.Cargo.Get("Bronze"));
        foreach (SquadData? card in GetBattleCards().Select(CardDB.Get))
        {
            // A card is of one kind at most, so at least one of these casts gives null, as both do
            // for an unknown id. Both methods ignore null.
            LoadSoldierSprites(card as SoldierData);
            LoadSpellSprites(card as SpellData);
        }
    }

    private void LoadAllCards()
    {
        DesignTables tables = DBManager.Tables;
        foreach (SoldierData soldier in tables.Soldiers.GetValues())
            LoadSoldierSprites(soldier);
        // Spells come after soldiers, so one that LoadSpellsOf has already requested keeps
        // Sp_Default as its fallback instead of Card_Default.
        foreach (SpellData spell in tables.Spells.GetValues())
            LoadSpellSprites(spell);
        Faction side = IsSkarn ? Faction.Skarn : Faction.Brask;
        // Both ends are included, and the number has two digits: rank 3 on the Brask side would be
        // Rank_Brask03.
        for (int rank = RankupData.MIN_RANK; rank <= RankupData.MAX_RANK; rank++)
            m_RankupSprites.LoadFrom("sprites/icons/ranktiers", rank, $"Rank_{side}{rank:00}");
        foreach (StoreData offer in tables.Store.GetValues().Where(static offer => offer.m_ItemImageSprite.Length > 0))
            m_StoreSprites.LoadFrom(STILL_LIFES, offer.m_ItemImageSprite, InOwnColours(offer.m_ItemImageSprite), "Bundle_Standard02");
        foreach (string image in GetPieceImages(tables))
            m_StoreSprites.LoadFrom(STILL_LIFES, image, image);
        // These go into the crates' table under their own names, so GetCargoImage finds them too.
        foreach (BuyoutGachaData gacha in tables.BuyoutGachas.GetValues().Where(static gacha => gacha.PresentationImage.Length > 0))
            m_CargoSprites.Load(gacha.PresentationImage, gacha.PresentationImage);
    }

    private void LoadBuildings()
    {
        foreach (BuildingData building in BuildingDB.GetValues())
        {
            // Rows can share a core id. The check skips the abilities of later rows as well, not
            // just the image, which the table would ignore by itself.
            if (building.m_Faction != Played.Side || m_Sprites.ContainsKey(building.m_CoreID))
                continue;
            m_Sprites.Load(building.m_CoreID, building.m_Name + "_Image01", "Build_Default");
            LoadAbilities(building, RankupData.NO_RANK);
        }
    }

    private void LoadMenuSprites()
    {
        DesignTables tables = DBManager.Tables;
        foreach (ItemData item in tables.Items.GetValues().Where(static item => !item.Hidden))
            LoadNamedSprite(ITEMS, item.GetImageKey());
        for (int banner = 0; banner < BANNER_COUNT; banner++)
            LoadNamedSprite(BANNERS, $"Icon_Alliance_{banner:00}");
        // Last is only the end mark and gets no image.
        for (AttributeType attribute = AttributeType.HP; attribute < AttributeType.Last; attribute++)
            m_AttributeSprites.LoadFrom("sprites/icons/attributes", attribute, $"Icon_{attribute}", "Icon_HP");
        // Tier 3 becomes Skarn_Icon_03 or Icon_03, while the fallback has no prefix on either
        // side.
        string side = IsSkarn ? "Skarn_" : "";
        foreach (PvPRank rank in tables.PvpRanks.GetValues())
            m_PvPTierSprites.LoadFrom("sprites/icons/pvptiers", rank.m_PvPTier, $"{side}Icon_{rank.m_PvPTier:00}", "Icon_01");
        AchievableData[] tasks = [.. tables.Achievements.GetValues(), .. tables.Missions.GetValues(), .. tables.Tips.GetValues()];
        foreach (string image in tasks.SelectMany(static task => (string[])[task.ItemImageSprite, task.CompleteItemImageSprite]).Distinct())
        {
            if (image.Length > 0)
                LoadNamedSprite(ACHIEVEMENTS, image);
        }

        foreach (Rarity rarity in Enum.GetValues<Rarity>())
        {
            // NumTypes gets an item image but no hero image, so asking for its hero image logs an
            // error.
            if (rarity != Rarity.NumTypes)
                m_RandomHeroRaritySprites.Load(rarity, $"Random_Hero_{rarity}");
            m_RandomItemRaritySprites.Load(rarity, $"Random_Item_{rarity}");
        }
    }

    private void LoadSoldierSprites(SoldierData? soldier)
    {
        // A hero's card shows the vehicle that he is in, which may have no card itself.
        if (soldier == null || (soldier.m_Hidden && soldier.m_Class != SoldierClass.Vehicle))
            return;
        bool isOwn = soldier.m_Faction == Played.Side;

        // A battle shows the player's own cards only, a replay those of whoever attacks.
        if (isOwn || !Modes.InBattle)
            m_Sprites.Load(soldier.m_CoreID, soldier.m_Name + "_Image01", "Card_Default");
        // Abilities and spells are needed only for visible cards of the player's side; BattleLite
        // loads portraits alone. The loop starts at NO_RANK so that unranked cards are covered.
        if (isOwn && !soldier.m_Hidden && Modes.Current != GameMode.BattleLite)
        {
            // A rank may replace what a lower one has.
            for (int rank = RankupData.NO_RANK; rank <= RankupData.MAX_RANK; rank++)
            {
                LoadAbilities(soldier, rank);
                LoadSpellsOf(soldier, rank);
            }
        }

        // The base shows the player's heroes on their posts; the map shows those of opponents.
        if (soldier.m_Class == SoldierClass.Hero && Modes.Current == (isOwn ? GameMode.Base : GameMode.WorldMap))
            m_SmallSprites.Load(soldier.m_CoreID, soldier.m_Name + "_Small01");
    }

    private void LoadSpellSprites(SpellData? spell)
    {
        if (spell != null)
            m_Sprites.Load(spell.m_CoreID, spell.m_Name + "_Image01", "Card_Default");
    }

    private void LoadAbilities(SquadData card, int rank)
    {
        DesignTables tables = DBManager.Tables;
        tables.GetAbilities(card, rank, m_IDHolder);
        foreach (int id in m_IDHolder)
        {
            // Ids without a row are skipped silently. Ability images carry the bare name, without
            // the _Image01 that cards and spells have.
            if (tables.Abilities.TryGet(id, out AbilityData? ability))
                m_Sprites.Load(ability.m_CoreID, ability.m_Name, "Ab_Default");
        }
    }

    private void LoadSpellsOf(SoldierData soldier, int rank)
    {
        DesignTables tables = DBManager.Tables;
        tables.GetSpells(soldier, rank, m_IDHolder);
        foreach (int id in m_IDHolder)
        {
            if (tables.Spells.TryGet(id, out SpellData? spell))
                m_Sprites.Load(spell.m_CoreID, spell.m_Name + "_Image01", "Sp_Default");
        }
    }

    private void LoadCargoSprites(CargoShipmentContents? cargo)
    {
        // Null can arrive from the look-up of the Bronze crate, so it is logged here instead of
        // stopping the other loads.
        if (cargo == null)
        {
            Log.Error("Tried loading Sprites for a null CargoShipmentContents");
            return;
        }

        string name = ImageNameOf(cargo);
        if (name.Length == 0)
            Log.Warning($"Tried loading sprite for CargoShipmentContents {cargo.m_CoreID} but it is empty");
        else
            m_CargoSprites.Load(name, name);
    }

    private void LoadNamedSprite(string folder, string name) => m_NamedSprites.LoadFrom(folder, name, name);

    /// <summary>
    /// On the Skarn side an override wins and is used as it stands; otherwise Crate becomes
    /// Skarn_Crate if that asset exists. The result is also the table key, so loading and look-ups
    /// must both use this method.
    /// </summary>
    private static string ImageNameOf(CargoShipmentContents cargo) =>
        IsSkarn && cargo.SkarnImageOverride.Length > 0 ? cargo.SkarnImageOverride : InOwnColours(cargo.ImageAssetName);
}
