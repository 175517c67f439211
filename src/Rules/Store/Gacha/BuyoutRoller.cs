namespace Ironvale.Rules;

/// <summary>Draws from what is left in a locker: heavier and fuller rows come more often.</summary>
public static class BuyoutRoller
{
    /// <summary>The next prize, or none when only the final one is left.</summary>
    /// <param name="drawn">How often each row was drawn from this filling, by row id.</param>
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
