/*
 * Looks for cards that have a value under two names which stand for the same number. Check takes
 * the level 1 row of each soldier, building and spell, wraps its numbers in a TunableHandle and
 * passes them to Find with the groups for units or for spells. Find compares one card with each
 * group in turn.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Some columns are aliases of the same value; a unit or spell that sets two of them would keep only the last.</summary>
internal sealed class AlternativeCheck : ITableCheck
{
    /// <summary>
    /// Each group is compared on its own and a name may be in several, as SmokeDurationSec is here,
    /// so one card can get a problem from each.
    /// </summary>
    private static readonly string[][] s_OfUnits =
    [
        ["StunDurationSec", "MeleeStunSec", "EMPDurationSec"],
        ["SuppressSlowPercent", "RageSpeedPercent", "AreaSlowSpeedPercent"],
        ["SmokeDurationSec", "Duration"],
        ["BarrageRange", "AreaAtkRange"],
        ["HealRadius", "SmokeRadiusMeters", "FireRadius"],
        ["HealDurationSec", "SmokeDurationSec", "FireDurationSec"],
        ["HealAmt", "OverallDamage"],
    ];

    private static readonly string[][] s_OfSpells =
    [
        ["DoTAtkDmg", "AreaAtkDmg", "StunAtkDmg", "HealAmt"],
        ["DoTAtkRadius", "AreaAtkRadius", "StunAtkRadius", "RageRadiusMeters", "SmokeRadiusMeters", "HealRadius", "MindControlRadius", "SleepRadius"],
        ["AtkDuration", "RageDurationSec", "SmokeDurationSec", "DebuffDurationSec", "HealDurationSec"],
    ];

    public IEnumerable<Problem> Check(DesignSheets design)
    {
        DesignTables tables = design.Tables;
        IEnumerable<UnitData> units = tables.Soldiers.GetValues().Concat<UnitData>(tables.Buildings.GetValues()).Where(unit => unit.m_Level == 1);
        return units.SelectMany(unit => Find("AbilityTunables", unit, TunableHandle.Create(tables, unit, RankupData.MAX_RANK), s_OfUnits))
            .Concat(tables.Spells.GetValues().Where(spell => spell.m_Level == 1)
                .SelectMany(spell => Find("SpellTunables", spell, TunableHandle.Create(tables, spell), s_OfSpells)));
    }

    /// <summary>
    /// The order within a group decides the report: with SmokeDurationSec and Duration both set, it
    /// is placed at Duration and names SmokeDurationSec.
    /// </summary>
    private static IEnumerable<Problem> Find(string sheet, CardData card, TunableHandle numbers, string[][] sameValue) =>
        from names in sameValue
        let filled = names.Where(name => numbers.TryGetValue(name, out _)).ToList()
        where filled.Count > 1
        select new Problem(sheet, card.m_Name, filled[1], $"sets the same value as {filled[0]}");
}
