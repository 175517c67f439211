using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Some columns are names for the same value; a unit that has two of them would keep whichever comes last.</summary>
internal sealed class AlternativeCheck : ITableCheck
{
    private static readonly string[][] s_SameValue =
    [
        ["StunDurationSec", "MeleeStunSec", "EMPDurationSec"],
        ["SuppressSlowPercent", "RageSpeedPercent", "AreaSlowSpeedPercent"],
        ["SmokeDurationSec", "Duration"],
        ["BarrageRange", "AreaAtkRange"],
        ["HealRadius", "SmokeRadiusMeters", "FireRadius"],
        ["HealDurationSec", "SmokeDurationSec", "FireDurationSec"],
        ["HealAmt", "OverallDamage"],
    ];

    public IEnumerable<Problem> Check(DesignSheets design) =>
        from unit in design.Tables.Soldiers.GetValues().Concat<UnitData>(design.Tables.Buildings.GetValues())
        where unit.m_Level == 1
        let numbers = TunableHandle.Create(design.Tables, unit, RankupData.MAX_RANK)
        from names in s_SameValue
        let filled = names.Where(name => numbers.TryGetValue(name, out _)).ToList()
        where filled.Count > 1
        select new Problem("AbilityTunables", unit.m_Name, filled[1], $"sets the same value as {filled[0]}");
}
