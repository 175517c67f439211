/*
 * Makes the rows of every soldier in the "soldiers" table, level by level, and then its ranks.
 * MakeSoldier builds the card itself; MakeAbilities then adds the base ability and, unless the
 * soldier is hidden, the abilities with the suffixes _A, _B and _C that ranks unlock. The parts
 * refer to each other only by names built from the soldier's name, so a change to a suffix or
 * prefix must be made in MakeSoldier, MakeAbilities and MakeRanks alike. Each ability goes through
 * Start, then its numbers, then Finish.
 */
using System.Globalization;

namespace Ironvale.ContentBuild.Data;

/// <summary>All levels of troops, heroes and vehicles, their abilities and their ranks.</summary>
internal sealed class SoldierSheets(CardNumbers numbers) : ISheetMaker
{
    /// <summary>
    /// Used when the row leaves "Levels" empty.
    /// </summary>
    private const int LEVELS = 20;
    private const int HEAL_MINUTES = 1440;

    public void Make(DesignFolder design, SheetSet sheets)
    {
        var abilities = new AbilityMaker(numbers, sheets);
        // Each letter may occur only once, since ToDictionary throws on a repeated key.
        Dictionary<string, DesignRow> perks = design["perks"].ToDictionary(row => row["Letter"]);
        foreach (DesignRow row in design["soldiers"])
        {
            // ClassOf cuts the name at the underscore and would throw without one, so such a row
            // is reported and skipped.
            if (!row["Name"].Contains('_'))
            {
                row.Report("Name", "begin the name with its kind, such as Troop_ or Sea_");
                continue;
            }

            row.Require("Faction", "Rarity", "AP", "Move", "Members", "HP", "Speed", "Target", "Role", "Size");
            for (int level = 1; level <= row.Whole("Levels", LEVELS); level++)
            {
                SoldierData soldier = MakeSoldier(row, level);
                sheets.Add(soldier);
                MakeAbilities(row, soldier, abilities, perks);
            }

            // A hidden soldier has only its base ability, so there is nothing for ranks to unlock.
            if (!row.Flag("Hidden"))
                MakeRanks(row, sheets);
        }
    }

    private static SoldierData MakeSoldier(DesignRow row, int level)
    {
        string name = row["Name"];
        string word = AbilityMaker.WordOf(name);
        string text = "Text_" + name;
        bool hidden = row.Flag("Hidden");
        bool hero = ClassOf(name) == SoldierClass.Hero;
        // HP and DPS are starting values in the table and grow along their own curves. The healing
        // cost is rounded up, and the tiny amount taken off first absorbs floating-point error: a
        // product of 40.0000000001 costs 40, not 41.
        var soldier = new SoldierData
        {
            m_Faction = row.Choice<Faction>("Faction"),
            m_Rarity = row.Choice<Rarity>("Rarity"),
            m_Class = ClassOf(name),
            m_Role = row.Choice<CombatRole>("Role"),
            m_CostAP = row.Whole("AP"),
            m_Instances = row.Whole("Members"),
            m_HP = Growth.Round(row.Number("HP") * Growth.Steady(CardGrowth.HEALTH, level)),
            m_DPS = (float)Growth.Round(row.Number("DPS") * Growth.Steady(CardGrowth.DAMAGE, level), 1),
            m_AtkRng = (float)row.Number("Range"),
            m_Speed = row.Whole("Speed"),
            m_TargetType = row.Choice<TargetType>("Target"),
            m_AttackProperties = row.Choice<AttackProperties>("Attack"),
            m_DisplayHitRate = FireRate.GetHitRate(row),
            m_DisplayRange = row.Flag("Cone") ? DisplayRange.Cone : DisplayRange.Avg,
            m_Hidden = hidden,
            m_OverrideModel = row["Model"],
            m_HealCost = (int)Math.Ceiling(8 * row.Whole("AP") * Growth.TwoSpeeds(1.5, 1.15, level) - 1e-9),
            m_HealTimeMin = HEAL_MINUTES,
            m_TextName = text,
            m_TextDescription = text + "_Desc",
        };
        // The initializer sets neither the name nor the level, which MakeAbilities reads from the
        // soldier, so the ID has to be set before the soldier is handed on.
        soldier.SetID(CardNames.FullName(name, level));
        soldier.SetMoveType(row.Choice<MoveType>("Move"));
        soldier.SetGridSize(row.Whole("Size"));
        // MakeBase starts the ability under this same name and level, which is what makes the
        // reference resolve.
        soldier.m_AbilityIDs[0] = CardNames.NameLevelToID("Ab_" + word, level);
        // Only the first spell is linked here; the second, with the suffix _B, is what the hero's
        // rank 2 unlocks.
        if (hero)
            soldier.m_SpellIDs[0] = CardNames.NameLevelToID($"Sp_{word}_A", level);
        if (!hidden)
            SetBiography(soldier, text);
        return soldier;
    }

    /// <summary>
    /// The part before the first underscore decides: "Sea_" gives a vehicle, and a prefix that
    /// isn't listed gives a troop.
    /// </summary>
    private static SoldierClass ClassOf(string name) => name[..name.IndexOf('_')] switch
    {
        "Hero" => SoldierClass.Hero,
        "Veh" or "Sea" or "Air" or "HQGun" => SoldierClass.Vehicle,
        _ => SoldierClass.Troop,
    };

    private static void SetBiography(SoldierData soldier, string text)
    {
        soldier.m_TextBirthName = text + "_Birth";
        soldier.m_TextRank = text + "_Rank";
        soldier.m_TextSerial = text + "_Serial";
        soldier.m_TextWeapon = text + "_Weapon";
        soldier.m_TextStory = text + "_Story";
    }

    private static void MakeAbilities(DesignRow row, SoldierData soldier, AbilityMaker abilities, Dictionary<string, DesignRow> perks)
    {
        string ability = "Ab_" + AbilityMaker.WordOf(soldier.m_Name);
        // The health has already grown to this level, so percentages in the ability's numbers need
        // no growth of their own.
        var at = new CardLevel(soldier.m_Level, soldier.m_HP);
        MakeBase(row, soldier, abilities, ability, at);
        if (soldier.m_Hidden)
            return;

        // The suffixes _A, _B and _C stand for ranks 1, 2 and 3, as MakeRanks expects.
        MakePerk(row, "Rank 1", soldier, abilities, perks, ability + "_A", at);
        // A hero gets no _B ability, because rank 2 unlocks a spell instead.
        if (soldier.m_Class != SoldierClass.Hero)
            MakeTalent(row, soldier, abilities, ability, at);
        MakePerk(row, "Rank 3", soldier, abilities, perks, ability + "_C", at);
    }

    private static void MakeBase(DesignRow row, SoldierData soldier, AbilityMaker abilities, string ability, CardLevel at)
    {
        CardRow card = abilities.Start(ability, at.Level, soldier.m_Rarity, soldier.m_Hidden ? "" : "Text_" + ability);
        SetOwnNumbers(row, soldier, card);
        abilities.Finish(card, at);
    }

    /// <summary>
    /// Writes the ability columns that come from the soldier's own row. Armor grows along the
    /// health curve, while the beat is the same at all levels. An empty cell writes no column at
    /// all.
    /// </summary>
    private static void SetOwnNumbers(DesignRow row, SoldierData soldier, CardRow card)
    {
        if (row.Has("Armor"))
            card.Set("ArmorHP", Growth.Round(row.Number("Armor") * Growth.Steady(CardGrowth.HEALTH, soldier.m_Level)));
        if (row.Has("Beat"))
            card.Set("Cooldown", row.Number("Beat"));
        if (soldier.m_Class == SoldierClass.Hero)
            card.Set("DamageMultiplier", CardNumbers.GetHeroMultiplier(soldier.m_Level));
    }

    /// <summary>A talent that replaces the card's base ability also takes over its numbers.</summary>
    private static void MakeTalent(DesignRow row, SoldierData soldier, AbilityMaker abilities, string ability, CardLevel at)
    {
        CardRow card = abilities.Start(ability + "_B", at.Level, soldier.m_Rarity, $"Text_{ability}_B");
        // The link names the base ability at the same level. The armor, cooldown and copied
        // numbers are then written again under the talent's own name.
        if (row.Flag("Talent replaces"))
        {
            ((AbilityData)card.Card).m_ReplaceAbilityID = CardNames.NameLevelToID(ability, at.Level);
            SetOwnNumbers(row, soldier, card);
            abilities.CopyNumbers(card, ability, at);
        }

        abilities.Finish(card, at);
    }

    private static void MakePerk(
        DesignRow row, string rank, SoldierData soldier, AbilityMaker abilities, Dictionary<string, DesignRow> perks, string ability, CardLevel at)
    {
        string letter = row[rank];
        // "own" means that the ability has texts under its own name and no perk behind it; any
        // other entry is the letter of a shared perk.
        if (letter == "own")
        {
            abilities.Finish(abilities.Start(ability, at.Level, soldier.m_Rarity, "Text_" + ability), at);
            return;
        }

        // An empty cell ends up here too, so a visible soldier needs an entry for both ranks. No
        // ability is made for the rank in that case.
        if (!perks.TryGetValue(letter, out DesignRow? perk))
        {
            row.Report(rank, $"there is no perk {letter}");
            return;
        }

        CardRow card = abilities.Start(ability, at.Level, soldier.m_Rarity, "Text_Perk_" + letter);
        SetPerk(card, perk, soldier);
        abilities.Finish(card, at);
    }

    private static void SetPerk(CardRow card, DesignRow perk, SoldierData soldier)
    {
        string text = perk["Value"];
        // This value is a mark rather than a number, so it is written as it stands and gets no
        // stat line.
        if (text == "T")
        {
            card.Set(perk["Column"], text);
            return;
        }

        double amount = double.Parse(text.AsSpan().Trim("+%"), CultureInfo.InvariantCulture);
        // The percent sign is tested first and means a share of health, whatever the column: "10%"
        // or "+10%" of 850 HP gives 85. A plus sign alone adds to the soldier's own figure, so
        // "+2" with a Speed of 5 gives 7. A bare "30" stays 30.
        double value = text[^1] == '%' ? Growth.Round(soldier.m_HP * amount / 100)
            : text[0] == '+' ? OwnFigure(soldier, perk["Column"]) + amount
            : amount;
        card.Set(perk["Column"], value);
        card.Show(perk.Choice<SpellStat>("Show"), value, perk["Format"]);
    }

    /// <summary>
    /// The base that a "+" perk adds to. Columns other than these two count from the number of
    /// members, so a perk that raises another figure needs a case here.
    /// </summary>
    private static double OwnFigure(SoldierData soldier, string column) => column switch
    {
        "AtkRng" => soldier.m_AtkRng,
        "Speed" => soldier.m_Speed,
        _ => soldier.m_Instances,
    };

    private static void MakeRanks(DesignRow row, SheetSet sheets)
    {
        string name = row["Name"];
        string word = AbilityMaker.WordOf(name);
        for (int rank = RankupData.MIN_RANK; rank <= RankupData.MAX_RANK; rank++)
        {
            // Rank 2 of a hero unlocks the spell with the suffix _B; all other ranks unlock
            // abilities.
            bool spell = rank == 2 && ClassOf(name) == SoldierClass.Hero;
            var rankup = new RankupData
            {
                ID = $"{name}_Rank{rank}",
                Rank = rank,
                CostCoreID = RankPrices.GetID(row.Choice<Rarity>("Rarity"), ClassOf(name), rank),
            };
            rankup.SetUnitName(name);
            // The rank picks the letter, 1 for A to 3 for C, so a rank outside 1 to 3 would throw
            // here.
            rankup.SetUnlockCoreID1($"{(spell ? "Sp" : "Ab")}_{word}_{"ABC"[rank - 1]}");
            sheets.Add(rankup);
        }
    }
}
