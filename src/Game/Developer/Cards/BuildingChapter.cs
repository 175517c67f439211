/*
 * Lists the buildings of a faction and describes one level of a building as groups of figures.
 * Read fetches the row of the chosen level and the row after it, then lets one helper fill each
 * group: stats, abilities, price and limits. Only the stats use the next row, to show what an
 * upgrade gains. Production and storage sit in tables of their own, keyed by the full name of the
 * building's level.
 */
namespace Ironvale.Game.Developer;

/// <summary>Buildings with their cost, production, storage and unlocks.</summary>
internal sealed class BuildingChapter : Chapter
{

    public override string Title => "Text_Menu_Build";

    /// <summary>
    /// The level 1 row stands for the whole building, so it is listed once; the further levels
    /// become steps.
    /// </summary>
    public override IEnumerable<Entry> Find(Faction side) =>
        from building in Tables.Buildings.GetValues()
        where building.m_Level == 1 && building.m_Faction == side
        select new Entry(building.m_Name, building.GetTextName(), building.m_Name + "_Image01", "Icon_Base");

    public override int CountSteps(Entry entry) => CountLevels(Tables.Buildings, entry);

    public override FactSheet Read(Entry entry, int step, int rank)
    {
        BuildingData building = Tables.Buildings.Get(IdOf(entry, step))!;
        // Null at the highest level, which ReadStats must allow for.
        BuildingData? next = Tables.GetNextLevelData(building);
        return new FactSheet($"{building.GetGridWidth()} × {building.GetGridDepth()}", building.GetTextDescription(),
            [new FigureGroup("", ReadStats(building, next)), ReadAbilities(building), ReadPrice(building), ReadLimits(building)]);
    }

    /// <summary>
    /// Each comparison passes the next level's value through a null-conditional access, so at the
    /// highest level Gain receives null instead of a number.
    /// </summary>
    private static List<Figure> ReadStats(BuildingData building, BuildingData? next)
    {
        // Total hit points are read from a handle made for each level, while damage comes directly
        // from the rows.
        TunableHandle now = TunableHandle.Create(Tables, building, 0);
        TunableHandle? later = next == null ? null : TunableHandle.Create(Tables, next, 0);
        List<Figure> figures = [new("Icon_HP", LocUtil.Localize("Text_ENUM_HP"), Write(now.TotalHP), Gain(now.TotalHP, later?.TotalHP))];
        // Damage, fire rate and range are left out for a building that can't attack. Only damage
        // is compared with the next level.
        if (building.CanAttack())
        {
            figures.Add(new Figure("Icon_DPS", LocUtil.Localize("Text_ENUM_DPS"), $"{building.m_DPS:0.0}", Gain(building.m_DPS, next?.m_DPS)));
            figures.Add(new Figure("Icon_FireRate", LocUtil.Localize("Text_ENUM_FireRate"), building.GetTextHitRate()));
            figures.Add(new Figure("Icon_Range", LocUtil.Localize("Text_ENUM_Range"), $"{building.GetTextRange()} · {Write(building.m_AtkRng)}"));
        }

        // The presence of a row decides: a building that produces nothing has none and gets
        // neither figure. The rate and the capacity are both compared with the row of the next
        // level, if there is one.
        if (Tables.ResourceProduction.TryGet(building.m_FullName, out ResourceProduction? made))
        {
            ResourceProduction? more = next == null ? null : Tables.ResourceProduction.Get(next.m_FullName);
            string name = LocUtil.Localize("Text_ENUM_ProductionRate", NameOf(made.m_ProductionType));
            figures.Add(
                new Figure("Icon_ProductionRate", name, Write(made.m_ProductionRatePerHour),
                    Gain(made.m_ProductionRatePerHour, more?.m_ProductionRatePerHour)));
            figures.Add(
                new Figure("Icon_ProductionCapacity", LocUtil.Localize("Text_ENUM_ProductionCapacity"), Write(made.m_ProductionCapacity),
                    Gain(made.m_ProductionCapacity, more?.m_ProductionCapacity)));
        }

        // Independent of production, so a building with rows in both tables shows both sets of
        // figures.
        if (Tables.ResourceStorage.TryGet(building.m_FullName, out ResourceStorage? kept))
        {
            ResourceStorage? more = next == null ? null : Tables.ResourceStorage.Get(next.m_FullName);
            figures.Add(
                new Figure(IconOf(kept.m_ResourceType), LocUtil.Localize("Text_ENUM_StorageCapacity"), Write(kept.m_ResourceCapacityGlobal),
                    Gain(kept.m_ResourceCapacityGlobal, more?.m_ResourceCapacityGlobal)));
        }

        return figures;
    }

    private static FigureGroup ReadAbilities(BuildingData building)
    {
        // GetAbilities fills the list it is given; ids without an ability row are dropped below.
        var ids = new List<int>();
        Tables.GetAbilities(building, 0, ids);
        return new FigureGroup(LocUtil.Localize("Text_Cards_Abilities"),
            [.. ids.Select(Tables.Abilities.Get)
                .OfType<AbilityData>().Select(static ability => new Figure("Icon_Ranks", ability.GetTextName(), Note: Join(ability.GetStats())))]);
    }

    /// <summary>The cost of this level.</summary>
    private static FigureGroup ReadPrice(BuildingData building)
    {
        // Oil is listed even when it costs 0, whereas intel appears only above 0.
        List<Figure> figures = [Price(CurrencyType.Oil, building.m_CostResourceOil)];
        // Intel is CurrencyType.Gold in code; BraskUtil.ConvertCurrencyEnum maps it to the same
        // word.
        if (building.m_CostResourceIntel > 0)
            figures.Add(Price(CurrencyType.Gold, building.m_CostResourceIntel));
        // Build times are stored in minutes but written from seconds: 90 becomes 5400 before
        // formatting.
        figures.Add(new Figure("Icon_Time", LocUtil.Localize("Text_UI_Time"), UI.Util.SecondsToString(building.m_BuildTime * ServerTime.SECONDS_PER_MINUTE)));
        figures.Add(new Figure("Icon_Diamonds", LocUtil.Localize("Text_UI_Finish"), Write(building.m_CostInstantPremium)));
        return new FigureGroup(LocUtil.Localize("Text_UI_Cost"), figures);
    }

    /// <summary>The building limit per headquarters level.</summary>
    private static FigureGroup ReadLimits(BuildingData building)
    {
        // The first figure is the headquarters level that unlocks the building; the limits follow
        // in rising order of level.
        var figures = new List<Figure> { new("Icon_Base", LocUtil.Localize("Text_UI_HQ"), Write(building.m_HQUnlockReq)) };
        string name = LocUtil.Localize("Text_Building_Built");
        for (int level = 1; level <= BuildingRestriction.MAX_HQ; level++)
        {
            int limit = Tables.BuildingRestrictions.GetLimit(building.m_Name, level);
            // Only levels that change the limit get a line: with limits 1, 1 and 2 at levels 5, 6
            // and 7, level 6 adds nothing and level 7 adds a 2. Level 1 is compared with the
            // lookup for level 0.
            if (limit != Tables.BuildingRestrictions.GetLimit(building.m_Name, level - 1))
                figures.Add(new Figure("Icon_Add", $"{name} · {LocUtil.Localize("Text_UI_HQ")} {level}", Write(limit)));
        }

        return new FigureGroup(LocUtil.Localize("Text_Building_Requires"), figures);
    }
}
