/*
 * Works on the built tables rather than the raw sheets, in two parts. First it gathers visible
 * soldiers and visible spells that have a faction, and looks for those without a usable PvP tier.
 * Then it walks the locker tables, checking the faction and the final prizes of their rows.
 */
using Ironvale.ContentBuild.Data;
using Ironvale.ContentBuild.Images;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Every ownable card can be obtained, and each locker has one final prize per faction.</summary>
internal sealed class ObtainableCheck : ITableCheck
{
    public IEnumerable<Problem> Check(DesignSheets design)
    {
        DesignTables tables = design.Tables;
        // Spells without a faction are left out here, so they are not expected to be obtainable;
        // soldiers are filtered by the hidden flag alone.
        IEnumerable<SquadData> cards = tables.Soldiers.GetValues().Where(card => !card.m_Hidden)
            .Concat<SquadData>(tables.Spells.GetValues().Where(spell => !spell.m_Hidden && spell.m_Faction != Faction.None));
        // Level 1 stands for the whole card, which avoids one problem per level. A tier below 1 is
        // taken to mean that the card is missing, and it is reported against the master drop table
        // because that is where a row has to be added.
        foreach (SquadData card in cards.Where(card => card.m_Level == 1 && tables.GetPvPTier(card) < 1))
            yield return new Problem(DropData.JSON_NAME, tables.Globals.MasterDropTable, "m_ItemName", $"{card.m_Name} is missing");

        foreach ((string name, BuyoutDropTableData table) in tables.BuyoutDropTables.GetAllTables())
        {
            foreach (BuyoutDropData row in table.Get().Where(row => row.FactionFilter == Faction.None))
                yield return new Problem(BuyoutDropData.JSON_NAME, row.ID, "FactionFilter", "a prize must belong to a faction");
            // Just the final prizes need a portrait, so other rolls may name items that
            // PackPortraits can't show.
            foreach (BuyoutDropData row in table.Get().Where(row => row.RollType == BuyoutRollType.BuyoutFinalItem && !PackPortraits.CanShow(row.ItemName)))
                yield return new Problem(BuyoutDropData.JSON_NAME, row.ID, "ItemName", $"{row.ItemName} has no image in {nameof(PackPortraits)}");
            foreach (Faction faction in new[] { Faction.Brask, Faction.Skarn })
            {
                // Both zero and two final prizes are problems. Rows without a faction count for
                // neither side, so a final prize that lacks one also shows up here as a missing
                // prize.
                if (table.Get().Count(row => row.FactionFilter == faction && row.RollType == BuyoutRollType.BuyoutFinalItem) != 1)
                    yield return new Problem(BuyoutDropData.JSON_NAME, name, "RollType", $"{faction} needs one final prize");
            }
        }
    }
}
