/*
 * Builds the design tables from the repository's content folder and checks that sound data gives
 * no problems and spoilt data the expected ones. Tests that spoil something first call
 * CopyContent, change a file in the copy and build from there, so the real content stays
 * untouched. Each test object has its own copy folder, which Dispose removes. FindContent also
 * serves other test classes that need the real tables.
 */
using Ironvale.ContentBuild.Data;
using Ironvale.Rules;
using Xunit;

namespace Ironvale.ContentBuild.Tests;

/// <summary>Builds the game's own tables, and corrupted copies of them.</summary>
public sealed class DesignSheetsTests : IDisposable
{
    private static readonly string s_Content = FindContent();

    /// <summary>
    /// Only a path at first; the folder comes into being when a test needs it.
    /// </summary>
    private readonly string m_Copy = Path.Combine(Path.GetTempPath(), "ironvale-design-" + Guid.NewGuid().ToString("N"));

    public void Dispose()
    {
        // Tests that only read the real content never create the folder, and Delete would throw on
        // a missing one.
        if (Directory.Exists(m_Copy))
            Directory.Delete(m_Copy, true);
    }

    [Fact]
    public void The_games_tables_are_valid_and_round_trip_through_one_file()
    {
        DesignSheets sheets = DesignSheets.Build(Path.Combine(s_Content, "data"));
        // The spoiling tests rest on this: because the untouched tables have no problems, whatever
        // they find must come from their own change.
        Assert.Empty(sheets.Problems);

        Directory.CreateDirectory(m_Copy);
        string file = Path.Combine(m_Copy, "sheets");
        sheets.WriteTo(file);
        List<string> errors = [];
        // Loading goes through the written file alone, so the counts below show whether sheets got
        // lost on the way.
        DesignTables tables = DesignTables.Load(file, errors.Add);
        Assert.Empty(errors);
        Assert.Equal(sheets.Tables.Soldiers.Count, tables.Soldiers.Count);
        Assert.Equal(sheets.Tables.Store.Count, tables.Store.Count);
    }

    /// <summary>Figures that the design states explicitly, at high levels, so that every curve is exercised.</summary>
    [Fact]
    public void Curves_reach_the_designs_own_figures()
    {
        DesignTables tables = DesignSheets.Build(Path.Combine(s_Content, "data")).Tables;

        BuildingData headquarters = tables.Buildings.Get(NameId.Of("BBuild_HQ20"))!;
        Assert.Equal((1_400_000, 210_000, 656f), (headquarters.m_CostResourceOil, headquarters.m_CostResourceIntel, headquarters.m_BuildTime));
        // The design's figure of 420 is twice the hourly rate, so the table itself must hold 210.
        Assert.Equal(420, 2 * tables.ResourceProduction.Get("BBuild_OilProd02")!.m_ProductionRatePerHour);
        // The capacity is worked out for a base whose list of buildings holds nothing but this
        // store.
        Assert.Equal(13_800, ResourceRules.GetCapacity(tables, CurrencyType.Oil, [tables.Buildings.Get(NameId.Of("BBuild_OilStor02"))!]));
        Assert.Equal(30, tables.BuildingRestrictions.GetLimit("SDef_TankTrap", 20));
        Assert.Equal([140, 50, 12, 2], tables.UnitLevelCosts.Get(20)!.m_CardCost);
        Assert.Equal("Troop_Volunteer05", tables.SpellTunables.Get(NameId.Of("Sp_B_Hands05"))!["SpawnUnitID"].StringValue);

        SoldierData trundle = tables.Soldiers.Get(NameId.Of("Veh_Trundle03"))!;
        TunableHandle veteran = TunableHandle.Create(tables, trundle, 3);
        Assert.Equal((1392, 363, 167, 167), ((int)trundle.m_HP, veteran.ArmorHP, veteran.ArmorHPBoost, veteran.HPBoost));
    }

    /// <summary>
    /// Each case names a file, a text in it, its replacement and the column to be blamed. That
    /// column needn't be the edited one: raising the contents of Shop_Oil1 from 4000 to 40000 is
    /// reported at the price, m_CostResourcePremium, because the two no longer match. Layout files
    /// have no columns and give a position such as "x -1" instead, and an empty string stands for a
    /// problem without a column.
    /// </summary>
    [Theory]
    [InlineData("cards/soldiers.csv", "Troop_Lobber,Brask", "Troop_Lobber,Brsk", "Faction")]
    [InlineData("cards/soldiers.csv", "Troop_Lobber,", "Troop_Lobber2,", "FullName")]
    [InlineData("cards/soldiers.csv", "Troop_Lobber,Brask", "Lobber,Brask", "Name")]
    [InlineData("cards/spells.csv", "Sp_B_AllHands,Brask,Common,1,Control,6,yes,,20", "Sp_B_AllHands,Brask,Common,1,Control,6,yes", "Levels")]
    [InlineData("cards/numbers.csv", "Sp_B_Crate,StunDurationSec,5", "Sp_B_Crate,StunDurationSec,", "Value")]
    [InlineData("cards/numbers.csv", "Sp_B_Crate,StunDurationSec", "Sp_B_Create,StunDurationSec", "Owner")]
    [InlineData("cards/ranks.csv", "3,12,4,2", "", "CostCoreID")]
    [InlineData("cards/CustomSquadData.csv", "Tut_First,Troop_Bosun", "Tut_First,Troop_Bosum", "Unit")]
    [InlineData("cards/numbers.csv", "Ab_B_Bunker,SpawnUnitID,Troop_OldBosun", "Ab_B_Bunker,SpawnUnitID,Troop_OldBosum", "SpawnUnitID")]
    [InlineData("base/buildings.csv", "Def_Lamp,", "Def_StorLamp,", "FullName")]
    [InlineData("base/buildings.csv", "Build_IntelStor,20,3,1250,,,1,9,", "Build_IntelStor,20,3,1250,,,1,8,", "m_HQUnlockReq")]
    [InlineData("base/StartingBuildings.csv", "BBuild_OilStor01,-6,-9", "BBuild_OilStor01,3,-15", "X")]
    [InlineData("base/StartingBuildings.csv", "BBuild_OilProd01,-6,-5.5", "BBuild_OilProd01,2.5,-2.5", "X")]
    [InlineData("economy/pools.csv", "DT_A,DropTable,DT_Rare,1,2", "DT_Common,DropTable,DT_A,1", "m_ItemName")]
    [InlineData("economy/contents.csv", "Shop_Builder,Item,Item_Speed480,1", "Shop_Builder,Currency,Currency_Intel,1", "m_ItemName")]
    [InlineData("economy/contents.csv", "Pact_Epic,DropTable,DT_Epic,1", "Pact_Rares,DropTable,DT_Epic,1", "m_CargoContentID1")]
    [InlineData("economy/contents.csv", "Shop_Oil1,Currency,Currency_Oil,4000", "Shop_Oil1,Currency,Currency_Oil,40000", "m_CostResourcePremium")]
    [InlineData("settings/GlobalTunables.csv", "DiamondsPerMineral,0.004", "DiamondsPerMineral,0.002", "m_CostResourcePremium")]
    [InlineData("events/events.csv", "Derby,2026-01-10", "Derby,2026-01-11", "Start")]
    [InlineData("events/tracks.csv", "Derby_Works,Derby,Both,UpgradeOrConstruct", "Derby_Works,Derby,Both,SpeedUp", "ProgressionTrigger")]
    [InlineData("base/CameraPositionData.csv", "SeaOutpostZone2,", "SeaOutpostZone4,", "")]
    [InlineData("map/layouts/camp01.txt", "MG##. ", "Cn##. ", "x -1")]
    [InlineData("map/layouts/camp01.txt", "MG##. ", "MG####", "x 1")]
    [InlineData("map/layouts/camp01.txt", "MG##. ", "Mg##. ", "x -1")]
    [InlineData("map/PvPRanks.csv", "4,800,750", "", "")]
    [InlineData("settings/GlobalTunables.csv", "DiamondsPerOil,0.004", "DiamondsPerOil,0", "Value")]
    [InlineData("tasks/MegaMissionData.csv", "Mega_2,1,75,,60", "Mega_2,1,75,Gold,60", "RewardCargoID")]
    [InlineData("tasks/TipsData.csv", "Tip_FirstRank", "Tip_FirstRank_Tip_PostHero", "ID")]
    [InlineData("tasks/AchievementsData.csv", ",Ach_WinchHand01,2,", ",Ach_WinchHand,2,", "RequiredID")]
    [InlineData("cards/numbers.csv", "Sp_B_Fog,AtkDuration,", "Sp_B_Fog,SmokeDurationSec,6,,,\nSp_B_Fog,AtkDuration,", "SmokeDurationSec")]
    [InlineData("tasks/GoToData.csv", "GoTo_Radar", "GoTo_Rudder", "GoToID")]
    [InlineData("settings/LocalNotificationData.csv", "Notification_ID_OilMax", "Notification_ID_OilFull", "")]
    public void A_spoilt_cell_is_reported_with_its_column(string file, string sound, string spoilt, string column)
    {
        CopyContent();
        string path = Path.Combine(m_Copy, "data", file);
        string text = File.ReadAllText(path);
        // If the content has moved on and no longer holds the text, the test stops here. Otherwise
        // Replace would change nothing and the failure would look like a check that doesn't work.
        Assert.Contains(sound, text, StringComparison.Ordinal);
        File.WriteAllText(path, text.Replace(sound, spoilt, StringComparison.Ordinal));

        // Other problems may come along, as one wrong cell can upset several checks; only the
        // column is compared, not the file.
        Assert.Contains(DesignSheets.Build(Path.Combine(m_Copy, "data")).Problems, problem => problem.Column == column);
    }

    /// <summary>
    /// An empty sound leaves the English texts as they are, and an empty foreign leaves the
    /// translations. The last case drops the {0} of the English text from the translation, which
    /// counts as other arguments.
    /// </summary>
    [Theory]
    [InlineData("Text_UI_Yes,Yes", "", "fr,Text_UI_Yes,Oui", "doesn't exist")]
    [InlineData("Text_ENUM_Oil,Oil", "", "", "there is no text")]
    [InlineData("Text_ENUM_DPS,Damage per second", "", "", "there is no text")]
    [InlineData("Text_DYN_RequiresHQLevel,Needs HQ {0}", "Text_DYN_RequiresHQLevel,Needs HQ {1}", "", "fills in 1")]
    [InlineData("Text_Crate_Free,Free Crate", "Text_Crate_Free,Free Crate {0}", "", "0 arguments into")]
    [InlineData("", "", "fr,Text_DYN_RequiresHQLevel,Demande le niveau", "other arguments")]
    public void Texts_are_checked_against_English(string sound, string spoilt, string foreign, string message)
    {
        CopyContent();
        string english = Path.Combine(m_Copy, "texts", "en.csv");
        string text = File.ReadAllText(english);
        // The line breaks on both sides make it match whole lines only, so a text that merely
        // begins the same way isn't touched. An empty replacement leaves a blank line.
        if (sound.Length > 0)
            File.WriteAllText(english, text.Replace("\n" + sound + "\n", "\n" + spoilt + "\n", StringComparison.Ordinal));
        // The first three characters, "fr,", only tell the language and are cut off. The file is
        // replaced entirely: it holds the header and this one text.
        if (foreign.Length > 0)
            File.WriteAllText(Path.Combine(m_Copy, "texts", "fr.csv"), "key,text\n" + foreign[3..]);

        Assert.Contains(DesignSheets.Build(Path.Combine(m_Copy, "data")).Problems, problem => problem.Message.Contains(message, StringComparison.Ordinal));
    }

    [Fact]
    public void A_language_without_texts_is_one_error()
    {
        CopyContent();
        File.Delete(Path.Combine(m_Copy, "texts", "ko.csv"));

        // Single makes sure that a missing file isn't reported again for each text it lacks.
        Problem problem = Assert.Single(DesignSheets.Build(Path.Combine(m_Copy, "data")).Problems);
        Assert.Equal("ko", problem.Source);
    }

    [Fact]
    public void An_unreadable_cell_is_one_error()
    {
        CopyContent();
        string path = Path.Combine(m_Copy, "data/cards/soldiers.csv");
        // The start of the next row is part of the pattern, so just the cell in the row before
        // Troop_Lobber changes from F to Z.
        File.WriteAllText(path, File.ReadAllText(path).Replace("Assault,2,H,F\nTroop_Lobber", "Assault,2,H,Z\nTroop_Lobber", StringComparison.Ordinal));

        // The same problem may be reported repeatedly, hence Distinct; what matters is that no
        // different ones follow from it.
        Problem problem = Assert.Single(DesignSheets.Build(Path.Combine(m_Copy, "data")).Problems.Distinct());
        Assert.Equal("Rank 3", problem.Column);
    }

    /// <summary>
    /// Call it once per test, as File.Copy throws when the target exists. Both folders are needed,
    /// because Build is given only the data folder but also reports on the texts beside it.
    /// </summary>
    private void CopyContent()
    {
        foreach (string folder in new[] { "data", "texts" })
        {
            foreach (string file in Directory.EnumerateFiles(Path.Combine(s_Content, folder), "*", SearchOption.AllDirectories))
            {
                string target = Path.Combine(m_Copy, Path.GetRelativePath(s_Content, file));
                Directory.CreateDirectory(Path.GetDirectoryName(target)!);
                File.Copy(file, target);
            }
        }
    }

    /// <summary>
    /// Climbs from the folder of the test binaries to the one that holds the solution file, so it
    /// works for any build configuration. Without a solution file above, folder ends as null and
    /// Path.Combine throws.
    /// </summary>
    internal static string FindContent()
    {
        string? folder = AppContext.BaseDirectory;
        while (folder != null && !File.Exists(Path.Combine(folder, "Ironvale.slnx")))
            folder = Path.GetDirectoryName(folder);
        return Path.Combine(folder!, "content");
    }
}
