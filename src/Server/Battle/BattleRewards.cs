namespace Ironvale.Server;

/// <summary>The gains and losses of a battle; not the response to it, which <see cref="Messages.BattleRewards"/> is.</summary>
internal sealed class BattleRewards
{
    public long Metal { get; set; }
    public long Oil { get; set; }
    public long Gold { get; set; }
    public int Trophies { get; set; }
    public long Diamonds { get; set; }

    /// <summary>A crate was won. Without a free slot it is lost, unless it can be won only once.</summary>
    public bool WonCrate { get; set; }
    public bool IsFirstPrize { get; init; }
    public int? CrateSlot { get; set; }

    /// <summary>Diamonds are only listed if there are any.</summary>
    public Dictionary<string, long> Describe()
    {
        var amounts = new Dictionary<string, long>
        {
            [RewardKeys.METAL] = Metal,
            [RewardKeys.OIL] = Oil,
            [RewardKeys.GOLD] = Gold,
            [RewardKeys.TROPHIES] = Trophies,
        };
        if (Diamonds > 0)
            amounts[RewardKeys.DIAMONDS] = Diamonds;
        return amounts;
    }
}
