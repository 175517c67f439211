/*
 * Applies one routine to two pairs of tables, abilities and spells, each with its tunables.
 * CheckSheet looks up the tunables by card id, then follows the columns that name a unit.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Summoned units exist, and every level of an ability or spell has a tunables row.</summary>
internal sealed class SummonCheck : ITableCheck
{
    private static readonly string[] s_Summoned = ["SpawnUnitID", "VehicleID"];

    public IEnumerable<Problem> Check(DesignSheets design) =>
        CheckSheet(design, "AbilityTunables", design.Tables.AbilityTunables, design.Tables.Abilities.GetValues())
            .Concat(CheckSheet(design, "SpellTunables", design.Tables.SpellTunables, design.Tables.Spells.GetValues()));

    private static IEnumerable<Problem> CheckSheet(DesignSheets design, string sheet, Tunables numbers, IEnumerable<CardData> cards)
    {
        foreach (CardData card in cards)
        {
            // Without a row there are no columns to read, so the card gets this one problem and
            // the loop moves on.
            if (numbers.Get(card.m_ID) is not { } tuning)
            {
                yield return new Problem(sheet, card.m_FullName, "", "there is no row");
                continue;
            }

            foreach (string column in s_Summoned)
            {
                // A row without the column summons nothing and passes. If the column is there, its
                // value must resolve to a unit by card id; the message shows the text form, which
                // is easier to find in the sheet.
                if (tuning.TryGetValue(column, out TunableValue summoned) && design.Tables.GetUnitData(summoned.CardID) == null)
                    yield return new Problem(sheet, card.m_FullName, column, $"there is no {summoned.StringValue}");
            }
        }
    }
}
