/*
 * Builds a complete set of design sheets in memory, each stored as serialized bytes under its
 * sheet name. The constructor first gives every known sheet an empty list and then replaces those
 * that need rows, so a sheet without rows here can still be read. Rows refer to each other by
 * plain strings and numbers, which nothing in this class checks, so a renamed ID must be changed
 * wherever it is used. The result is used directly through Read or written to a file with WriteTo,
 * which reads the sheets back through the same method.
 */
namespace Ironvale.ServerBench;

/// <summary>
/// Minimal design data for testing the server: a few buildings, cards and offers with round numbers. It is independent of the real design
/// data.
/// </summary>
public sealed class SmallDesign : ISheetSource
{
    /// <summary>
    /// Price of the first level; AddBuildings multiplies it by the level, so level 3 costs 300.
    /// </summary>
    public const int TURRET_OIL = 100;
    public const int TURRET_XP = 7;
    public const int POST_OIL = 10;
    public const int TASK_DIAMONDS = 3;
    public const int CAMP_DIAMONDS = 4;
    public const int CAMP_OIL = 200;
    /// <summary>
    /// Number of wall levels for each side, and so the bulk of the building rows.
    /// </summary>
    public const int POST_LEVELS = 99;
    public const int ALLIANCE_MEMBERS = 3;
    /// <summary>
    /// Half of the 14 days that the event lasts, so this component ends while the others go on.
    /// </summary>
    public const int HAULERS_DAYS = 7;
    public const int RAID_OIL = 300;
    public const int AREA_CREDITS = 16;
    /// <summary>
    /// At the 900 an hour set in AddBuildings, a pump is full after 10 minutes.
    /// </summary>
    public const int PUMP_CAPACITY = 150;
    public const int BOX_PRICE = 5;
    public const int LEVEL_CREDITS = 40;
    /// <summary>
    /// Shared by all buildings at all levels, so health does not grow with an upgrade.
    /// </summary>
    public const int BUILDING_HEALTH = 300;

    private readonly Dictionary<string, byte[]> m_Sheets = [];

    public SmallDesign()
    {
        // The element type is known only at run time, so the empty list is created by reflection.
        // Add later overwrites the entries that get rows.
        foreach ((string name, Type row) in Sheets.All)
            m_Sheets[name] = Nrbf.Write((object)Activator.CreateInstance(typeof(List<>).MakeGenericType(row))!);

        AddBuildings();
        AddCards();
        AddCrates();
        // The rates are diamonds per unit: at 0.01, 100 oil are worth one diamond, and at 0.05, 20
        // credits are.
        Add(new GlobalTunable { m_ID = "BaseOilStorage", IntValue = 5000, FloatValue = 5000 },
            new GlobalTunable { m_ID = "BaseMetalStorage", IntValue = 5000, FloatValue = 5000 },
            new GlobalTunable { m_ID = "BattleCargo_MaxCharges", IntValue = 12 },
            new GlobalTunable { m_ID = "BattleCargo_ResetDuration", IntValue = 28800 },
            new GlobalTunable { m_ID = "BattleCargo_ResetDiamondCost", IntValue = 40 },
            new GlobalTunable { m_ID = "DiamondsPerOil", FloatValue = 0.01f },
            new GlobalTunable { m_ID = "DiamondsPerMineral", FloatValue = 0.01f },
            new GlobalTunable { m_ID = "DiamondsPerIntel", FloatValue = 0.01f },
            new GlobalTunable { m_ID = "DiamondsPerCredit", FloatValue = 0.05f });
        Add(new AllianceTunables { m_ID = "AllianceCreate_Cost", m_Value = 20 }, new AllianceTunables
        {
            m_ID = "AllianceMembers_Max", m_Value = ALLIANCE_MEMBERS,
        });
        AddTasks();
        AddMap();
        AddEvents();
        Add(new AllianceDonationLimits
        {
            m_PvPTier = 1,
            m_Request_Common = 3,
            m_Donate_Common = 2,
            m_DailyDonationLimit = 9,
            m_RequestCooldownHrs = 8,
            m_RewardPlayerXP_Common = 2,
            m_RewardArdel_Common = 5,
        });
        Add(new BannedWord { ID = "bilge" });
        // This sheet holds JSON instead of a serialized list of rows, so it is stored directly and
        // not through Add. Both languages define the same keys.
        m_Sheets[LanguageSource.NAME] = System.Text.Json.JsonSerializer.SerializeToUtf8Bytes(new
        {
            en = new { Text_Mail_Welcome = "Welcome", Text_Mail_Accepted_Body = "You are in" },
            de = new { Text_Mail_Welcome = "Willkommen", Text_Mail_Accepted_Body = "Du bist dabei" },
        });
        // The total is what a player needs to reach the level: 0 for level 1, 20 for level 2 and
        // 80 for level 5. It must stay the sum of the m_XPToNext values of the levels below.
        Add(Enumerable.Range(1, 5).Select(level => new PlayerProgression
        {
            m_LevelNum = level,
            m_XPToNext = 20,
            m_TotalXP = (level - 1) * 20,
            m_RewardCargoID = "Bronze",
        }).ToArray());
    }

    /// <summary>
    /// Returns null for a name that is neither in Sheets.All nor the language sheet. The array is
    /// the stored one, not a copy, so callers must not change it.
    /// </summary>
    public byte[]? Read(string sheetName) => m_Sheets.GetValueOrDefault(sheetName);

    /// <summary>Writes the sheets to a file that a standalone server can load.</summary>
    public void WriteTo(string file) => SheetPack.Write(file, m_Sheets.Keys, this);

    /// <summary>
    /// Creates the row for one level of a building. The ID is composed from name and level, so
    /// callers pass the name without a level; an hq of 0 sets no required headquarters level.
    /// </summary>
    private static BuildingData Building(
        string name, int level, Faction faction, int size, BuildingRole role, int oil, float minutes, int xp, int hq = 0)
    {
        var row = new BuildingData
        {
            m_Faction = faction,
            m_Role = role,
            m_CostResourceOil = oil,
            m_BuildTime = minutes,
            m_PlayerXP = xp,
            m_CostInstantPremium = 2,
            m_HQUnlockReq = hq,
            m_HP = BUILDING_HEALTH,
            m_DeployElement = MovementElement.Land,
        };
        row.SetID(CardNames.FullName(name, level));
        row.SetGridSize(size);
        return row;
    }

    /// <summary>
    /// Unlike Building, takes the full name including the level, such as BBuild_HQ01, which must
    /// match the ID of a building row.
    /// </summary>
    private static StartingBuildings Placed(string name, float x, float z)
    {
        var row = new StartingBuildings { X = x, Z = z };
        row.SetID(name);
        return row;
    }

    /// <summary>
    /// Adds the buildings and the sheets that depend on them. Each side gets 3 × 4 rows from the
    /// first loop, one oil store and 99 walls, which makes 112 rows, or 224 in total.
    /// </summary>
    private void AddBuildings()
    {
        var rows = new List<BuildingData>();
        foreach ((Faction faction, string side) in (ReadOnlySpan<(Faction, string)>)[(Faction.Brask, "B"), (Faction.Skarn, "S")])
        {
            for (int level = 1; level <= 3; level++)
            {
                rows.Add(Building(side + "Build_HQ", level, faction, 6, BuildingRole.HQ, 500, 8, 20));
                // Level and required headquarters level are the same: a level 2 turret costs 200
                // oil and needs a level 2 headquarters. The pump below follows the same rule,
                // while the radar has no such requirement.
                rows.Add(Building(side + "Def_MGTurret", level, faction, 2, BuildingRole.Turret, TURRET_OIL * level, 1, TURRET_XP, level));
                rows.Add(Building(side + "Build_OilProd", level, faction, 3, BuildingRole.Resource, 50, 1, 3, level));
                rows.Add(Building(side + "Build_Radar", level, faction, 2, BuildingRole.Support, 20, 1, 4));
            }

            rows.Add(Building(side + "Build_OilStor", 1, faction, 4, BuildingRole.Resource, 0, 0, 0));
            for (int level = 1; level <= POST_LEVELS; level++)
                rows.Add(Building(side + "Def_TankTrap", level, faction, 1, BuildingRole.Wall, POST_OIL, 0, 0));
        }

        // The rows of both sides are collected first because a second Add of the same row type
        // would replace the first.
        Add(rows.ToArray());
        // Both sides start with the same layout: a headquarters and an oil store, but no pump,
        // radar or turret.
        Add(Placed("BBuild_HQ01", 3, -17), Placed("BBuild_OilStor01", -6, -9),
            Placed("SBuild_HQ01", 3, -17), Placed("SBuild_OilStor01", -6, -9));
        // Of all the pumps, just the first level on the Brask side has production data, so tests
        // of production need that one.
        Add(new ResourceProduction
        {
            m_LookupID = "BBuild_OilProd01",
            m_ProductionType = CurrencyType.Oil,
            m_ProductionRatePerHour = 15 * 60,
            m_ProductionCapacity = PUMP_CAPACITY,
        });
        Add(new ResourceStorage { m_LookupID = "BBuild_OilStor01", m_ResourceType = CurrencyType.Oil, m_ResourceCapacityGlobal = 5000 },
            new ResourceStorage { m_LookupID = "SBuild_OilStor01", m_ResourceType = CurrencyType.Oil, m_ResourceCapacityGlobal = 5000 });
        // Index 0 holds 0 and each index from 1 to MAX_HQ holds 2, so the array has MAX_HQ + 1
        // entries and a headquarters level can serve as the index. The second array allows 1000 in
        // the same way, enough for tests with many walls.
        int[] limits = [0, .. Enumerable.Repeat(2, BuildingRestriction.MAX_HQ)];
        int[] many = [0, .. Enumerable.Repeat(1000, BuildingRestriction.MAX_HQ)];
        Add(new BuildingRestriction { m_ID = "BDef_MGTurret", m_Limit = limits }, new BuildingRestriction { m_ID = "BBuild_OilProd", m_Limit = limits },
            new BuildingRestriction { m_ID = "BBuild_Radar", m_Limit = limits }, new BuildingRestriction { m_ID = "BDef_TankTrap", m_Limit = many });
        Add(new BaseAreaBuildingUnlocks { m_Name = "Area", m_ID = 1, m_AreaUnlockLevel = 1, m_CostMinerals = 100, m_Faction = Faction.Brask, m_Level = 1 });
    }

    /// <summary>
    /// Adds six units at three levels each and one hidden unit, 19 soldier rows in all, followed by
    /// spells, upgrade costs and an item.
    /// </summary>
    private void AddCards()
    {
        var soldiers = new List<SoldierData>();
        foreach ((string name, Faction faction) in (ReadOnlySpan<(string, Faction)>)[
                     ("Hero_Grannik", Faction.Brask), ("Troop_Deckhand", Faction.Brask), ("Troop_Bosun", Faction.Brask),
                     ("Hero_Vessaline", Faction.Skarn), ("Troop_SkarnTrooper", Faction.Skarn), ("Troop_Sealer", Faction.Skarn)])
        {
            for (int level = 1; level <= 3; level++)
            {
                var row = new SoldierData
                {
                    m_Faction = faction, m_HealTimeMin = 1440, m_HealCost = 8, m_Class = name.StartsWith("Hero") ? SoldierClass.Hero : SoldierClass.Troop,
                };
                row.SetID(CardNames.FullName(name, level));
                soldiers.Add(row);
            }
        }

        var summoned = new SoldierData { m_Faction = Faction.Brask, m_Hidden = true };
        summoned.SetID(CardNames.FullName("Pet_Dumpling", 1));
        // The hidden unit has to go into the same call as the others, or it would replace them.
        Add([.. soldiers, summoned]);
        Add(((string[])["Sp_Gen_Flare", "Sp_B_Crate", "Sp_S_Reprimand"]).Select(name =>
        {
            var row = new SpellData { m_Charges = 3, m_RechargeCost = 10 };
            row.SetID(CardNames.FullName(name, 1));
            return row;
        }).ToArray());
        // Only the first card cost rises with the level: 1, 2 and 3 cards. The other costs are the
        // same at each level, which keeps expected values in tests simple.
        Add(Enumerable.Range(1, 3).Select(level => new UnitLevelCost
        {
            m_UnitLevel = level,
            m_CardCost = [level, 1, 1, 1],
            m_ArdelCost = [LEVEL_CREDITS, 60, 100, 200],
            m_PlayerXP = [2, 3, 5, 8],
            m_RequiredHQLevel = [1, 1, 1, 1],
        }).ToArray());
        Add(new ItemData { ID = "Item_Speed5", CoreID = "Item_Speed5", ClassType = ClassType.Speedup, ItemType = ItemType.Consume, Value = 300 });
    }

    /// <summary>
    /// Adds crates, their contents and the offers that sell them. Both crates name the drop table
    /// DT, which is the CoreID that Drop gives to its rows.
    /// </summary>
    private void AddCrates()
    {
        Add(((string[])["Free", "Bronze"]).Select(name => new CargoShipmentContents
        {
            m_CoreID = name,
            DropTableCoreID = "DT",
            m_UnlockTimeMins = name == "Free" ? 0 : 60,
            m_UnlockCostGems = 6,
        }).ToArray());
        // The card and the item must exist in AddCards under these names. An equal minimum and
        // maximum, as for Item_Speed5, fixes the quantity.
        Add(Drop("Currency_Credits", DropItemType.Currency, 20, 40), Drop("Currency_Diamonds", DropItemType.Currency, 4, 6),
            Drop("Currency_Oil", DropItemType.Currency, 5, 50), Drop("Troop_Deckhand", DropItemType.Card, 2, 5),
            Drop("Item_Speed5", DropItemType.Item, 1, 1));
        // The offers cover three cases: one without a purchase limit, one that can be bought once
        // and one tied to a schedule.
        Add(new StoreData
        {
            m_ID = "Box", m_CostResourcePremium = BOX_PRICE, m_CargoContentID1 = "Bronze", m_CargoContentValue1 = 1, m_ItemType = StoreItemType.Cargo,
        },
            new StoreData { m_ID = "Once", m_CostResourcePremium = 1, MaxBuy = 1, m_CargoContentID1 = "Bronze", m_CargoContentValue1 = 1 },
            new StoreData { m_ID = "Monday", m_CostResourcePremium = 1, CronID = "Monday", DurationSeconds = 86400, m_CargoContentID1 = "Bronze" });
        // In cron notation this is midnight at the start of each Monday; with the offer's duration
        // of 86400 seconds, the offer lasts for that day.
        Add(new CronData { ID = "Monday", Expression = "0 0 * * 1" });
    }

    private void AddTasks()
    {
        // The times are in minutes: 1440 is one day and 43200 is 30 days.
        Add(new MissionTunable { m_ID = "Mission_RefreshTime_Minutes", m_Value = 1440 }, new MissionTunable
        {
            m_ID = "MegaMission_RefreshTime_Minutes", m_Value = 43200,
        });
        // The 30 points of Mission_Build equal what Mega_1 requires, so this one mission is enough
        // to reach the crate. Mission_Crate sets no points.
        Add(Reward(new MissionData { ID = "Mission_Build", Type = AchievableType.UpgradeOrConstruct, Priority = 2, MegaMissionPoints = 30 }, TASK_DIAMONDS),
            Reward(new MissionData { ID = "Mission_Crate", Type = AchievableType.CargoOpen, Val1 = 1, Priority = 1 }, TASK_DIAMONDS));
        Add(new MegaMissionData { ID = "Mega_1", Index = 0, RequiredPoints = 30, RewardCargoID = "Bronze" });
        var first = new AchievementData { ID = "Ach_HQ1", Type = AchievableType.BuildLvlOr, Val1 = 1 };
        first.SetStr1("BBuild_HQ");
        // Forms a chain through RequiredID: the second achievement depends on the first and asks
        // for headquarters level 2 instead of 1.
        var second = new AchievementData { ID = "Ach_HQ2", Type = AchievableType.BuildLvlOr, Val1 = 2, RequiredID = "Ach_HQ1" };
        second.SetStr1("BBuild_HQ");
        Add(Reward(first, TASK_DIAMONDS), Reward(second, TASK_DIAMONDS));
        Add(Reward(new TipsData { ID = "Tip_Hero", Type = AchievableType.PostHero }, TASK_DIAMONDS),
            Reward(new TipsData { ID = "Tip_Join", Type = AchievableType.AllianceJoin }, TASK_DIAMONDS));
    }

    /// <summary>
    /// Adds map nodes, raid limits, ranks and battles. The campaign node's ID is also the one that
    /// Map gives to all battles, so both must change together.
    /// </summary>
    private void AddMap()
    {
        Add(new MapNodeData { m_ID = "CAM_Z0_A1000_N1", m_RegionID = MapNodeData.REGION_CAM, m_AreaID = 1000 },
            new MapNodeData { m_ID = "PVP_Z1_A2_N1", m_RegionID = MapNodeData.REGION_PVP, m_AreaID = 2, m_AreaUnlockCost = 100 },
            new MapNodeData { m_ID = "PVP_Z1_A3_N1", m_RegionID = MapNodeData.REGION_PVP, m_AreaID = 3, m_AreaRadarLvl = 1 });
        // 20 percent of a full base storage of 5000 oil is 1000, exactly the maximum, so larger
        // stocks are needed to see the cap take effect.
        Add(new ResourceStealing { m_OppHQLvl = 1, m_StoredOilPercent = 0.2f, m_MaxOilAvailable = 1000 });
        // Starts at level 0, since the starting base has no radar.
        Add(Enumerable.Range(0, 3).Select(level => new MapTunableData { RadarLevel = level, InvasionsMax = 2, PVPAreas = 2 }).ToArray());
        // Neither row sets a key, so their order is what tells them apart and must be kept.
        Add(new MapCreditData { m_StorageCapacity = 50, m_TotalCreditsPerHr = 5 }, new MapCreditData
        {
            m_StorageCapacity = 160, m_TotalCreditsPerHr = AREA_CREDITS,
        });
        // The second tier is gained at 20 points and lost at 10, so a small loss right after
        // promotion does not lead straight back.
        Add(new PvPRank { m_PvPTier = 1 }, new PvPRank { m_PvPTier = 2, m_VPUnlocked = 20, m_VPDemoted = 10 });
        // Camp_2 requires 30001, the completion number of Camp_1, so the two must be won in order.
        // A 0 means that nothing is required.
        Add(Map("Camp_1", PveMapType.Campaign, 30001, 0), Map("Camp_2", PveMapType.Campaign, 30002, 30001), Map("Raider", PveMapType.Challenge, 0, 0),
            Map("Lesson", PveMapType.Tutorial, 0, 0));
    }

    /// <summary>
    /// Builds a battle against Skarn with fixed rewards. Only a Challenge moves victory points, 28
    /// for a win and 14 for a defeat; other types leave both at 0.
    /// </summary>
    private static PveMapData Map(string id, PveMapType type, int key, int needed) => new()
    {
        m_ID = id,
        m_Type = type,
        m_Faction = Faction.Skarn,
        m_CompleteID = key,
        m_RequiredCompleteID = needed,
        m_Level = 1,
        m_NodeID = "CAM_Z0_A1000_N1",
        m_GemContentValue = CAMP_DIAMONDS,
        m_OilContentValue = CAMP_OIL,
        m_VictoryVPAward = type == PveMapType.Challenge ? 28 : 0,
        m_DefeatVPLoss = type == PveMapType.Challenge ? 14 : 0,
    };

    /// <summary>One event and one locker, which repeat without a gap.</summary>
    private void AddEvents()
    {
        // The span is 14 days, which the EndSeconds values below repeat as 14 * 86400; a change to
        // one needs a change to the other.
        const string START = "2026-01-01T00:00:00Z", END = "2026-01-15T00:00:00Z";
        Add(new EventData { ID = "Regatta", Enabled = true, Start = START, End = END });
        Add(
            new ProgressionComponent { ID = "Builders", EventID = "Regatta", ProgressionTrigger = AchievableType.UpgradeOrConstruct, EndSeconds = 14 * 86400 },
            new ProgressionComponent { ID = "Wreckers", EventID = "Regatta", ProgressionTrigger = AchievableType.DealDamageAnyUnit, EndSeconds = 14 * 86400 },
            new ProgressionComponent { ID = "Haulers", EventID = "Regatta", EndSeconds = HAULERS_DAYS * 86400 });
        // 21600 seconds are six hours, so attempts reset four times a day.
        Add(new SurvivalComponent { ID = "Raft", EventID = "Regatta", AttemptResetPeriod = 21600, EndSeconds = 14 * 86400 });
        Add(new ProgressionReward { ID = "Step", ProgressionComponentID = "Builders", PointsRequired = 2, RewardEventCurrency01 = 40 });
        // The boards differ in kind and source: Board ranks single players by Builders, Pacts
        // ranks alliances by Haulers. The Cup below belongs to Pacts and goes to rank 1 only.
        Add(
            new LeaderboardComponent { ID = "Board", ProgressionComponentID = "Builders", LeaderboardType = LeaderboardType.Solo },
            new LeaderboardComponent { ID = "Pacts", ProgressionComponentID = "Haulers", LeaderboardType = LeaderboardType.Alliance });
        Add(new LeaderboardReward
        {
            ID = "Cup", LeaderboardComponentID = "Pacts", RankingType = RankingType.Absolute, RequiredRank = 1, RewardEventCurrency01 = 500,
        });
        // BuyoutDropTableCoreID must equal the CoreID of the drops below, or the locker would have
        // no contents.
        Add(new BuyoutGachaData
        {
            ID = "Locker",
            Enabled = true,
            Faction = Faction.Brask,
            Start = START,
            End = END,
            BuyoutDropTableCoreID = "Locker",
            RollCostCurrency = "Diamonds",
            RollcostValue = 1,
            ResetCostCurrency = "Diamonds",
            ResetCostValue = 2,
        });
        var coins = new BuyoutDropData
        {
            ID = "Coins", CoreID = "Locker", FactionFilter = Faction.Brask, Enabled = true, ItemType = BuyoutItemType.Currency,
            RollType = BuyoutRollType.BuyoutRandom, m_Stock = 3, m_ItemQuantityMin = 10,
        };
        coins.SetItemName("Currency_Credits");
        Add(coins, new BuyoutDropData
        {
            ID = "Best", CoreID = "Locker", FactionFilter = Faction.Brask, Enabled = true, ItemType = BuyoutItemType.Card,
            RollType = BuyoutRollType.BuyoutFinalItem, m_ItemName = "Hero_Grannik", m_ItemQuantityMin = 5,
        });
    }

    /// <summary>
    /// Changes the row it is given and returns the same object, so it can be used inside a call to
    /// Add. The generic type keeps the concrete row type, from which Add picks the sheet.
    /// </summary>
    private static TRow Reward<TRow>(TRow task, int diamonds) where TRow : TaskReward
    {
        task.SetRewardValueDiamonds(diamonds);
        return task;
    }

    /// <summary>
    /// Uses one name as both row ID and item name, so an item can appear only once in the table DT
    /// without a clash of IDs.
    /// </summary>
    private static DropData Drop(string name, DropItemType type, int min, int max)
    {
        var row = new DropData
        {
            ID = name,
            CoreID = "DT",
            Enabled = true,
            ItemType = type,
            RollType = DropRollType.Guaranteed,
            m_ItemQuantityMin = min,
            m_ItemQuantityMax = max,
        };
        row.SetItemName(name);
        return row;
    }

    /// <summary>
    /// Replaces the whole sheet, so all rows of a type must come in one call. The sheet is chosen
    /// by the static type of the arguments, and a sequence must be turned into an array first, or
    /// the sequence itself would be taken as a single row. For a type with several sheet names,
    /// only the first is filled.
    /// </summary>
    private void Add<TRow>(params TRow[] rows) => m_Sheets[Sheets.NamesOf(typeof(TRow))[0]] = Nrbf.Write(rows.ToList());
}
