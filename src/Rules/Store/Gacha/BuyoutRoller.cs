namespace Ironvale.Rules;

/// <summary>Draws from a locker's remaining stock; rows with more weight and more stock are more likely.</summary>
public static class BuyoutRoller
{
    /// <summary>Returns the next prize, or null if only the final one is left.</summary>
    /// <param name="drawn">The draws since the last refill, by row id.</param>
    public static BuyoutDropData? Draw(BuyoutDropTableData table, Faction faction, IReadOnlyDictionary<string, int> drawn, Random random)
    {
        var left = table.Get()
            .Where(row => row.FactionFilter == faction && row.RollType != BuyoutRollType.BuyoutFinalItem)
            .Select(row => (Row: row, Weight: row.m_ItemDropWeight * Math.Max(0, row.Stock - drawn.GetValueOrDefault(row.ID))))
            .Where(choice => choice.Weight > 0)
            .ToList();
        if (left.Count == 0)
            return null;

        int pick = random.Next(left.Sum(choice => choice.Weight));
        foreach ((BuyoutDropData row, int weight) in left)
        {
            pick -= weight;
            if (pick < 0)
                return row;
        }

        return null;
    }
}
