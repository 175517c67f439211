namespace Ironvale.Rules;

/// <summary>The ranks of each card, by its core name.</summary>
public sealed class RankupDB : DataBaseWithCollection<RankupData, string>
{
    public RankupData? Get(string unitName, int rank)
    {
        if (GetCollection(unitName) is not { } ranks)
            return null;

        foreach (RankupData row in ranks)
        {
            if (row.Rank == rank)
                return row;
        }

        return null;
    }
}
