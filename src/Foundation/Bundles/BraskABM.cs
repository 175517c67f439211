namespace Ironvale.Game;

/// <summary>The game's content: models, templates, sprites and scenes.</summary>
public static class BraskABM
{
    public const string ABM_NAME = "ABM";

    /// <summary>The kinds of unit assets; the member names are part of the asset names.</summary>
    public enum UnitBundleAssetType
    {
        Base,
        Battle,
        Model,
        Inv,
        Store,
        Image,
    }

    public static ABM Instance => Create();

    public static bool Exists() => ABMs.Exists(ABM_NAME);

    public static bool IsInitialized() => Exists() && Instance.IsInitialized;

    public static ABM Create() => Exists() ? ABMs.Get(ABM_NAME)! : ABMs.Create(ABM_NAME);

    /// <summary>Building models vary by level; a level without its own model uses that of level 1.</summary>
    public static BundleAssetHandle<T>? LoadUnitBundleAsset<T>(UnitBundleAssetType kind, UnitData row)
        where T : EngineObject
    {
        string name = kind switch
        {
            UnitBundleAssetType.Model => row.ModelAssetName,
            UnitBundleAssetType.Battle => row.PrefabAssetName,
            _ => row.m_Name,
        };
        string first = $"{name}_{kind}01";
        return row is BuildingData && kind == UnitBundleAssetType.Model
            ? Instance.LoadAssetAsyncFromCatalog<T>($"{name}_{kind}{CardNames.LevelToString(row.m_Level)}", first)
            : Instance.LoadAssetAsyncFromCatalog<T>(first);
    }

    public static BundleAssetHandle<Template>? LoadCargoBundleAsset(string cargoCoreID)
    {
        bool isKnown = CargoShipmentContentsDB.TryGet(cargoCoreID, out CargoShipmentContents? cargo);
        return Instance.LoadAssetAsyncFromCatalog<Template>(isKnown ? GetCargoModelName(cargo!) : "Cargo_Generic_Model01");
    }

    /// <summary>The crate of the player's side.</summary>
    public static string GetCargoModelName(CargoShipmentContents cargo) =>
        Played.Side == Faction.Skarn && cargo.SkarnModelOverride.Length > 0 ? cargo.SkarnModelOverride : cargo.ModelAssetName;

    public static BundleAssetHandle<Template>? LoadBuyoutPresentationBundleAsset(string assetName) =>
        Instance.LoadAssetAsyncFromCatalog<Template>(assetName);

    public static BundleLevelHandle LoadLevelBundleAsset(string levelName, bool additive) =>
        Instance.LoadSceneAsync("level/" + levelName.ToLowerInvariant(), levelName, additive, setActive: false);
}
