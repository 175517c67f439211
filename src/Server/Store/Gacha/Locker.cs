namespace Ironvale.Server;

/// <summary>What a player has drawn from one instance of a locker.</summary>
internal sealed class Locker
{
    public int Refills { get; set; }

    /// <summary>The number of prizes drawn since the last refill, by row id.</summary>
    public Dictionary<string, int> Drawn { get; init; } = [];

    /// <summary>Returns the final prize if everything else is drawn and it isn't taken yet.</summary>
    public BuyoutDropData? FindFinalPrize(BuyoutDropTableData table, Faction faction) =>
        table.GetFinalItem(faction) is { } prize && !Drawn.ContainsKey(prize.ID) && BuyoutRoller.Draw(table, faction, Drawn, Dice.Shared) == null
            ? prize
            : null;
}
