/*
 * Makes the spell cards of the "spells" table and two hidden spells for each row of "hero_spells".
 * Both kinds end in Add, which fills in the numbers, stores the spell and writes its tunables. The
 * soldiers must be in the sheets beforehand, because heroes and summoned units are looked up among
 * them.
 */
namespace Ironvale.ContentBuild.Data;

/// <summary>All levels of spell cards and hero spells.</summary>
internal sealed class SpellSheets(CardNumbers numbers) : ISheetMaker
{
    /// <summary>
    /// Hero spells have no level column of their own, so this should agree with the number of
    /// levels that heroes have in SoldierSheets.
    /// </summary>
    private const int HERO_LEVELS = 20;
    private const float FIRST_HERO_COOLDOWN = 15;
    private const float SECOND_HERO_COOLDOWN = 24;

    public void Make(DesignFolder design, SheetSet sheets)
    {
        foreach (DesignRow row in design["spells"])
        {
            row.Require("Faction", "Rarity", "Role", "Cooldown", "Levels");
            // The problem is filed under the "numbers" table, where the row has to be added, not
            // under "spells". Hidden spells may do without numbers.
            if (!row.Flag("Hidden") && !numbers.Has(row["Name"]))
                row.File.Problems.Add(new Problem("numbers", row["Name"], "", "this spell has no numbers; write its damage, radius or duration here"));
            for (int level = 1; level <= row.Whole("Levels"); level++)
                Add(MakeCard(row, level), sheets);
        }

        foreach (DesignRow hero in design["hero_spells"])
        {
            // Any level of the hero will do, as only the name, faction and rarity are taken from
            // it.
            if (sheets.Of<SoldierData>().Find(soldier => soldier.m_Name == hero["Hero"]) is not { } first)
            {
                hero.Report("Hero", $"there is no hero \"{hero["Hero"]}\"");
                continue;
            }

            for (int level = 1; level <= HERO_LEVELS; level++)
            {
                Add(MakeHeroSpell(first, level, "A", hero.Choice<SpellRole>("Role A"), FIRST_HERO_COOLDOWN), sheets);
                Add(MakeHeroSpell(first, level, "B", hero.Choice<SpellRole>("Role B"), SECOND_HERO_COOLDOWN), sheets);
            }
        }
    }

    private static SpellData MakeCard(DesignRow row, int level)
    {
        bool endless = row.Flag("Endless");
        // Level 4 has 3 charges, level 5 has 4, and level 10 and above have 5.
        int charges = level switch
        {
            >= 10 => 5,
            >= 5 => 4,
            _ => 3,
        };
        // An endless spell has -1 charges and costs nothing to recharge. The cooldown's factor is
        // below 1, so it shrinks as levels rise. The small amount taken off before rounding up
        // keeps floating-point error from adding one to the cost.
        var spell = new SpellData
        {
            m_Faction = row.Choice<Faction>("Faction"),
            m_Rarity = row.Choice<Rarity>("Rarity"),
            m_Role = row.Choice<SpellRole>("Role"),
            m_Hidden = row.Flag("Hidden"),
            m_CostCooldown = (float)Growth.Round(row.Number("Cooldown") * Growth.Steady(0.98, level), 1),
            m_Charges = endless ? -1 : charges,
            m_RechargeCost = endless ? 0 : (int)Math.Ceiling(12 * Growth.TwoSpeeds(1.5, 1.15, level) - 1e-9),
        };
        Name(spell, row["Name"], level);
        return spell;
    }

    /// <summary>
    /// Unlike a spell card, a hero spell has the same cooldown at all levels.
    /// </summary>
    private static SpellData MakeHeroSpell(SoldierData hero, int level, string letter, SpellRole role, float cooldown)
    {
        var spell = new SpellData
        {
            m_Faction = hero.m_Faction,
            m_Rarity = hero.m_Rarity,
            m_Role = role,
            m_Hidden = true,
            m_CostCooldown = cooldown,
            m_Charges = -1,
        };
        // SoldierSheets builds the same name for a hero's first spell and for the unlock of rank
        // 2, so the two must change together.
        Name(spell, $"Sp_{AbilityMaker.WordOf(hero.m_Name)}_{letter}", level);
        return spell;
    }

    private static void Name(SpellData spell, string name, int level)
    {
        spell.SetID(CardNames.FullName(name, level));
        spell.m_TextName = "Text_" + name;
        spell.m_TextDescription = $"Text_{name}_Desc";
    }

    /// <summary>Summoned cards are preloaded through the ability tunables, under the spell's own name.</summary>
    private void Add(SpellData spell, SheetSet sheets)
    {
        var row = new CardRow(spell);
        // A spell has no health of its own, so a percentage among its numbers would come to 0.
        numbers.Fill(row, spell.m_Name, new CardLevel(spell.m_Level, 0));
        sheets.Add(spell);

        // The tunables are taken after Fill, which is what supplies their columns and cells.
        TuningData tuning = row.ToTuning();
        sheets.AddNumbers("SpellTunables", tuning);
        // Columns and cells are filled in pairs, so the index of the column also finds its cell.
        int column = Array.IndexOf(tuning.Columns, "SpawnUnitID");
        if (column < 0)
            return;
        string summoned = tuning.Cells[column];
        sheets.AddNumbers("AbilityTunables", new TuningData { FullName = tuning.FullName, Columns = ["SpawnUnitID"], Cells = [summoned] });
        // The cell holds a full name with a level, so the health shown is that of the summoned
        // level. This line comes last and appears only if the spell's numbers left one of the
        // card's slots free.
        if (sheets.Of<SoldierData>().Find(soldier => soldier.m_FullName == summoned) is { } unit)
            row.Show(SpellStat.UnitHealth, unit.m_HP, "");
    }
}
