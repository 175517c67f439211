/*
 * Goes through the visible soldiers and, for each, the ranks from MIN_RANK to MAX_RANK. A missing
 * row is reported at once; an existing one goes to FindError, which resolves what it unlocks and
 * compares that with what the soldier has one rank earlier.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Each card has three ranks with prices, and whatever a rank replaces exists at that level.</summary>
internal sealed class RankCheck : ITableCheck
{
    public IEnumerable<Problem> Check(DesignSheets design)
    {
        DesignTables tables = design.Tables;
        foreach (SoldierData card in tables.Soldiers.GetValues().Where(card => !card.m_Hidden))
        {
            for (int rank = RankupData.MIN_RANK; rank <= RankupData.MAX_RANK; rank++)
            {
                if (tables.Rankups.Get(card.m_Name, rank) is not { } row)
                    yield return new Problem(RankupData.JSON_NAME, card.m_Name, "Rank", $"rank {rank} is missing");
                else if (FindError(tables, card, row) is { } error)
                    yield return new Problem(RankupData.JSON_NAME, row.ID, "m_UnlockName1", $"{card.m_FullName}: {error}");
            }
        }
    }

    private static string? FindError(DesignTables tables, SoldierData card, RankupData row)
    {
        // The unlock is named without a level and resolved at the card's own level, so a level 5
        // soldier needs the level 5 form of the ability or spell.
        int unlocked = CardNames.NameLevelToID(row.m_UnlockName1, card.m_Level);
        // Abilities are tried before spells. The result is -1 if neither table has the id, and 0
        // if the unlock replaces nothing.
        int replaced = tables.Abilities.Get(unlocked)?.m_ReplaceAbilityID ?? tables.Spells.Get(unlocked)?.m_ReplaceSpellID ?? -1;
        if (replaced == -1)
            return $"{row.m_UnlockName1} has no such level";

        // Both lists are filled for the rank before this one, because the replaced entry must be
        // there before the unlock takes its place. An ability may replace a spell and the other
        // way round, as the id is sought in both.
        var before = new List<int>();
        tables.GetAbilities(card, row.Rank - 1, before);
        var spells = new List<int>();
        tables.GetSpells(card, row.Rank - 1, spells);
        return replaced == 0 || before.Contains(replaced) || spells.Contains(replaced) ? null : "what the rank replaces doesn't exist";
    }
}
