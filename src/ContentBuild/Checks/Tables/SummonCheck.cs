using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Summoned units exist, and every level of an ability or spell has a tunables row.</summary>
internal sealed class SummonCheck : ITableCheck
{
    private const string SUMMONED = "SpawnUnitID";

    public IEnumerable<Problem> Check(DesignSheets design) =>
        CheckSheet(design, "AbilityTunables", design.Tables.AbilityTunables, design.Tables.Abilities.GetValues())
            .Concat(CheckSheet(design, "SpellTunables", design.Tables.SpellTunables, design.Tables.Spells.GetValues()));

    private static IEnumerable<Problem> CheckSheet(DesignSheets design, string sheet, Tunables numbers, IEnumerable<CardData> cards)
    {
        foreach (CardData card in cards)
        {
            if (numbers.Get(card.m_ID) is not { } tuning)
                yield return new Problem(sheet, card.m_FullName, "", "there is no row");
            else if (tuning.TryGetValue(SUMMONED, out TunableValue summoned) && design.Tables.GetUnitData(summoned.CardID) == null)
                yield return new Problem(sheet, card.m_FullName, SUMMONED, $"there is no {summoned.StringValue}");
        }
    }
}
