using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Each level of a spell card shows something that the one before it doesn't, because players pay for it.</summary>
internal sealed class SpellLevelCheck : ITableCheck
{
    public IEnumerable<Problem> Check(DesignSheets design) =>
        from levels in design.Tables.Spells.GetValues().Where(static spell => !spell.m_Hidden).GroupBy(static spell => spell.m_Name)
        let ordered = levels.OrderBy(static spell => spell.m_Level).ToList()
        from step in ordered.Zip(ordered.Skip(1))
        where StatsOf(step.First).SequenceEqual(StatsOf(step.Second))
        select new Problem("numbers", levels.Key, "Growth", $"level {step.Second.m_Level} shows the same stats as the one before; let one of them grow");

    private static string[] StatsOf(SpellData spell) =>
        [spell.m_TextInfoValue1, spell.m_TextInfoValue2, spell.m_TextInfoValue3, spell.m_TextInfoValue4];
}
