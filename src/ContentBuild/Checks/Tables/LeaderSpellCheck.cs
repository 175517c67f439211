using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>A hero's spell has no charges, so without a cooldown it could be cast without end.</summary>
internal sealed class LeaderSpellCheck : ITableCheck
{
    public IEnumerable<Problem> Check(DesignSheets design) =>
        from hero in design.Tables.Soldiers.GetValues()
        from spell in SpellsOf(design.Tables, hero).Select(design.Tables.Spells.Get)
        where spell is { m_CostCooldown: <= 0 }
        select new Problem("SpellData", spell.m_FullName, nameof(SpellData.m_CostCooldown), "must be above 0 for a hero's spell");

    private static List<int> SpellsOf(DesignTables tables, SoldierData hero)
    {
        List<int> spells = [];
        tables.GetSpells(hero, RankupData.MAX_RANK, spells);
        return spells;
    }
}
