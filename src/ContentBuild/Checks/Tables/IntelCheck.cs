/*
 * Keeps Intel out of everything a player meets before ResourceRules.FIRST_LEVEL_WITH_GOLD. In code
 * this currency is CurrencyType.Gold, while drop rows call it Currency_Intel. Check looks at
 * buildings and maps below that level, then at drop tables, and finally at lockers, tutorial gifts
 * and task rewards, where Intel is refused at any level.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>
/// Intel belongs to the second half of the game: below its headquarters level nothing costs, produces, stores, pays or sells it.
/// </summary>
internal sealed class IntelCheck : ITableCheck
{
    private const string NAME = "Currency_Intel";

    public IEnumerable<Problem> Check(DesignSheets design)
    {
        DesignTables tables = design.Tables;
        // The limit itself is allowed: a building that unlocks exactly at that level isn't tested.
        foreach (BuildingData building in tables.Buildings.GetValues().Where(row => row.m_HQUnlockReq < ResourceRules.FIRST_LEVEL_WITH_GOLD))
        {
            if (building.m_CostResourceIntel > 0)
                yield return new Problem("BuildingData", building.m_FullName, "m_CostResourceIntel", "costs Intel too early");
            // Most lookups may find nothing, as a building need not produce or store; null then
            // differs from Gold and passes.
            if (tables.ResourceProduction.Get(building.m_FullName)?.m_ProductionType == CurrencyType.Gold
                || tables.ResourceStorage.Get(building.m_FullName)?.m_ResourceType == CurrencyType.Gold)
                yield return new Problem("BuildingData", building.m_FullName, "m_HQUnlockReq", "deals in Intel too early");
        }

        foreach (PveMapData map in tables.PveMaps.GetValues().Where(map => map.m_Level < ResourceRules.FIRST_LEVEL_WITH_GOLD && map.m_IntelContentValue > 0))
            yield return new Problem("PvEBattles", map.m_ID, "m_IntelContentValue", "pays Intel too early");

        // Leads from an offer to its cargo and on to the drop table of that cargo. The set holds
        // the tables that offers at or above the limit sell, and a drop row with Intel must have
        // its CoreID in it.
        HashSet<string> sold =
        [
            .. tables.Store.GetValues().Where(offer => offer.m_HQUnlockReq >= ResourceRules.FIRST_LEVEL_WITH_GOLD)
                .Select(offer => tables.Cargo.Get(offer.m_CargoContentID1)?.DropTableCoreID ?? ""),
        ];
        foreach (DropData drop in design.Rows.Of<DropData>().Where(drop => drop.m_ItemName == NAME && !sold.Contains(drop.CoreID)))
            yield return new Problem(DropData.JSON_NAME, drop.ID, "m_ItemName", "only offers for high headquarters levels may contain Intel");
        foreach (BuyoutDropData drop in design.Rows.Of<BuyoutDropData>().Where(drop => drop.m_ItemName == NAME))
            yield return new Problem(BuyoutDropData.JSON_NAME, drop.ID, "m_ItemName", "lockers must not contain Intel");
        // Gifts store the currency as a number, hence the cast.
        foreach (TutorialGift gift in design.Rows.Of<TutorialGift>().Where(gift => gift.CurrencyIndex == (int)CurrencyType.Gold))
            yield return new Problem("TutorialGift", gift.ID, "CurrencyIndex", "the tutorial must not involve Intel");
        // m_CurrencyRewards has one amount for each currency, indexed by the value of
        // CurrencyType. The cell is kept to name the sheet from which the reward came.
        foreach ((Cell cell, TaskReward reward) in RewardCheck.FindTaskRewards(design)
            .Where(found => found.Reward.m_CurrencyRewards[(int)CurrencyType.Gold] > 0))
            yield return new Problem(cell.Sheet, reward.ID, "Intel", "tasks must not pay Intel");
    }
}
