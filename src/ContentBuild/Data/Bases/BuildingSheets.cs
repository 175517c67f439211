/*
 * Writes the building rows for both factions from the plans in the economy. Make walks faction,
 * plan and level; for each level it adds the building, its production and storage rows, and, where
 * the building has one, the ability it points to. Placed buildings also get one row of limits for
 * each faction. The plans carry no faction letter, so NameOf supplies it wherever a row is named,
 * while lookups in the economy use the bare plan name.
 */
namespace Ironvale.ContentBuild.Data;

/// <summary>Generates all building levels of both factions, with their production, storage and limits.</summary>
internal sealed class BuildingSheets(CardNumbers numbers, BaseEconomy economy) : ISheetMaker
{
    public void Make(DesignFolder design, SheetSet sheets)
    {
        var abilities = new AbilityMaker(numbers, sheets);
        // Abilities that are already being generated. Counterparts of both factions can resolve to
        // the same common name, and adding it a second time returns false, which prevents
        // duplicate rows.
        var shared = new HashSet<string>();
        foreach (Faction faction in new[] { Faction.Brask, Faction.Skarn })
        {
            foreach (BuildingPlan plan in economy.Buildings)
            {
                string name = NameOf(plan, faction);
                string? ability = FindAbility(plan, faction);
                // Decided once before the level loop, so that it holds for every level; asking
                // inside the loop would generate the ability at level 1 only.
                bool first = ability != null && shared.Add(ability);
                for (int level = 1; level <= plan.Levels; level++)
                {
                    BuildingData building = MakeBuilding(plan, faction, name, level);
                    if (ability != null)
                        building.m_AbilityIDs[0] = CardNames.NameLevelToID(ability, level);
                    // Health and strength come from the plan, which both factions share, so an
                    // ability in common has the same inputs whichever faction generates it.
                    if (first)
                        MakeAbility(plan, ability!, building, abilities);
                    sheets.Add(building);
                    AddStores(plan, building, sheets);
                }

                // The limits are indexed by headquarters level, with entry 0 included, hence
                // MAX_HQ + 1 entries.
                if (plan.Placed)
                    sheets.Add(new BuildingRestriction
                    {
                        m_ID = name, m_Limit = [.. Enumerable.Range(0, BuildingRestriction.MAX_HQ + 1).Select(plan.GetLimit)],
                    });
            }
        }
    }

    public static string NameOf(BuildingPlan plan, Faction faction) => (faction == Faction.Brask ? "B" : "S") + plan.Name;

    /// <summary>The two factions' counterparts share an ability, unless each has its own numbers.</summary>
    private string? FindAbility(BuildingPlan plan, Faction faction)
    {
        string word = AbilityMaker.WordOf(plan.Name);
        string own = $"Ab_{(faction == Faction.Brask ? "B" : "S")}_{word}";
        string common = "Ab_" + word;
        // Numbers for the faction's own ability win over the common ones. Each faction is tested
        // separately, so one may have its own ability while the other uses the common one.
        if (numbers.Has(own))
            return own;
        // A building with a Beat gets an ability even without numbers in the table, because the
        // ability row is what carries its cooldown.
        return numbers.Has(common) || plan.Row.Has("Beat") ? common : null;
    }

    private BuildingData MakeBuilding(BuildingPlan plan, Faction faction, string name, int level)
    {
        DesignRow row = plan.Row;
        // Only the part before the first underscore is put in capitals: BDef_Cannon gives
        // Text_BDEF_Cannon. A name without an underscore would fail in the slicing below.
        int split = name.IndexOf('_');
        string text = $"Text_{name[..split].ToUpperInvariant()}{name[split..]}";
        int minutes = plan.GetMinutes(level);
        // The headquarters is the only building with a required player level, and it asks for its
        // own previous level, so level 1 asks for 0. Hidden buildings ask for no headquarters; the
        // others follow GetHQ.
        var building = new BuildingData
        {
            m_Faction = faction,
            m_Class = row.Choice<BuildingClass>("Class"),
            m_Role = row.Choice<BuildingRole>("Role"),
            m_HP = plan.GetHealth(level),
            m_DPS = (float)plan.GetDamage(level),
            m_AtkRng = (float)row.Number("Range"),
            m_TargetType = row.Choice("Target", TargetType.Surface),
            m_AttackProperties = row.Choice<AttackProperties>("Attack"),
            m_DisplayHitRate = FireRate.GetHitRate(row),
            m_DisplayRange = row.Flag("Cone") ? DisplayRange.Cone : DisplayRange.Avg,
            m_Hidden = plan.Hidden,
            m_APValue = row.Whole("AP"),
            m_BuildTime = minutes,
            m_PlayerXP = plan.GetXP(level),
            m_PlayerUnlockReq = IsHeadquarters(plan) ? economy.GetPlayerLevelFor(level) : 0,
            m_HQUnlockReq = IsHeadquarters(plan) ? level - 1
                : plan.Hidden ? 0
                : plan.GetHQ(level),
            m_CostResourceOil = plan.GetOil(level),
            m_CostResourceIntel = plan.GetIntel(level),
            m_CostInstantPremium = BuildingPlan.GetDiamonds(minutes),
            m_TextName = text,
            m_TextDescription = text + "_Desc",
        };
        building.SetID(CardNames.FullName(name, level));
        building.SetBuildElement(row.Choice("Element", MovementElement.Land));
        building.SetGridSize(row.Whole("Depth"));
        // Words fill the slots in the order they are written. An unknown word is reported and
        // still takes up its slot, as None.
        string[] abilities = row.Words("Abilities");
        for (int i = 0; i < abilities.Length; i++)
            building.m_BuildingAbilities[i] = ReadAbility(row, abilities[i]);
        return building;
    }

    private static bool IsHeadquarters(BuildingPlan plan) => plan.Name == "Build_HQ";

    private static BuildingAbility ReadAbility(DesignRow row, string text)
    {
        switch (text)
        {
            case "AB_SPAWN":
                return BuildingAbility.Spawn;
            case ResourceProduction.JSON_NAME:
                return BuildingAbility.ProduceResource;
            case ResourceStorage.JSON_NAME:
                return BuildingAbility.StoreResource;
            default:
                row.Report("Abilities", $"{text} is not a building ability");
                return BuildingAbility.None;
        }
    }

    private static void MakeAbility(BuildingPlan plan, string ability, BuildingData building, AbilityMaker abilities)
    {
        // The text key is built from the plan's name, so both factions show the same text even
        // when their abilities differ.
        CardRow card = abilities.Start(ability, building.m_Level, building.m_Rarity, "Text_Ab_" + AbilityMaker.WordOf(plan.Name));
        // The cooldown must be set before Finish, which adds the card and its tuning to the
        // sheets.
        if (plan.Row.Has("Beat"))
            card.Set("Cooldown", plan.Row.Number("Beat"));
        // Strength is passed beside the level so that growth follows the building's curve: level 3
        // of ten grows as strength 5.
        abilities.Finish(card, new CardLevel(building.m_Level, plan.GetStrength(building.m_Level), building.m_HP));
    }

    /// <summary>
    /// The two tables are checked independently, so a building listed in both gets both rows, and
    /// one listed in neither gets none. The rows refer to the building by its full name, which
    /// includes faction and level.
    /// </summary>
    private void AddStores(BuildingPlan plan, BuildingData building, SheetSet sheets)
    {
        if (economy.GetProduct(plan.Name) is var product and not CurrencyType.None)
            sheets.Add(new ResourceProduction
            {
                m_LookupID = building.m_FullName,
                m_ProductionType = product,
                m_ProductionRatePerHour = economy.GetRate(plan.Name, building.m_Level),
                m_ProductionCapacity = economy.GetHeld(plan.Name, building.m_Level),
            });
        if (economy.GetStored(plan.Name) is var stored and not CurrencyType.None)
            sheets.Add(new ResourceStorage
            {
                m_LookupID = building.m_FullName,
                m_ResourceType = stored,
                m_ResourceCapacityGlobal = economy.GetCapacity(plan.Name, building.m_Level),
            });
    }
}
