/*
 * Writes a JSON template for each visible building and faction, naming a base template and the
 * values to set on it. Find reads the design tables and the minimum ranges, then Make derives
 * sizes, models and references from the plan's row and the faction's building name. KindOf picks
 * the base template. Many references are formed by replacing part of the building's name, so
 * renaming a building also changes which models and parts its template asks for.
 */
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Data;

/// <summary>
/// Generates each building's home base template, such as "BDef_Cannon_Base01". The common parts are in <c>bundles/buildings</c>; a file
/// there named after a building replaces the generated template.
/// </summary>
internal sealed class BuildingTemplates : IAssetSource
{
    /// <summary>Walls are too narrow to hit with a finger.</summary>
    private const float SMALLEST_TARGET = 1.4f;

    /// <summary>The buildings that have special behaviour.</summary>
    private static readonly Dictionary<string, string> s_Kinds = new()
    {
        ["Def_TankTrap"] = "WallPost",
        ["Build_Dynamo"] = "PowerPlant",
        ["Build_HeroPost"] = "HeroPost",
        ["Build_Helipad"] = "Helipad",
    };

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        // Errors in the tables are reported where the sheets are generated.
        var design = new DesignFolder(Path.Combine(content, "data"), []);
        var economy = new BaseEconomy(design);
        Dictionary<string, float> minRanges = BattleTemplates.GetMinRanges(content, design);
        // The tables are read when Find is called, but this query is lazy: templates are made as
        // the caller enumerates them, and made again if it does so twice.
        return from plan in economy.Buildings
               where !plan.Hidden
               from faction in new[] { Faction.Brask, Faction.Skarn }
               select Make(economy, plan, faction, minRanges);
    }

    private static AssetFile Make(BaseEconomy economy, BuildingPlan plan, Faction faction, Dictionary<string, float> minRanges)
    {
        string name = BuildingSheets.NameOf(plan, faction);
        int cells = plan.Row.Whole("Depth");
        // The box is 0.2 narrower than the cells: two cells give 1.8, while one cell would give
        // 0.8 and is raised to 1.4. Height is 1.5 for one cell and grows by half a unit with each
        // further one.
        float width = Math.Max(cells - .2f, SMALLEST_TARGET), height = 1 + cells * .5f;
        string side = faction == Faction.Brask ? "Ironvale" : "Skarn";
        // Centring the box at half its height puts its bottom at 0, so a change to the height must
        // reach both entries.
        var set = new Dictionary<string, object>
        {
            [":BoxCollider.Size"] = new[] { width, height, width },
            [":BoxCollider.Center"] = new[] { 0, height / 2, 0 },
            [":BuildingUnitPlayerBase.m_DamagedModelPrefab"] = $"Rubble_{side}_{cells}_Model01",
        };
        if (plan.Row.Choice("Element", MovementElement.Land) == MovementElement.Sea)
            set[":BuildingUnitPlayerBase.m_PlatformPrefab"] = $"Platform_{side}_{cells}_Model01";
        // Oil and metal stores name the matching producer as their add-on, so BBuild_OilStor
        // refers to BBuild_OilProd.
        if (economy.GetStored(plan.Name) is CurrencyType.Oil or CurrencyType.Metal)
            set[":BuildingAddOnBehaviour.m_AddOnCoreID"] = name.Replace("Stor", "Prod", StringComparison.Ordinal);
        // The ranges are looked up by the name with its faction letter, so counterparts can
        // differ.
        if (minRanges.TryGetValue(name, out float minRange))
            set[":WeaponRangeBehaviour.m_MinRange"] = minRange;
        if (plan.Row.Flag("Power"))
            set[":BuildingUnitPlayerBase.m_Processes"] = new { m_LocalLists = new[] { new { m_References = new[] { "Process_Power" } } } };
        // A wall post also names the segment and gate that go with it: BDef_TankTrap gives
        // BDef_TrapWall01, BDef_TrapWall_Model01 and BDef_TrapGate_Model01.
        if (plan.Row.Choice("Role", BuildingRole.General) == BuildingRole.Wall)
        {
            string wall = name.Replace("TankTrap", "TrapWall", StringComparison.Ordinal);
            set[":TankTrapNetworkBehaviour.m_WallSegmentID"] = wall + "01";
            set[":TankTrapNetworkBehaviour.m_WallSegmentPrefab"] = wall + "_Model01";
            set[":TankTrapNetworkBehaviour.m_GatePrefab"] = name.Replace("TankTrap", "TrapGate", StringComparison.Ordinal) + "_Model01";
        }

        return AssetFile.OfText(ModelAssets.BundleOf(name), name + "_Base01.json", Json.Write(new Dictionary<string, object>
        {
            ["template"] = name + "_Base01",
            ["base"] = KindOf(economy, plan),
            ["set"] = set,
        })) with
        { IsFallback = true, Source = $"the template of {name}" };
    }

    /// <summary>
    /// The special kinds are tried first, then storage, then production, so a building that both
    /// stores and produces becomes a storehouse.
    /// </summary>
    private static string KindOf(BaseEconomy economy, BuildingPlan plan)
    {
        if (s_Kinds.TryGetValue(plan.Name, out string? kind))
            return kind;
        return economy.GetStored(plan.Name) switch
        {
            CurrencyType.Oil or CurrencyType.Metal => "StorehouseWithSlots",
            not CurrencyType.None => "Storehouse",
            _ => economy.GetProduct(plan.Name) != CurrencyType.None ? "Producer" : "Building",
        };
    }
}
