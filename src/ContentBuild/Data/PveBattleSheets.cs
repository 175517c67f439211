/*
 * Builds the battles against the computer. Each one starts in MakeMap, which sets the defending
 * faction, the ground and the loot, and its caller then adds or overrides fields. Camps and
 * challenges are made once for each attacking faction, while a tutorial is made once, with its
 * side taken from the row. A challenge borrows its ground, heroes and default scene from a camp,
 * so Make indexes the camps by number first.
 */
namespace Ironvale.ContentBuild.Data;

/// <summary>Camps, challenges and tutorial battles, each once per faction.</summary>
internal sealed class PveBattleSheets(BaseEconomy economy) : ISheetMaker
{
    /// <summary>
    /// Completion keys are one of these bases plus the camp number. The talk keys add 50 and 51 to
    /// the same base, so camp numbers must stay below 50 for the keys to remain distinct, and the
    /// Skarn keys begin 100 higher.
    /// </summary>
    private const int BRASK_KEYS = 30000;
    private const int SKARN_KEYS = 30100;
    private const int BASE_TALK = 50;
    private const int MAP_TALK = 51;
    private const int CHALLENGE_WIN = 8;
    private const int CHALLENGE_LOSS = 4;

    public void Make(DesignFolder design, SheetSet sheets)
    {
        // Camp numbers must be unique, and each challenge must name an existing one; either
        // mistake throws.
        Dictionary<int, DesignRow> camps = design["camps"].ToDictionary(row => row.Whole("Number"));
        foreach (Faction attacker in new[] { Faction.Brask, Faction.Skarn })
        {
            foreach (DesignRow camp in camps.Values)
                sheets.Add(MakeCamp(camp, attacker));
            foreach (DesignRow row in design["challenges"])
                AddChallenge(row, camps[row.Whole("Camp")], attacker, sheets);
        }

        foreach (DesignRow row in design["tutorials"])
            sheets.Add(MakeTutorial(row));
    }

    private static string LetterOf(Faction attacker) => attacker == Faction.Brask ? "B" : "S";

    private PveMapData MakeCamp(DesignRow camp, Faction attacker)
    {
        int number = camp.Whole("Number");
        // The letter keeps the two versions of a camp apart in IDs and dialogues. The base layout
        // and the texts below are named without it, so both factions share them.
        string code = LetterOf(attacker) + CardNames.LevelToString(number);
        int keys = attacker == Faction.Brask ? BRASK_KEYS : SKARN_KEYS;
        PveMapData map = MakeMap("Camp_" + code, PveMapType.Campaign, camp, attacker, camp.Whole("HQ"), camp.Whole("HQ"));
        map.m_MapID = CardNames.FullName("Base_Camp", number);
        map.m_CompleteID = keys + number;
        // A camp requires the one numbered just before it, so numbers must run without gaps. For
        // Brask, camp 5 completes 30005 and requires 30004, while camp 1 requires nothing.
        map.m_RequiredCompleteID = number == 1 ? 0 : keys + number - 1;
        map.m_NodeID = MapSheets.GetCampNode(number);
        // The hero belongs to the defending side, so the Brask attacker meets the Skarn hero and
        // the reverse.
        map.m_CampaignHero = camp[attacker == Faction.Brask ? "Skarn hero" : "Ironvale hero"];
        map.m_GemContentValue = camp.Whole("Diamonds");
        map.m_PreBattleDialogueCoreID = $"Talk_{code}_Before";
        map.m_PostBattleDialogueCoreID = $"Talk_{code}_After";
        // "Base" puts the talk in the base, any other entry puts it on the world map, and an empty
        // cell leaves both out. The key does not contain the camp number, so camps with the same
        // kind of talk share it within a faction.
        if (camp.Has("Talk") && camp["Talk"] == "Base")
        {
            map.m_BaseDialogueCoreID = $"Talk_{code}_Base";
            map.m_BaseDialogueCompleteKey = keys + BASE_TALK;
        }
        else if (camp.Has("Talk"))
        {
            map.m_WorldMapDialogueCoreID = $"Talk_{code}_Map";
            map.m_WorldMapDialogueCompleteKey = keys + MAP_TALK;
        }
        map.m_CustomSquadCoreID = camp.Has("Squad") ? $"{camp["Squad"]}_{LetterOf(attacker)}" : "";
        SetText(map, CardNames.FullName("Text_Camp", number));
        if (camp.Has("Loot"))
            PayOnly(map, camp.Choice<CurrencyType>("Loot"));
        return map;
    }

    /// <summary>
    /// Doubles one resource and clears the other two, so it must run after MakeMap has filled in
    /// the loot. With Metal, 500, 400 and 30 become 1000, 0 and 0. Gold is paid through the intel
    /// field, and any other currency clears all three.
    /// </summary>
    private static void PayOnly(PveMapData map, CurrencyType currency)
    {
        map.m_MetalContentValue *= currency == CurrencyType.Metal ? 2 : 0;
        map.m_OilContentValue *= currency == CurrencyType.Oil ? 2 : 0;
        map.m_IntelContentValue *= currency == CurrencyType.Gold ? 2 : 0;
    }

    private void AddChallenge(DesignRow row, DesignRow camp, Faction attacker, SheetSet sheets)
    {
        int hq = row.Whole("HQ");
        string letter = LetterOf(attacker);
        PveMapData map = MakeMap(CardNames.FullName("Chal_" + letter, hq), PveMapType.Challenge, camp, attacker, hq, hq);
        map.m_MapID = CardNames.FullName("Base_Chal", hq);
        // The camp's scene from MakeMap stays unless the challenge names its own.
        if (row.Has("Scene"))
            map.m_MapScene = row["Scene"];
        map.m_CampaignHero = camp[attacker == Faction.Brask ? "Skarn hero" : "Ironvale hero"];
        map.m_VictoryVPAward = CHALLENGE_WIN;
        map.m_DefeatVPLoss = CHALLENGE_LOSS;
        SetText(map, CardNames.FullName("Text_Chal", hq));
        // Replaces the description key that SetText has just derived, since the challenges share
        // one description; it has to come after that call.
        map.m_TextDescription = "Text_Chal_Desc";
        sheets.Add(map);
        // The set spans a single headquarters level. The sets of one faction have the same CoreID
        // and differ by level.
        sheets.Add(new PveBattleSet
        {
            ID = CardNames.FullName("Set_" + letter, hq),
            CoreID = "Set_" + letter,
            MinHqLevel = hq,
            MaxHqLevel = hq,
            PveBattleID = map.m_ID,
        });
    }

    /// <summary>The defenders of a staged battle are only for show, so it pays what a new player's first camp would.</summary>
    private PveMapData MakeTutorial(DesignRow row)
    {
        string name = row["Name"];
        // The row names the enemy, but MakeMap expects the attacker and turns it round again, so
        // m_Faction ends up as the enemy.
        Faction attacker = Factions.OppositeFaction(row.Choice<Faction>("Enemy"));
        // A scripted battle keeps its own HQ as the displayed level and only its loot drops to
        // that of level 1.
        PveMapData map = MakeMap(name, PveMapType.Tutorial, row, attacker, row.Whole("HQ"), row.Has("Script") ? 1 : row.Whole("HQ"));
        map.m_MapID = CampBases.MapIDOfTutorial(row);
        map.m_CustomSquadCoreID = row.Flag("Lent") ? name : "";
        SetText(map, "Text_" + name);
        return map;
    }

    /// <param name="place">The row with the ground and the scene.</param>
    /// <param name="lootLevel">The headquarters level whose loot it pays.</param>
    private PveMapData MakeMap(string id, PveMapType type, DesignRow place, Faction attacker, int hq, int lootLevel) => new()
    {
        m_ID = id,
        m_Type = type,
        m_Faction = Factions.OppositeFaction(attacker),
        m_MapElement = place.Choice<MovementElement>("Ground"),
        m_MapScene = place["Scene"],
        m_Level = hq,
        m_MetalContentValue = economy.GetLoot(CurrencyType.Metal, lootLevel),
        m_OilContentValue = economy.GetLoot(CurrencyType.Oil, lootLevel),
        m_IntelContentValue = economy.GetLoot(CurrencyType.Gold, lootLevel),
    };

    private static void SetText(PveMapData map, string key)
    {
        map.m_TextName = key;
        map.m_TextDescription = key + "_Desc";
    }
}
